namespace Sixways.Game.Battle;

/// <summary>The battle screen: first the line-up with the start button, then the fight's displays and buttons.</summary>
public sealed partial class FightWnd : UIComponent
{
    private const float BeginSeconds = 1.2f;

    /// <summary>
    /// Why a start is refused while heroes are still placed: the boss has been beaten or gone home, or a day or an hour is over.
    /// </summary>
    private static readonly int[] NothingToFight =
        [Refused.WildBossGone, Refused.WildBossBeaten, Refused.BossAway, Refused.CloisterClosed, Refused.NotOpen];

    private static FightWnd? instance;

    private SceneObject topContainer = null!, stateContainer = null!, hud = null!, titleBar = null!, battleStartTip = null!;
    private SceneObject monseterBtn = null!, embattleRecBtn = null!, powerObj = null!;
    private MenuButton heroInfoBtn = null!, msgDMBtn = null!;
    private PriceButton startBtn = null!;
    private Grid infoButtons = null!;
    private Label titleLab = null!;
    private bool isCanClick = true;

    /// <summary>Null outside a battle and in practice.</summary>
    public static FightWnd? Instance => instance.Alive() ? instance : null;

    /// <summary>Heroes may be placed and moved: until the start is pressed.</summary>
    public bool canUpHero { get; set; } = true;

    private static BattleManager Battle => BattleManager.Instance;

    private static BattlePlan Plan => Battle.plan;

    public static FightWnd Create() => Create<FightWnd>(nameof(FightWnd));

    /// <summary>Closes the screen and all that was opened above it, at once: the battle that they show is gone.</summary>
    /// <param name="isForNext">
    /// Another battle begins. If the player sets out from a page that he has opened over the result, he comes back to that page.
    /// </param>
    public void Clear(bool isForNext = false)
    {
        fightCreatHeroControl.Clear();
        var stack = UIManager.GetInstance();
        stack.CloseDownWith(this, isForNext && UIManager.Find<BattleEndWnd>() is { } result ? stack.PageAbove(result) : null);
        stack.ShowAllUI();
        instance = null;
    }

