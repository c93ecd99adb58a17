/*
 * Runs the world boss screen, which shows either the fight or the chests, from the state in
 * WorldBossManager. LoadAll asks for everything on creation, on resuming and whenever the boss's
 * hour starts or ends. In between, Tick asks for the parts that go out of date and marks the
 * screen stale each second, so DrawState keeps up with the clock. The automatic fights depend on
 * both paths: DrawButtons switches isAuto off when they are no longer possible, and FollowTheFight
 * sends the next one while it is on.
 */
namespace Sixways.Game.Bosses;

/// <summary>
/// The world boss with the crowd around it: the ranking moves and numbers fly up while it is here, and when it has gone there are chests.
/// One clock drives all of this; it rests while the player is in a battle.
/// </summary>
public sealed class WorldBossController : UIComponent
{
    private const float ModelRoom = 360;
    private const int RanksEvery = 60, BoxLogEvery = 3;

    private Widget modelPos = null!;
    private Label bossName = null!;
    private Badge bossLevel = null!;
    private Progress hpBar = null!;
    private Countdown timeLab = null!, restLab = null!;
    private SceneObject battleTime = null!, lendMark = null!;
    private WorldBossBoxPart boxPart = null!;
    private WorldBossHurtRankCtr hurtRankCtr = null!;
    private Fact countLab = null!;
    private Button autoBtn = null!, battleBtn = null!;
    private PriceButton overBtn = null!;
    private MenuButton dmBtn = null!, redBagBtn = null!;
    private PlayerIconCtr heroItem = null!;
    private HelpHeroSelectCtr helpHeroSelectCtr = null!;
    private SceneObject? model;
    private int modelId, seconds;
    private bool isAuto, wasOpen;

    private static WorldBossManager Boss => WorldBossManager.Instance;

    [Function(WndType.WorldBoss)]
    public static WorldBossController Create()
    {
        var screen = Create<WorldBossController>("WorldBossPanel");
        if (!Boss.IsOpenTime())
            WorldBossLastHurtCtrl.Create();
        return screen;
    }

    /// <summary>Back from a battle, or from another screen: much may have happened.</summary>
    public override void OnResume()
    {
        base.OnResume();
        LoadAll();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // OnDestroyed removes the same call and handler. Change the two together, or the manager
        // would go on listening after the screen has gone.
        NetReceiveManager.Instance.Listen(NetCall.WORLD_BOSS_HURT_ITEM, Boss.TakeMyHurt);
        heroItem.SetBackFun(_ => OnMyHero());
        Boss.LoadHelpers();
        LoadAll();
        Repeat(1, 1, Tick);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        NetReceiveManager.Instance.StopListening(NetCall.WORLD_BOSS_HURT_ITEM, Boss.TakeMyHurt);
    }

    protected override void DrawState()
    {
        DrawBoss();
        hurtRankCtr.Draw(Boss.Ranking);
        // An open boss takes precedence over the chest time. When neither applies, the fight side
        // is shown with its countdown to the opening.
        var (isOpen, isBoxTime) = (Boss.IsOpenTime(), Boss.IsBossBoxTime() && !Boss.IsOpenTime());
        (battleTime.Active, boxPart.Object.Active, modelPos.Object.Active) = (!isBoxTime, isBoxTime, !isBoxTime);
        if (isBoxTime)
            boxPart.Draw();
        else
            helpHeroSelectCtr.Draw();
        timeLab.Text = LanguageTool.GetText(isOpen ? "world_boss_time_left" : "world_boss_time_until");
        // GetOpenTime gives a span, which is turned into a moment for the countdown. Without a
        // positive span the end is 0, and the text below is written in place of a time.
        timeLab.End = Boss.GetOpenTime() is > 0 and var span ? ServerClock.Now + span : 0;
        if (timeLab.End == 0)
            timeLab.Value = LanguageTool.GetText("world_boss_time_out");
        // Fights left today: a limit of 5 with 2 fought shows 3, and the count never drops below
        // 0.
        countLab.Value = $"{Math.Max(0, Boss.battleCountLimit - Boss.battleCount)}";
        DrawButtons(isOpen);
        heroItem.Refresh(Boss.helpHeroId);
        lendMark.Active = Boss.helpHeroId == 0;
        dmBtn.Picture = DanmakuManager.Instance.SwitchPicture;
        redBagBtn.Object.Active = Boss.GetWorldBossRedBagDic().Count > 0;
    }

    private void DrawBoss()
    {
        if (Boss.GetCurWorldBossEntity() is not { } row)
            return;
        (bossName.Text, bossLevel.Text) = (LanguageTool.GetText(row.Name), $"Lv.{Boss.BossLv}");
        var whole = Boss.GetCurWorldBossHp();
        // The lower bound of 1 prevents a division by zero when the full health is 0. With 250 of
        // 1000 left the bar stands at 0.25.
        hpBar.Value = (float)Boss.BossHp / Math.Max(1, whole);
        hpBar.Text = $"{GameUtil.GetAmountText(Boss.BossHp)}/{GameUtil.GetAmountText(whole)}";
        // Drawing happens every second, so the model is kept until the boss has another ModelId;
        // the old one is destroyed before its successor is made.
        if (row.ModelId == modelId)
            return;
        model?.Destroy();
        (modelId, model) = (row.ModelId, ViewManager.Instance.CreateBoss(row.ModelId, modelPos.Object, ModelRoom));
    }

