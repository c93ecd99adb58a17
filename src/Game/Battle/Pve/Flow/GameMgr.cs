namespace Sixways.Game.Battle;

/// <summary>Builds the battle of the current plan on the map, starts its waves, and takes its objects away again.</summary>
public sealed partial class GameMgr : Component
{
    private const string EntryArrow = "Effect/other/jiantou_effect";
    private const float SecondsPerAgent = 0.1f, BossGateFacing = 180, BossGateRoom = 3;

    /// <summary>
    /// Between which rows the middle of the picture lies. The further back, the more room has a boss above the highest road. But what lies
    /// farther before the middle than the last of them is hidden by the line-up's row.
    /// </summary>
    private const float Nearest = 0f, Furthest = 1.6f, BehindTheRow = 6.3f;

    private static GameMgr? instance;

    private readonly Queue<Action> setUp = [];

    /// <summary>What only the line-up needs: arrows at the entries, and a clock over the milestone that waits for a guest.</summary>
    private SceneObject? arrows;

    /// <summary>Null outside a battle.</summary>
    public static GameMgr? Instance => instance.Alive() ? instance : null;

    /// <summary>The parent of the battle screen, the bars and the cards.</summary>
    public static SceneObject UiRoot => UIManager.GetInstance().GetUIAnchor();

    public Battlefield Field { get; private set; } = null!;

    /// <summary>The line-up: for each base the id of its hero, or 0.</summary>
    public List<int> battleHeros { get; } = [];

    public Dictionary<int, TowerBottom> towerBottomDic { get; } = [];

    /// <summary>Those who send the strays in.</summary>
    internal List<MonsterCreatControl> Spawners { get; } = [];

    /// <summary>In the cloister, the strays that are alive.</summary>
    public int curMonsterCount { get; private set; }

    /// <summary>In the cloister, the time until the battle ends.</summary>
    public float SecondsLeft { get; private set; } = GlobalConfig.Instance.endlessActionTime;

    /// <summary>The share of the battle's strays that have come in, for rounds that are known beforehand.</summary>
    public float Progress => (float)Sent / Math.Max(1, Plan.Waves.Concat(Plan.BossWaves).Sum(CountOf));

    /// <summary>The strays that have come in.</summary>
    public int Sent { get; private set; }

    /// <summary>The wave that began last, of how many.</summary>
    public (int Number, int Of) Wave => (
        Math.Max(1, Plan.Waves.Where((_, index) => Spawners.ElementAtOrDefault(index)?.Sent > 0).DistinctBy(Plan.WaveStart).Count()),
        Plan.Waves.DistinctBy(Plan.WaveStart).Count());

    private static BattleManager Battle => BattleManager.Instance;

    private static BattlePlan Plan => Battle.plan;

    public void Init()
    {
        instance = this;
        Safely(() =>
        {
            InitMapObj();
            LoadEmbattleInfo(Battle.battleJson);
            Repeat(0, SecondsPerAgent, CreatObject);
        });
    }

    /// <summary>Gives the agent a new gpid, a model and its controller.</summary>
    public void CreatObj(Agents agent)
    {
        var gpid = PlatformUtility.GenerateGUID();
        switch (agent.agentType)
        {
            case AgentType.HERO:
                agent.CreatObj<AgentHeroController>(gpid);
                break;
            case AgentType.MONSTER when Battle.Rules.HasStandingBoss:
                agent.CreatObj<AgentGuildMonsterBossControl>(gpid);
                break;
            case AgentType.MONSTER:
                agent.CreatObj<AgentMonsterController>(gpid);
                CalculateMonsterCount(isAdd: true);
                break;
            case AgentType.MIAN_HERO:
                agent.CreatObj<AgentMainHeroController>(gpid);
                break;
            case AgentType.ASSIST_TOWER:
                agent.CreatObj<AgentAssistTowerControl>(gpid);
                break;
        }
    }