    /// <summary>Sends the start; a second call while it is on its way does nothing.</summary>
    public void GameStart()
    {
        if (!isCanClick)
            return;
        var commands = BattleCommands.Current;
        if (commands.BeginsUnanswered)
        {
            isCanClick = canUpHero = false;
            commands.SendStart(null, null);
            BattleStart();
            return;
        }
        startBtn.SendOnce(() =>
        {
            // Whoever left now would have paid for nothing, and the fight would begin below any page.
            isCanClick = canUpHero = topContainer.Active = false;
            commands.SendStart(OnFightOver, OnFightFail);
        });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        instance = this;
        titleLab.Text = Plan.Title;
        titleBar.Active = Plan.Title != "";
        monseterBtn.Active = !Battle.Rules.IsHeroTrial && !Battle.Rules.HidesLists;
        heroInfoBtn.Object.Active = !Battle.Rules.HidesLists && GotoFucManager.Instance.IsLevelFull(WndType.HeroList);
        embattleRecBtn.Active = BattleEndWnd.ShowsLineUps;
        infoButtons.Arrange();
        foreach (var (place, item) in Plan.Costs.Select(cost => cost.Type).Append(Plan.Stock).Distinct().Where(item => item > 0).Index())
            ConsumablesCtrl.Create(powerObj, item).Transform.LocalPosition = new(-place * TitleBar.StockStep, 0, 0);
        RedrawOn(ShowCost, [.. Plan.Costs.Select(cost => KnapsackManager.ChangeOf(cost.Type))]);
        ShowCost();
        SetUpFight();
        RedrawOn(Stale, SceneEvent.LIVE_CHAT_SWITCHED);
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.Embattle, 0);
    }

    protected override void DrawState() => msgDMBtn.Picture = DanmakuManager.Instance.SwitchPicture;

    protected override void OnFrame()
    {
        TakeKeys();
        fightCreatHeroControl.Update();
        MakeRoom();
        // One speaks at a time.
        ruleTip.Object.Active = ruleLab.Text != "" && !GuideManager.Instance.IsGuiding();
        if (Battle.Rules.IsEndless && GameMgr.Instance is { } builder)
            ShowCountDown((int)MathF.Max(0, builder.SecondsLeft));
    }

    private static void SetHeroAgentBattleProp(JsonValue data)
    {
        Battle.battleId = data.GetString("battleId");
        if (data.HasKey("injuryRatio"))
            Battle.injuryRatio = data.GetFloat("injuryRatio");
        var side = data["attack"]["playerList"].FirstOrDefault() ?? new();
        // A second record of one hero is that of his lent double.
        var waiting = Battle.agentManager.agentHeroList.Cast<AgentHero>().OrderBy(hero => hero.isAssist).ToList();
        foreach (var record in side["teamHeros"])
        {
            if (waiting.Find(hero => hero.id == record.GetInt("heroId")) is { } fighter && waiting.Remove(fighter))
                fighter.Controller.InitBattleProp(record);
        }
        Battle.agentManager.mainHeroAgent?.AddTalentSkillInfo(side["mainHero"]["powerSkills"]);
    }

    private void ShowCost()
    {
        startBtn.Show(Plan.Costs);
        if (startBtn.Price == "")
            startBtn.ShowFree();
    }

    private void OnGameStart()
    {
        if (!canUpHero)
            return;
        if (Plan.Rule?.Lacks(FightCreatHeroControl.PlacedHeroes) is { } lack)
        {
            WeakTipCtrl.Create(lack);
            return;
        }
        if (FightCreatHeroControl.PlacedCount == 0)
        {
            WeakTipCtrl.CreateTip("can_not_fight_without_nobody");
            return;
        }
        if (!KnapsackManager.Instance.IsItemEnoughWithTip(Plan.Costs))
            return;
        if (RoomForMore() == 0 || GuideManager.Instance.IsGuiding())
        {
            GameStart();
            return;
        }
        ConfirmDlg.CreateTwo(GameStart, null, LanguageTool.GetText("dialog_tip"), LanguageTool.GetText("hero_unbattle_tip"),
            confirm: LanguageTool.GetText("continue"), cancel: LanguageTool.GetText("cancel"));
    }

    /// <summary>Another line-up may do, unless there is nothing to fight any more.</summary>
    private void OnFightFail(JsonValue reply)
    {
        isCanClick = canUpHero = topContainer.Active = true;
        if (NothingToFight.Contains(reply.GetInt(NetStatus.SC)))
            Battle.OnQuitGame();
    }

    private void OnFightOver(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.ON_LOAD_PVP_BATTLE_INFO) is { } data)
            SetHeroAgentBattleProp(data);
        BattleStart();
    }

    private void BattleStart()
    {
        CloseHeroContainer();
        hud.Active = stateContainer.Active = true;
        CalculateManager.CacheSkillEffect();
        if (MonsterManager.Instance.GetMonsterConfigById(Plan.NewMonsterId) is { } stray)
            NewMonsterTipPanel.Create(stray, CountIn);
        else
            CountIn();
    }

    private void CountIn()
    {
        battleStartTip.Active = true;
        foreach (var tween in battleStartTip.All<Tween>())
        {
            tween.ToStart();
            tween.Play();
        }
        After(BeginSeconds, BeginFight);
    }

    private void BeginFight()
    {
        (battleStartTip.Active, isCanClick) = (false, true);
        Battle.Begin();
        if (Battle.instacneAssistHero is { } helper)
            GameMgr.Instance!.Object.Add<HelpHeroArrival>().Init(helper);
        if (Battle.Rules.IsEndless)
            endlessBuffCardPanel.Init(Plan.CardKinds, Plan.Cards);
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.StartGame, 0);
    }

    private void OnBack() => Battle.OnQuitGame();

    private void OnMonseter() => MonsterInfoCtrl.Create(Plan);

    private void OnGetHeroInfoList() => HeroListPanelCtrl.Create(isOpenForPveInstance: true);

    private void OnMsgDM() => MsgDMPanel.Create();

    private void OnEmbattleRec() => StoryEmbattleRecommendCtrl.Create();
}