    private void DrawButtons(bool isOpen)
    {
        // Resting counts only if a fight could follow, that is, while the boss is open and
        // attempts remain. Then the paid button replaces the fight button.
        var isResting = isOpen && Boss.HasBattleCount() && !Boss.TimeOk();
        (battleBtn.Object.Active, overBtn.Object.Active) = (!isResting, isResting);
        battleBtn.Grey = !Boss.CanFight();
        if (Boss.PriceOfHaste() is { } price)
            overBtn.Show(price.Type, price.Num);
        restLab.End = isResting ? Boss.timeFlag : 0;
        restLab.Object.Active = isResting;
        // Needs one fight already fought as well as one still left, so with a limit of 5 it is
        // usable from 1 to 4 fights.
        autoBtn.Grey = !isOpen || Boss.battleCount == 0 || !Boss.HasBattleCount();
        // They end with the last fight of the day, or with the boss's hour; the next one is led by the player again.
        isAuto &= !autoBtn.Grey;
        autoBtn.Text = LanguageTool.GetText(isAuto ? "world_boss_btn_cancle" : "world_boss_btn_auto");
    }

    private void LoadAll()
    {
        Boss.LoadInfo();
        Boss.LoadHurts();
        Boss.LoadRanks();
        // Tick compares against this value. Setting it here keeps a change of the boss's hour from
        // loading everything again on each following tick.
        wasOpen = Boss.IsOpenTime();
        if (wasOpen)
            return;
        Boss.LoadBoxInfo();
        Boss.LoadBoxLog();
    }

    private void Tick()
    {
        // Returning before the counter moves also delays notice of an opening or closing until the
        // first tick after the battle.
        if (BattleManager.Instance.IsOnBattle)
            return;
        seconds++;
        var isOpen = Boss.IsOpenTime();
        if (isOpen != wasOpen)
            LoadAll();
        else if (isOpen)
            FollowTheFight();
        if (Boss.IsBossBoxTime() && seconds % BoxLogEvery == 0)
            Boss.LoadBoxLog();
        Stale();
    }

    private void FollowTheFight()
    {
        // The pattern lets only a positive period through, so the remainder is never taken by 0.
        // With a period of 5, both requests go out on ticks 5, 10, 15 and so on.
        if (GlobalConfig.Instance.worldBossRecentDamageTime is > 0 and var period && seconds % period == 0)
        {
            Boss.LoadInfo();
            Boss.LoadHurts();
        }
        if (seconds % RanksEvery == 0)
            Boss.LoadRanks();
        // One automatic fight at a time: the button is dead while the last one is on its way.
        if (isAuto && Boss.battleCount > 0 && Boss.CanFight())
            autoBtn.SendOnce(Boss.FightByItself);
    }

    /// <summary>Says why not when there is no fight to be had.</summary>
    private static bool HasFight()
    {
        if (Boss.IsOpenTime() && Boss.HasBattleCount())
            return true;
        WeakTipCtrl.Create(Boss.IsOpenTime() ? ErrorStatus.GetText(Refused.NoAttemptsLeft) : LanguageTool.GetText("world_boss_un_open"));
        return false;
    }

    private void OnBattle()
    {
        // HasFight comes first so that its message appears even during automatic fights; apart
        // from that, a tap is ignored while they run.
        if (HasFight() && !isAuto)
            battleBtn.SendOnce(() => Boss.OnBattle(helpHeroSelectCtr.Chosen, helpHeroSelectCtr.Forget));
    }

    private void OnAuto()
    {
        // HasFight gives its own message when it fails, so this hint appears only if a fight is
        // possible but none has been fought yet.
        if (!isAuto && HasFight() && Boss.battleCount == 0)
            WeakTipCtrl.CreateTip("world_boss_auto_first");
        // Switching off works at any time; switching on needs the button to be usable as last
        // drawn.
        isAuto = !isAuto && !autoBtn.Grey;
        Stale();
    }

    private void OnEndCooling() => overBtn.SendOnce(Boss.EndRest);

    private void OnReward() => WorldBossRewardRankController.Create();

    private void OnShop() => StoreCtrl.Create(StoreTabId.ReputationShop);

    private void OnDanmaku() => MsgDMPanel.Create();

    private void OnRedBag() => WorldBossRedBagCtr.Create();

    private void OnMyHero()
    {
        if (Boss.IsOpenTime())
            WorldBossHelpHeroController.Create();
        else
            WeakTipCtrl.CreateTip("world_boss_un_open");
    }
}
