namespace Sixways.Game.Tests.Support;

/// <summary>A practice battle of any plan with any line-up: no login and no battle screen. It stands set up, and waits to begin.</summary>
public sealed class TestBattle
{
    private const float FrameSeconds = 1 / 60f;
    private const float SetUpSeconds = 60;

    private readonly Application app;

    /// <param name="plan">Asked once the tables are loaded.</param>
    /// <param name="level">That of the lent lord and heroes, who know the first level of all their skills.</param>
    /// <param name="team">Hero ids by base; 0 leaves one empty.</param>
    public TestBattle(Application app, Func<BattlePlan> plan, int level, params int[] team)
    {
        this.app = app;
        if (MonsterManager.Instance.GetBattleMap(BattlePlan.PveEndlessMapName) is null)
            LoadTables();
        Chance.Seed = 1;
        PracticeBattle.Open(plan(), level, team);
        // The scene loads on other threads, which may use up the first wait's game time; the set-up needs its own.
        app.Until(() => !SVSceneManager.GetInstance().IsLoadingScene(), SetUpSeconds);
        app.Until(() => !State.IsOnBattle || State.canDragHero);
    }

    /// <param name="waveKey">As 110301.</param>
    public TestBattle(Application app, int waveKey, int level, params int[] team) : this(app, () => Story(waveKey), level, team)
    {
    }

    public BattleManager State => BattleManager.Instance;

    public List<AgentHero> Heroes => [.. State.agentManager.agentHeroList.Cast<AgentHero>()];

    /// <summary>The living ones, in the order of their coming.</summary>
    public List<AgentMonster> Monsters => [.. State.agentManager.agentMonsterList.Cast<AgentMonster>().Where(monster => !monster.IsDie())];

    public AgentMainHero Lord => State.agentManager.mainHeroAgent!;

    public static BattlePlan Story(int waveKey) => BattlePlan.Story(StoryManager.Instance.GetWaveById(waveKey)!);

    /// <summary>The first map with three bases, and one round that never comes: for strays that the test puts there.</summary>
    public static BattlePlan Quiet() => Story(110101) with { Waves = [Round(100001, count: 1, at: float.MaxValue)] };

    public static StoryChapterWaveRoundEntity Round(
        int monsterId, int count, float at = 0, float every = 1, int path = 11, int lane = 0) => new()
    {
        AppearCondition = 1,
        ConditionParam = at,
        PathId = path,
        MonsterId = monsterId,
        MonsterNum = count,
        IntervalTime = every,
        PathType = lane,
        HpRatio = 1,
    };

    public TestBattle Begin(bool automatic = false)
    {
        State.selfmotionBattle = automatic;
        State.Begin();
        return this;
    }

    /// <summary>Puts a stray on the map's first road at once; with a place, it stands still there.</summary>
    public AgentMonster Put(int monsterId = 100001, Vector3? at = null, float? hp = null)
    {
        var monster = AgentMonster.Of(monsterId, MonsterManager.Instance.GetBattleMap(State.plan.MapName)!.PathIds[0], PathType.Middle, 1)!;
        monster.SetFullHp(hp ?? monster.curHp);
        GameMgr.Instance!.CreatObj(monster);
        monster.Transform.Position = at ?? monster.Position;
        monster.Controller.useSkillStopMove = at is not null;
        return monster;
    }

    /// <summary>Goes on until the boss has stepped out of his gate.</summary>
    public AgentMonster AwaitBoss()
    {
        RunUntil(() => State.agentManager.Boss is not null);
        return State.agentManager.Boss!;
    }

    public void Run(float seconds, float step = FrameSeconds) => app.Step((int)MathF.Round(seconds / step), step);

    /// <returns>The seconds that it took.</returns>
    public float RunUntil(Func<bool> isReached, float mostSeconds = 600, float step = FrameSeconds)
    {
        var seconds = 0f;
        for (; !isReached(); seconds += step)
        {
            if (seconds > mostSeconds)
                throw new TimeoutException($"Not reached in {mostSeconds} seconds of battle.");
            app.Step(1, step);
        }
        return seconds;
    }

    public float RunToEnd() => RunUntil(() => !State.gameStart);

    public static void LoadTables()
    {
        GroundFloor.Start();
        using var loading = GameModuleManager.Instance.LoadConfigs();
        while (loading.MoveNext())
        {
        }
    }
}