    /// <summary>Starts a spawner for every round and every chain of rounds.</summary>
    public void BattleStart()
    {
        if (Battle.battleStop)
            return;
        arrows?.Destroy();
        Spawners.AddRange(Plan.Waves.Select(round => new MonsterCreatControl([(round, 0)])));
        Spawners.AddRange(Plan.BossWaves.Select(round => new MonsterCreatControl([(round, 0)], Plan.Boss)));
        Spawners.AddRange(Plan.Chains.Select(chain => new MonsterCreatControl(chain)));
    }

    /// <summary>No more strays will come.</summary>
    public bool IsEnd() => Spawners.TrueForAll(static spawner => spawner.IsDone);

    public void CalculateMonsterCount(bool isAdd)
    {
        if (!Battle.Rules.IsEndless)
            return;
        curMonsterCount = Math.Max(0, curMonsterCount + (isAdd ? 1 : -1));
        FightWnd.Instance?.SetEndlessCurWaveIndex(curMonsterCount);
    }

    /// <summary>For the tutorial: a hero who walks the first round's road, and wins by arriving.</summary>
    public void CreatGuideHero(string path) => PveResources.Load(path)?.Create(Object).Add<GuideHeroAi>().Init(Plan.Waves[0]);

    /// <param name="towerBottomId">-1 for any base.</param>
    public bool IsAgentEmbattled(int heroId, int towerBottomId = -1) =>
        Battle.agentManager.GetHeroAgentForId(heroId) is { towerBottomId: >= 0 } hero
        && (towerBottomId == -1 || hero.towerBottomId == towerBottomId);

    /// <summary>Bases, arrows, previews and every timer of the set-up go with this object.</summary>
    public void Clear() => Object.Destroy();

    internal void RunWaves(float deltaTime)
    {
        SecondsLeft -= deltaTime;
        Sent = 0;
        foreach (var spawner in Spawners)
        {
            spawner.OnUpdate(deltaTime);
            Sent += spawner.Sent;
        }
    }

    private static int CountOf(StoryChapterWaveRoundEntity round) => Math.Max(1, round.MonsterNum);

    private static void Safely(Action step)
    {
        try
        {
            step();
        }
        catch (Exception fault)
        {
            Battle.Abandon(fault);
        }
    }

    /// <summary>A battle whose strays walk roads that its map doesn't have is painted with theirs.</summary>
    internal static IEnumerable<int> RoadsOf(string mapName, IReadOnlyList<StoryChapterWaveRoundEntity> rounds)
    {
        var roads = MonsterManager.Instance.GetBattleMap(mapName)?.PathIds ?? [];
        var walked = rounds.Select(round => round.PathId).Distinct();
        return walked.All(roads.Contains) ? roads : walked;
    }

    /// <summary>What stands beside the map's own roads. Others might lead right through it.</summary>
    public static Landmark[] SightsOf(BattleMapEntity map, IEnumerable<int> roads) => roads.All(map.PathIds.Contains)
        ? [.. map.Sights.Select(sight => new Landmark(sight.Part, new(sight.X, 0, sight.Z), sight.Facing, sight.Room))]
        : [];

    /// <summary>Moves the camera so that milestones, roads and whoever walks there are in the picture.</summary>
    public static void LookAt(BattleMapEntity map)
    {
        if (Camera.Main?.Transform is not { } eye)
            return;
        var roads = map.PathIds.Select(static id => MonsterManager.Instance.GetLane(id, PathType.Middle));
        var ends = roads.SelectMany(static road => new[] { road[0].Z, road[^1].Z });
        var nearest = map.Bases.Select(milestone => milestone.Z).Concat(ends).Min();
        var (place, way) = (eye.LocalPosition, eye.Forward);
        eye.LocalPosition = place with { Z = Math.Clamp(nearest + BehindTheRow, Nearest, Furthest) + place.Y * way.Z / way.Y };
    }

