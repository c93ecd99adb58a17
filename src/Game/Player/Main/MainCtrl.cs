/*
 * Runs the town screen, whose function buttons and trays are gathered once in OnCreated. Start,
 * resume and the end of a guide all go through Return, which folds the trays, redraws everything
 * and schedules WaitOpen to let a queued popup open. Redraw renews locks, signs and time of day;
 * dots are also renewed from OnFrame whenever the version of RedDots has moved. Slower timers look
 * for changes that no event announces, such as nightfall. GuidePause is told when the screen is
 * ready for a guide.
 */
namespace Sixways.Game.Player;

/// <summary>The town, under all other screens. Its buttons know their functions; it tells them when to look again.</summary>
public sealed class MainCtrl : UIComponent
{
    /// <summary>
    /// Night takes in hour 20 and ends before hour 6: 5 and 20 are night, 6 and 19 are day.
    /// </summary>
    private const int PopupFrames = 10, Dawn = 6, Dusk = 20;
    private const float SlowTickSeconds = 5, EntrySeconds = 0.25f, EntryWay = 18, DuskSeconds = 1.5f;

    private readonly List<Widget> edges = [];
    private TownScenery town = null!;
    private TownStrollers strollers = null!;
    private EventRow outGrid = null!;
    private ChatEasyMgs chatEasy = null!;
    private MainSystemCtr systemStrip = null!;
    private Label serverTimeLab = null!, chatHint = null!;
    private Badge chapterLab = null!;
    private PlaceSign roadSign = null!, marketSign = null!;
    private RedDot chatRed = null!;
    private SceneObject cheatBtn = null!;
    private MenuButton heroPreviewBtn = null!;
    private IconButton msgDMBtn = null!;
    private FunctionButton[] buttons = [];
    private FoldingGroup[] groups = [];
    /// <summary>
    /// The version of RedDots at the last drawing. Comparing it spares OnFrame a pass over all
    /// buttons while nothing has changed.
    /// </summary>
    private int drawnDots = -1;
    /// <summary>
    /// Set while a screen without a mask lies on top, and used up at the next resume, which then
    /// plays the entry. After a masked popup alone the edges do not slide.
    /// </summary>
    private bool wasOutOfSight;

    /// <summary>Between the player's plate and the stocks.</summary>
    public override (float Left, float Right) TopGap => (-272, 26);

    /// <summary>The first day begins in the morning, as everybody says, whenever it is played.</summary>
    private static bool IsNight =>
        PlayerInfo.Instance.DayOfPlay > 1 && TimeUtility.ConvertIntDateTime(ServerClock.Now).Hour is < Dawn or >= Dusk;

    public override void OnResume()
    {
        base.OnResume();
        Return();
        if (wasOutOfSight)
            PlayAnim();
        wasOutOfSight = false;
    }

    /// <summary>Asks every reason of every dot anew.</summary>
    public void RefreshRed()
    {
        RedDots.Instance.TouchAll();
        DrawDots();
    }

    /// <summary>The upper and the lower edge slide in.</summary>
    public void PlayAnim()
    {
        // Holds guides back until BecomeReady runs, as the edges are still moving until then.
        GuidePause.SetReady(Object, false);
        foreach (var (index, edge) in edges.Index())
        {
            // Motions left from an entry that was cut short would go on changing the same alpha
            // and position.
            edge.Object.StopMotions();
            edge.Alpha = 0;
            // The first edge starts 18 above its resting place and the other 18 below; zero is
            // where both come to rest.
            edge.Transform.LocalPosition = new(0, index == 0 ? EntryWay : -EntryWay, 0);
            Motion.Fade(edge.Object, 1, EntrySeconds);
            Motion.Move(edge.Object, Vector3.Zero, EntrySeconds).Ease(Ease.OutCubic);
        }
        // A call still pending from an earlier entry would report readiness in the middle of this
        // one.
        Cancel(BecomeReady);
        After(EntrySeconds, BecomeReady);
    }

