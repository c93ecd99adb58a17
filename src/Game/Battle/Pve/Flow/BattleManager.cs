namespace Sixways.Game.Battle;

/// <summary>The state of the current tower battle: its plan, its flags and speed, and the managers that run it.</summary>
public sealed partial class BattleManager : Singleton<BattleManager>
{
    /// <summary>Bars and numbers lie below every screen.</summary>
    private const int HpParentDepth = -10;

    private readonly Queue<Agents> monster_Q = [];
    private SceneObject? hpParent;
    private bool hasFailed, isHeld;

    public BattleType battleType
    {
        get;
        set => (field, Rules) = (value, BattleRules.Of(value));
    }

    public BattleRules Rules { get; private set; } = BattleRules.Of(BattleType.Main);

    public BattlePlan plan { get; private set; } = new();

    /// <summary>The reply that opened the battle; it holds the line-up.</summary>
    public JsonValue? battleJson { get; set; }

    // Outside a battle the four are empty, not absent: late callbacks find nobody.
    public ActionManager ActionManager { get; private set; } = new();

    public BufferManager bufferManager { get; private set; } = new();

    public AgentManager agentManager { get; private set; } = new();

    public TalentManager talentManager { get; private set; } = new();

    public bool gameStart { get; set; }

    /// <summary>The fight is halted though started, as between two bouts of the hero trial.</summary>
    public bool battleStop { get; set; }

    public bool canDragHero { get; set; }

    /// <summary>The automatic battle: heroes cast their skills as soon as they are ready.</summary>
    public bool selfmotionBattle { get; set; }

    public bool IsOnBattle { get; set; }

    /// <summary>That of the battle, or else of its map.</summary>
    public string Music => plan.Music != "" ? plan.Music : GlobalConfig.Instance.GetSceneMusic(plan.MapName);

    /// <summary>A battle runs or is on its way: whatever a screen below it has to say must wait.</summary>
    public bool IsUnderWay => IsOnBattle || SVSceneManager.GetInstance().IsLoadingScene();

    public bool IsPveSceneLoading { get; set; }

    /// <summary>The field is there, and its screen comes in a moment: nothing is open that one could leave.</summary>
    public bool IsSettingUp => IsOnBattle && !plan.IsPractice && FightWnd.Instance is null
        && UIManager.GetInstance().PeakUIComponent()?.IsMoveOut() != false;

    public float timeScale { get; private set; } = 1;

    public string battleId { get; set; } = "";

    public float injuryRatio { get; set; } = 1;

    /// <summary>For developers: above 0, all heroes have the attributes of this test level.</summary>
    public int experimentLv { get; set; }

    /// <summary>For developers: above 0, this wave of the lost cloister counts as the last one passed, whatever the server says.</summary>
    public int endlessLv { get; set; }

    public int curStoryBossId => plan.BossId;

    public bool HasQueuedMonsters => monster_Q.Count > 0;

    /// <summary>The boss that stood here has fallen to these heroes.</summary>
    public bool IsBossFelled => Rules.HasStandingBoss && KillCount > 0 && agentManager.Boss is null;

    /// <summary>What all damage is multiplied by.</summary>
    public float InjuryFactor => Rules.ScalesInjury ? injuryRatio : 1;

    /// <summary>Holds bars, numbers and tips, in battle time.</summary>
    public SceneObject HpParent
    {
        get
        {
            if (hpParent.Alive())
                return hpParent;
            hpParent = SceneObject.Create(nameof(HpParent), GameMgr.UiRoot);
            hpParent.Time = TimeKind.Game;
            hpParent.Add<Panel>().Depth = HpParentDepth;
            return hpParent;
        }
    }

    /// <summary>A stray's hit points at a level of the story.</summary>
    public static float GetMonsterHp(float baseHp, int lv, float hpRatio) =>
        GlobalConfig.Instance.pveChapterMonsterRatio is [var lead, not 0 and var divisor, ..]
            ? (lv + lead) * baseHp * (lv + lead) / divisor * hpRatio
            : baseHp * hpRatio;

    /// <summary>The speed at which a skill's clip fits into the interval between two attacks.</summary>
    public static float GetAttackSpeed(int modelId, int skillId, float interval, out float baseSpeed)
    {
        var action = SkillManager.Instance.GetSkillConfigById(skillId)?.ActionName ?? "";
        var length = ModelAnimatorManager.Instance.GetAnimatorLength(modelId, action);
        baseSpeed = ModelAnimatorManager.Instance.GetAnimatorSpeed(modelId, action);
        return interval > 0 && length / baseSpeed > interval ? length / interval : baseSpeed;
    }

    /// <summary>Sets a battle up and changes to its map. While another is being loaded, nothing happens.</summary>
    public void Open(BattlePlan battle, JsonValue? startData = null)
    {
        if (IsPveSceneLoading && SVSceneManager.GetInstance().IsLoadingScene())
            return;
        Init(battle, startData);
        MapManger.OnLoadPveScene(battle.MapName);
    }