    private void InitMapObj()
    {
        var map = MonsterManager.Instance.GetBattleMap(Plan.MapName) ?? throw new InvalidDataException("There is no such map.");
        Field = Scenes.Find<Battlefield>()!;
        (Field.Theme, Field.Hour) = (map.Theme, Plan.Hour);
        var roads = RoadsOf(Plan.MapName, Plan.Waves).ToList();
        Field.Paths = [.. roads.Select(id => MonsterManager.Instance.GetLane(id, PathType.Middle).ToArray())];
        Field.Sights = SightsOf(map, roads);
        Field.Bases = [.. Plan.Towers.Select(tower => GameUtil.GetVector3(tower).OnGround())];
        LookAt(map);
        // A boss has come through its gate, and there is no home at its road's end.
        if (Battle.Rules.HasStandingBoss)
            Field.Landmarks = [.. Field.Paths.Select(road => new Landmark("gate", road[0], BossGateFacing, BossGateRoom))];
        // Rain, leaves or fireflies; most themes have none, and some hours bring their own.
        (PveResources.Load($"Effect/fx/air_{Plan.Hour}") ?? PveResources.Load($"Effect/fx/air_{map.Theme}"))?.Create(Object);
        arrows = SceneObject.Create(nameof(arrows), Object);
        foreach (var tower in Plan.Towers)
            CreatTowerBottom(GameUtil.GetVector3(tower));
        foreach (var (position, facing) in Plan.Entries)
        {
            var arrow = PveResources.Load(EntryArrow)!.Create(arrows).Transform;
            (arrow.LocalPosition, arrow.LocalEuler) = (position, facing);
        }
        if (Battle.Rules.HasLord)
            Queue(new AgentMainHero(Plan));
        if (AssistTowerManager.Instance.GetAssistTowetEntityBuyId(Plan.AssistTowerId) is { } assist)
            Queue(new AgentAssistTower(assist, Plan.AssistTowerAt));
    }

    /// <summary>The stones are part of the map's picture, so hiding a base's object never makes it paint again.</summary>
    private void CreatTowerBottom(Vector3 position)
    {
        var id = towerBottomDic.Count;
        var bottom = towerBottomDic[id] = SceneObject.Create($"{id}", Object).Add<TowerBottom>();
        bottom.Init(position, id);
        if (Plan.HelpHeroId == 0 || id != Plan.Towers.Count - 1)
            return;
        bottom.Object.Active = false;
        Battle.SetAssistHeroForInstance(bottom);
    }

    private void LoadEmbattleInfo(JsonValue? startData)
    {
        var team = Plan.Team ?? [.. (Battle.Rules.TeamIn(startData) ?? JsonValue.Array()).Select(id => id.GetInt())];
        foreach (var (slot, bottom) in towerBottomDic)
        {
            var heroId = bottom.Object.Active ? team.ElementAtOrDefault(slot) : 0;
            var hero = battleHeros.Contains(heroId) ? null : Battle.agentManager.GetRosterAgent(heroId);
            battleHeros.Add(hero?.id ?? 0);
            bottom.SetPveEndlessAnger(Plan.TowerAngers.ElementAtOrDefault(slot));
            if (hero is not null)
                Queue(hero.TakeBase(slot));
        }
        foreach (var saved in Plan.SavedMonsters)
            setUp.Enqueue(() => Restore(saved));
        if (Battle.Rules.HasStandingBoss && Plan.Boss is { } boss)
            Queue(new AgentMonster(boss, pathId: 0));
    }

    private void Restore(SavedMonster saved)
    {
        if (AgentMonster.Of(saved.MonsterId, saved.PathId, (PathType)saved.PathType, hpRatio: 1) is not { } monster)
            return;
        monster.curHp = Math.Max(1, saved.Hp);
        CreatObj(monster);
        (monster.Transform.LocalPosition, monster.Transform.LocalEuler) = saved.At;
        monster.Controller.SetPathIndex(saved.PathIndex);
        monster.Controller.UpdateHpBar();
    }

    private void Queue(Agents agent) => setUp.Enqueue(() => CreatObj(agent));

    private void CreatObject() => Safely(() =>
    {
        if (setUp.TryDequeue(out var step))
        {
            step();
            return;
        }
        // The battle screen would cover a question that has come up meanwhile, as that of a lost connection.
        if (!Plan.IsPractice && UIManager.GetInstance().PeakUIComponent() is { } top && !top.IsMoveOut())
            return;
        Cancel(CreatObject);
        Battle.canDragHero = true;
        if (!Plan.IsPractice)
            FightWnd.Create().OpenHeroContainer();
    });
}