    /// <summary>Folds an open tray first.</summary>
    public override bool GoBack()
    {
        // With a tray open, base.GoBack is not reached, so leaving takes a further press.
        if (Array.Find(groups, group => group.IsOpen) is not { } open)
            return base.GoBack();
        open.IsOpen = false;
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        GuidePause.SetReady(Object, false);
        cheatBtn.Active = DeveloperConsole.IsAllowed;
        // Hidden ones count too: buttons in a folded tray are inactive, yet need their locks and
        // dots, from which the tray's own are made.
        buttons = [.. Object.All<FunctionButton>(hidden: true)];
        groups = [.. Object.All<FoldingGroup>(hidden: true)];
        RedrawOn(Redraw, SceneEvent.ON_PLAYER_LEVEL_CHANGE, SceneEvent.NEW_DAY_UPDATE);
        RedrawOn(Return, SceneEvent.GUIDE_ALL_END_EVENT);
        Listen(SceneEvent.ON_CHAT_INFO_ADD, OnChatInfoAdd);
        Listen(SceneEvent.ON_SYSTEM_WORD, words => systemStrip.SetInfo((string)words[0]));
        Listen(SceneEvent.NEW_DAY_UPDATE, _ => AskForToday());
        Listen(SceneEvent.ON_PLAYER_SWORD_CHANGE, _ => TellOfPower());
    }

    protected override void OnStarted()
    {
        Return();
        Repeat(SlowTickSeconds, SlowTickSeconds, RedDots.Instance.TouchAll);
        Repeat(SlowTickSeconds, SlowTickSeconds, LookAtTheSky);
        // A first delay of 0 fills in the countdown at once. The two timers above can wait five
        // seconds, since Return has just done their work.
        Repeat(0, 1, CountCart);
        if (GlobalConfig.Instance.sorveloSocialSwitch == 1)
            Repeat(0, 1, UpdateServerTime);
        MailManager.Instance.LoadMail();
        ChatManager.Instance.LoadDMMsg();
        // A message that came before this panel listened raises no event here, so the last one is
        // fetched.
        if (ChatManager.Instance.showChatInfo is ChatInfo last)
            chatEasy.SetInfo(last);
        TeamChapterManager.Instance.LoadTeamInfo();
        // They may have asked during a battle.
        if (ArenaManager.Instance.hasStarsShareApply)
            GotoFucManager.Instance.EnqueueFunc(ShowStarApplicants);
        LostCloisterManager.Instance.LoadInfo();
        WorldBossManager.Instance.LoadRedBag();
        WorldBossManager.Instance.LoadBoxInfo();
        AskForToday();
        WQMsgDispatcher.FireMsg(SceneEvent.MAIN_PANEL_FINISH);
        BecomeReady();
    }

    protected override void OnFrame()
    {
        if (!IsOnTop)
        {
            // Once set, the mark stays until the resume, even if a masked popup comes to lie on
            // top later.
            wasOutOfSight |= UIManager.GetInstance().PeakUIComponent() is { isWithMask: false };
            return;
        }
        if (drawnDots != RedDots.Instance.Version)
            DrawDots();
        // HasOpened stays set during a guide, so the celebration is put off, not lost.
        if (!GuideManager.Instance.IsGuiding())
            CelebrateOpenings();
    }

    /// <summary>The gifts of friends and the banner's hours are those of one day.</summary>
    private static void AskForToday()
    {
        FriendManager.Instance.onLoadFriend();
        ChatManager.GetOtherMarquee();
    }

    /// <summary>The hero's window tells the hero's own change. Nobody should know a battle's or a draw's result before its end.</summary>
    private static void TellOfPower()
    {
        var me = PlayerInfo.Instance;
        // A preBattleSword of 0 counts as no earlier value to compare with, and equal values as no
        // change.
        if (me.preBattleSword != 0 && me.preBattleSword != me.battleSword && UIManager.Find<HeroDetailPanelCtrl>() is null
            && FightWnd.Instance is null && !CallAltarPanelController.IsAtWork)
            NewCombatWnd.Create(me.battleSword, me.preBattleSword);
    }

    private void OnChatInfoAdd(object[] arguments)
    {
        // Only a payload of exactly one ChatInfo is shown; anything else is passed over.
        if (arguments is [ChatInfo info])
            chatEasy.SetInfo(info);
    }

    private void OnOpenCheats() => CheatCtrl.Create();

    private void OnMsgDM() => MsgDMPanel.Create();

    private void OnHeroPreview() => CallAltarHeroPreviewCtrl.Create();

    private void CelebrateOpenings()
    {
        // DrawLock raises the flag when a lock goes and Celebrate lowers it, so one opening is
        // celebrated once.
        foreach (var button in buttons)
        {
            if (button.HasOpened)
                button.Celebrate();
        }
    }

    private void Return()
    {
        FoldAll();
        Redraw();
        FrameTimer.Add(Object, WaitOpen, PopupFrames, 1);
    }

