/*
 * Draws one wild boss from the detail that WildBossManager holds, and sends the fights, robberies
 * and paid ends of rests that the player asks for. Create points the manager at the boss first,
 * then Load asks for the detail; messages about this boss and the return to the screen load it
 * again. Tick works once a second outside battles, so that rests that run out are noticed and
 * automatic fights go on. The screen is never ended during a battle: Close leaves mustClose set,
 * and OnResume closes then.
 */
namespace Sixways.Game.Bosses;

/// <summary>One wild boss with its members and its log: here it is fought, and after its fall its members rob each other.</summary>
public sealed class WildBossBattleCtrl : UIComponent
{
    private const float ModelRoom = 340, SlideSeconds = .25f, SlideWay = 380;

    // Where the way into the fight stands.
    private const float BesideAuto = 88, BelowBoss = 0;

    private Scenery land = null!;
    private Widget modelPos = null!;
    private Label bossName = null!, callerLab = null!, rewardLab = null!;
    private Badge bossLevel = null!;
    private Progress hpBar = null!;
    private Countdown timeLab = null!, restLab = null!, robRestLab = null!;
    private SceneObject fightArea = null!, robArea = null!, memberPart = null!, showBtn = null!;
    private Button autoBtn = null!, battleBtn = null!;
    private PriceButton overBtn = null!;
    private Fact myScore = null!;
    private KnapsackItemCtr myReward = null!;
    private SubTabs logTabs = null!;
    private UIEndlessList logs = null!, members = null!;
    private WorldBossHurtItem lossItem = null!;
    private SceneObject? model;
    /// <summary>
    /// The boss that the screen was opened for. The manager's Detail may have moved to another one,
    /// and OnResume compares the two by id.
    /// </summary>
    private WildBossListConfig own = null!;
    private bool isAuto, mustClose;

    private static WildBossManager Boss => WildBossManager.Instance;

    /// <summary>
    /// Detail can be null, and the mark only quiets the compiler: whatever reads a member through
    /// this needs a detail to be there.
    /// </summary>
    private static WildBossConfig Shown => Boss.Detail!;

    public static WildBossBattleCtrl Create(WildBossListConfig boss)
    {
        Boss.LookAt(boss);
        var screen = Create<WildBossBattleCtrl>("WildBossBattlePanel");
        screen.own = boss;
        screen.Load();
        return screen;
    }

    public override void OnResume()
    {
        base.OnResume();
        // Pages above may have led to another boss.
        if (Boss.Detail is { } shown && shown.wildBossListConfig.id != own.id)
            Boss.LookAt(own);
        // Close works out mustClose anew, so if a battle were still running here the end would be
        // put off once more.
        if (mustClose)
            Close();
        else
            Load();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The manager outlives the screen, so OnDestroyed has to take the same handler off again.
        NetReceiveManager.Instance.Listen(NetCall.ON_WILD_BOSS_UPDATE_INFO, OnBossHurt);
        Listen(SceneEvent.CLOSE_WILD_BOSS_BATTLE_PANEL, _ => Close());
        Listen(SceneEvent.CLOSE_WILD_BOSS_STATUE_CHANGE, arguments =>
        {
            // A change without an id in first place, or with the id of another boss, is passed
            // over.
            if (arguments is [string id, ..] && id == Shown.wildBossListConfig.id)
                Load();
        });
        Repeat(1, 1, Tick);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        NetReceiveManager.Instance.StopListening(NetCall.ON_WILD_BOSS_UPDATE_INFO, OnBossHurt);
    }

    /// <summary>The window was away, and the world went on.</summary>
    protected override void OnAppPause(bool paused)
    {
        if (!paused)
            Load();
    }

    protected override void DrawState()
    {
        var boss = Shown.wildBossListConfig;
        (bossName.Text, bossName.Colour) = (boss.Name, GameUtil.GetQualityColor(boss.Row?.Quality ?? 1).Readable());
        bossLevel.Text = $"Lv.{boss.bossLevel}";
        // Outside the live state the bar is empty, whatever health the server still tells.
        hpBar.Show(boss.bossStatue == WildBossStatue.Live ? boss.hp : 0, boss.MaxHp);
        callerLab.Text = boss.callerName == "" ? "" : $"{LanguageTool.GetText("caller")} {Label.Plain(boss.callerName)}";
        timeLab.Text = boss.CountdownText() ?? "";
        // A deadline alone is not enough: one that has passed, or that belongs to a state without
        // a countdown, gives no text, and then End is set to 0 too.
        timeLab.End = timeLab.Text == "" ? 0 : boss.deadline;
        if (timeLab.End == 0)
            timeLab.Value = boss.bossStatue == WildBossStatue.Disappear ? LanguageTool.GetText("boss_had_runned") : "";
        DrawModel(boss);
        DrawFight(boss);
        // Tab 0 shows the whole log, any other tab the player's own lines.
        logs.Show(logTabs.Index == 0 ? Boss.Log.All : Boss.Log.Mine,
            (WildBossLogItem item, WildBossLogMsgEntity line) => item.Init(line, TakeBack));
        members.Show(Shown.menberList, (WildBossMenberItem item, WildBossMenberConfig member) => item.Init(Shown, member, Rob));
        myScore.Value = $"{Shown.Me?.score ?? 0:N0}";
        WildBossMenberItem.ShowChests(myReward, Shown, Shown.Me);
        // The caption asks whether the reward is showing, so it has to come after ShowChests.
        rewardLab.Text = LanguageTool.GetText(myReward.Object.Active ? "wild_boss_reward" : "wild_boss_no_reward");
    }