    public void Init(BattlePlan battle, JsonValue? startData)
    {
        FightWnd.Instance?.Clear(isForNext: true);
        Clear(clearCache: true);
        (plan, battleType, battleJson) = (battle, battle.Type, startData);
        (injuryRatio, battleId) = (1, "");
        if (Rules.HasWorldBoss)
            InitAssistHero(startData);
        ReadHerosAngerFromFile();
        agentManager.SetNetEvent();
        talentManager.Init();
    }

    /// <summary>Lets the fight begin, or go on with the next bout.</summary>
    public void Begin()
    {
        gameStart = true;
        // While the battle is still stopped, no second set of spawners starts.
        GameMgr.Instance?.BattleStart();
        battleStop = false;
        WQMsgDispatcher.FireMsg(SceneEvent.ON_BATTLE_START);
    }

    public bool GameStart() => gameStart && !battleStop;

    public float GetBattleTimeScale() => timeScale;

    public void SetBattleTimeScale(float scale)
    {
        timeScale = scale;
        GoOn();
    }

    public bool TimeStop() => Clock.Scale == 0;

    /// <summary>The pause menu is open.</summary>
    public static bool IsPaused => UIManager.Find<SettingWnd>() is not null;

    /// <summary>For a window that holds the battle. An aim ends first: its end would set time running behind the window.</summary>
    public void StopTime()
    {
        JoystickBase.Current?.ChangeSkill();
        Clock.Scale = 0;
    }

    /// <summary>An aim or a window lets time run again. A lesson that has stopped it before goes on waiting.</summary>
    public void GoOn() => Clock.Scale = isHeld ? 0 : timeScale;

    /// <summary>A lesson stops time until <see cref="LetGo"/>, whatever the player does meanwhile.</summary>
    public void Hold()
    {
        StopTime();
        isHeld = true;
    }

    /// <summary>The lesson is over.</summary>
    public void LetGo()
    {
        if (!isHeld)
            return;
        isHeld = false;
        // Behind a pause or during an aim, time runs only once those have ended.
        if (JoystickBase.Current is null && !IsPaused)
            GoOn();
    }

    /// <summary>Strays enter the map one a frame, in this order.</summary>
    public void AddMonsterQueue(Agents monster) => monster_Q.Enqueue(monster);

    public void OnUpdate(float deltaTime)
    {
        if (hasFailed)
        {
            hasFailed = false;
            OnQuitGame();
            return;
        }
        if (monster_Q.TryDequeue(out var monster))
            GameMgr.Instance?.CreatObj(monster);
        if (GameStart())
            agentManager.OnUpdate(deltaTime);
        // Shots that are under way land also after the end.
        ActionManager.OnUpdate(deltaTime);
        if (GameStart())
            bufferManager.OnUpdate(deltaTime);
    }

    /// <summary>The one way out of a battle that cannot go on: it stops, and is left in the next frame.</summary>
    public void Abandon(Exception fault)
    {
        WQDebug.LogException(fault, $"[Battle] The battle on \"{plan.MapName}\" cannot go on");
        (hasFailed, gameStart) = (true, false);
    }

    /// <summary>Stops the fight; everybody stays where they are.</summary>
    public void End()
    {
        battleStop = gameStart = canDragHero = isHeld = false;
        HpParent.Active = false;
        SetBattleTimeScale(1);
        agentManager.Rest();
    }

    /// <summary>Takes away all that the battle has made. The map stays until <see cref="IsOnBattle"/> is off.</summary>
    public void Clear(bool clearCache)
    {
        battleStop = gameStart = canDragHero = selfmotionBattle = hasFailed = isHeld = false;
        SetBattleTimeScale(1);
        ActionManager.Clear();
        bufferManager.Clear();
        talentManager.Clear();
        agentManager.Clear();
        (ActionManager, bufferManager, agentManager, talentManager) = (new(), new(), new(), new());
        monster_Q.Clear();
        ClearScreens();
        GameMgr.Instance?.Clear();
        HarmWndManager.Instance.Clear();
        hpParent?.Destroy();
        ClearRecords();
        if (clearCache)
            EntityMgr.ClearCacheEntities();
        PveResources.AssetClear();
        if (!IsOnBattle)
            PveBattleScene.Strike();
    }

    /// <summary>Ends the battle for good, map and all.</summary>
    public void Leave()
    {
        IsOnBattle = IsPveSceneLoading = false;
        Clear(clearCache: true);
        (plan, battleType) = (new(), BattleType.Main);
    }

    [ConsoleCommand("testlevel LEVEL")]
    private static string SetTestLevel(string[] words) =>
        (Instance.experimentLv = int.Parse(words[0])) > 0 ? "Heroes fight with that test row." : "Heroes fight as they are.";
}