    private void Redraw()
    {
        // Comes before the strollers, who are given town.Night further down.
        town.Night = IsNight;
        // Buttons go before groups, because a group looks locked only if all its members already
        // do.
        foreach (var button in buttons)
            button.DrawLock();
        foreach (var group in groups)
            group.DrawLock();
        DrawStory();
        strollers.Redraw(town.Night);
        chatHint.Text = LanguageTool.GetText(GotoFucManager.Instance.IsLevelFull(WndType.Chat) ? "main_chat_hint" : "main_chat_later");
        msgDMBtn.Grey = !DanmakuManager.Instance.IsOpenMsgDM;
        outGrid.Redraw();
        RefreshRed();
    }

    /// <summary>Night falls, and day breaks, also while the player looks on.</summary>
    private void LookAtTheSky()
    {
        // Under another screen nothing is done; the redraw in Return catches up at the resume.
        if (IsNight == town.Night || !IsOnTop)
            return;
        Dissolve.Begin(DuskSeconds);
        Redraw();
    }

    private void DrawStory()
    {
        var story = StoryManager.Instance;
        // With no normal wave left, level is null: the chapter label goes empty and the road sign
        // falls back to its general text.
        var level = story.Standing.NextWave(StoryKey.Normal) is { } wave ? story.GetStoryChapterEntity(wave.ParentId) : null;
        chapterLab.Text = level?.GetTitle() ?? "";
        roadSign.Text = LanguageTool.GetText(level?.RoadKey ?? "main_menu_demonmonster");
    }

    private void DrawDots()
    {
        drawnDots = RedDots.Instance.Version;
        chatRed.Count = ChatManager.Instance.ChatInfoRedCounts;
        foreach (var button in buttons)
            button.DrawDot();
        heroPreviewBtn.Red = StarAtlasMgr.Instance.ShowRed();
        // Groups come last, after the buttons and heroPreviewBtn, since a group is red when one of
        // its members is.
        foreach (var group in groups)
            group.DrawDot();
    }

    /// <summary>How long the black market's cart stays, without whole days.</summary>
    private void CountCart()
    {
        var left = ShopManager.Instance.CartLeavesAt - ServerClock.Now;
        // Two days and three hours left read as three hours. Exactly 0 still shows a time; the
        // text goes only once the moment has passed.
        marketSign.Countdown = left < 0 ? ""
            : LanguageTool.GetText("main_black_market_time", TimeUtility.ConvertTimeFromTimeSpan(left % ServerCalendar.Day));
    }

    private static void ShowStarApplicants()
    {
        // False means that there was nothing to show, so no closing screen would bring the next
        // Return; the queue has to be moved on here.
        if (!ArenaManager.Instance.ShowStarApplicants())
            GotoFucManager.Instance.DequeueFunc();
    }

    private void FoldAll()
    {
        foreach (var group in groups)
            group.IsOpen = false;
    }

    private void BecomeReady() => GuidePause.SetReady(Object, true);

    /// <summary>
    /// The space after the colon belongs to the date format and parts the caption from the date.
    /// </summary>
    private void UpdateServerTime() => serverTimeLab.Text =
        $"{LanguageTool.GetText("server_time_lab")}{TimeUtility.ConvertIntDateTime(ServerClock.Now): yyyy/MM/dd HH:mm:ss}";

    /// <summary>One waiting popup opens at each return; its closing is the next return. None comes under a press.</summary>
    private void WaitOpen()
    {
        var navigation = GotoFucManager.Instance;
        // The cases are tried in order: loading or a held pointer puts the check off by one frame,
        // a guide calls OverQueue, and a covered town does nothing until the next Return.
        if (SVSceneManager.GetInstance().IsLoadingScene() || Pointer.Held)
            FrameTimer.Add(Object, WaitOpen, 1, 1);
        else if (GuideManager.Instance.IsGuiding())
            navigation.OverQueue();
        else if (IsOnTop)
        {
            navigation.DoTempQueue();
            // Noted before the queue moves on, so that the check below can tell a queue that has
            // just run empty from one that was empty all along.
            var waited = navigation.HasWaitingPopups;
            navigation.DequeueFunc();
            // Popups that had nothing to show have closed no screen, and a guide may have waited for them.
            if (waited && IsOnTop && !navigation.HasWaitingPopups)
                GuideInterface.Instance.Choose();
        }
    }
}