    private void DrawModel(WildBossListConfig boss)
    {
        // Drawing happens again and again, but the model is made once. Without a row for the boss
        // it stays null, and the next drawing tries again.
        if (model is null && boss.Row is { } row)
        {
            land.Picture = row.MapName;
            model = ViewManager.Instance.CreateBoss(row.ModelId, modelPos.Object, ModelRoom);
        }
        var isGone = boss.bossStatue != WildBossStatue.Live;
        // Set on every drawing and in both directions, so a boss that is live again also gets up
        // and loses its shade.
        model?.Below<Animator>()?.SetFlag("Die", isGone);
        model?.Shade(isGone);
    }

    private void DrawFight(WildBossListConfig boss)
    {
        // An end equal to the present time counts as rested, here as in FightOn, so the button and
        // the automatic fight agree.
        var isResting = Boss.FightRestEnd > ServerClock.Now;
        (fightArea.Active, robArea.Active) = (boss.bossStatue == WildBossStatue.Live, boss.bossStatue == WildBossStatue.Rob);
        (battleBtn.Object.Active, overBtn.Object.Active, restLab.Object.Active) = (!isResting, isResting, isResting);
        overBtn.Show(KnapsackType.Diamond, Boss.PriceOfFightRest);
        restLab.End = isResting ? Boss.FightRestEnd : 0;
        // Automatic fights are offered only after some damage has been done. With 0 the button is
        // hidden, and the battle button moves from X 88 to 0.
        autoBtn.Object.Active = Shown.myMaxDamage > 0;
        battleBtn.Transform.LocalPosition = battleBtn.Transform.LocalPosition with { X = autoBtn.Object.Active ? BesideAuto : BelowBoss };
        autoBtn.Text = LanguageTool.GetText(isAuto ? "world_boss_btn_cancle" : "world_boss_btn_auto");
        var isRobbing = Boss.RobRestEnd > ServerClock.Now;
        robRestLab.End = isRobbing ? Boss.RobRestEnd : 0;
        robRestLab.Object.Active = isRobbing;
    }

    /// <summary>During a battle there is nobody to look; all is asked for at the return.</summary>
    private void Load()
    {
        if (!BattleManager.Instance.IsOnBattle)
            Boss.LoadDetail(Close);
    }

    /// <summary>Somebody who fights is not torn out of the battle; the screen goes when he comes back.</summary>
    private void Close()
    {
        (isAuto, mustClose) = (false, BattleManager.Instance.IsOnBattle);
        // Automatic fights are already switched off at this point, even when the screen itself has
        // to stay until the battle is over.
        if (!mustClose)
            End();
    }

    private void Tick()
    {
        if (BattleManager.Instance.IsOnBattle)
            return;
        // A rest ends by the clock alone, so the buttons that depend on it are drawn anew each
        // second.
        Stale();
        FightOn();
    }

    private void FightOn()
    {
        // All three must hold: switched on, boss live, rest over. Otherwise nothing is sent, and
        // the next tick asks again.
        if (isAuto && Shown.wildBossListConfig.bossStatue == WildBossStatue.Live && Boss.FightRestEnd <= ServerClock.Now)
            autoBtn.SendOnce(() => Boss.FightByItself(Close));
    }

    /// <summary>Without a name, it is the boss that the player looks at.</summary>
    private void OnBossHurt(JsonValue item)
    {
        var told = item[NetStatus.DATA];
        // With boss "7" shown, a loss naming "8" is dropped, while one naming "7" or nobody is
        // taken. Without reduceHp there is no loss to show.
        if (!told.HasKey("reduceHp") || (told.HasKey("bossId") && told.GetString("bossId") != Shown.wildBossListConfig.id))
            return;
        // Only the loss is shown from the message; the health on the bar comes with the detail
        // that Load asks for.
        lossItem.SetInfo(new("", "", told.GetLong("reduceHp"), 0));
        Load();
    }

    private void OnBattle()
    {
        // A fight by hand ends the automatic ones, or Tick would start the next after the return.
        isAuto = false;
        battleBtn.SendOnce(Boss.OnBattle);
    }

    private void OnAuto()
    {
        isAuto = !isAuto;
        // Called at once so that the first fight need not wait for the next tick; just switched
        // off, it does nothing.
        FightOn();
        Stale();
    }

    private void OnCool() => WildBossMenberItem.AskToEnd(Boss.PriceOfFightRest, () => overBtn.SendOnce(Boss.EndFightRest));

    private void Rob(string member) => memberPart.SendOnce(() => Boss.Rob(member, Close));

    /// <summary>From a robber, as soon as the heroes have rested. The log of a standing boss can be read until it rises again.</summary>
    private void TakeBack(string robber)
    {
        // IsStill looks at the deadline as well, so a robbery whose time has run out is refused
        // even while the state still says Rob.
        if (!Shown.wildBossListConfig.IsStill(WildBossStatue.Rob))
            WeakTipCtrl.CreateTip("not_in_rob_time");
        else if (Boss.RobRestEnd <= ServerClock.Now)
            Rob(robber);
        else
            WildBossMenberItem.AskToEnd(Boss.PriceOfRobRest, () => memberPart.SendOnce(Boss.EndRobRest));
    }

    private void OnLog(int tab)
    {
        // The tab is not needed here, since DrawState reads the index of logTabs itself.
        logs.ToStart();
        Stale();
    }

    private void OnHide() => Slide(isShown: false);

    private void OnShow() => Slide(isShown: true);

    private void Slide(bool isShown)
    {
        // Below the button that hides them stands the one that shows them.
        Pointer.EndClick();
        showBtn.Active = !isShown;
        // Hidden, the list stands 380 along X from its place, and shown it is back at 0.
        Motion.Move(memberPart, new(isShown ? 0 : SlideWay, 0, 0), SlideSeconds);
    }
}
