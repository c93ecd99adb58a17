namespace Sixways.Game.Player;

/// <summary>The town, under all other screens. Its buttons know their functions; it tells them when to look again.</summary>
public sealed class MainCtrl : UIComponent
{
    /// <summary>By which guides point at the way to the road.</summary>
    public const string RoadPath = "MainMenuPanel/demonMonsterBtn";

    private const int PopupFrames = 10, Dawn = 6, Dusk = 20, FirstMorning = 10;
    private const float SlowTickSeconds = 5, EntrySeconds = 0.25f, EntryWay = 18, LongestSilence = 2, DuskSeconds = 1.5f;
    private const int LocksShown = 2;

    private readonly List<Widget> edges = [];
    private TownScenery town = null!;
    private TownStrollers strollers = null!;
    private TownWords words = null!;
    private EventRow outGrid = null!;
    private NextFunction nextFunction = null!;
    private ChatEasyMgs chatEasy = null!;
    private MainSystemCtr systemStrip = null!;
    private Label serverTimeLab = null!, chatHint = null!;
    private Button adventureBtn = null!;
    private SceneObject ground = null!, roadHand = null!;
    private Badge chapterLab = null!;
    private PlaceSign roadSign = null!, marketSign = null!;
    private RedDot chatRed = null!;
    private SceneObject cheatBtn = null!;
    private MenuButton heroPreviewBtn = null!;
    private IconButton msgDMBtn = null!;
    private FunctionButton[] buttons = [];
    private FoldingGroup[] groups = [];
    private int drawnDots = -1;
    private bool wasOutOfSight, isMorning, goesOn;
    private double twinSpeaksBy;

    /// <summary>
    /// Where the player has come from for a reward. He goes on there when nobody speaks and nothing else calls him, and as long as he has
    /// not done anything by himself since he came.
    /// </summary>
    internal GotoPageInfo? WayBack { get; set => field = HasOtherPlans ? null : value; }

    /// <summary>The player has done something by himself since he came to town.</summary>
    internal bool HasOtherPlans { get; private set; }

    /// <summary>The map was the last page that has covered the town.</summary>
    public bool ComesFromMap { get; private set; }

    /// <summary>The player looks for something in a tray.</summary>
    public bool IsTrayOpen => Array.Exists(groups, static group => group.IsOpen);

    /// <summary>Between the player's plate and the stocks.</summary>
    public override (float Left, float Right) TopGap => (-272, 26);

    /// <summary>The player has pressed something in town, or gone on from what had opened by itself.</summary>
    private bool IsMakingPlans => IsOnTop
        ? Pointer.Pressed && Interface.At(Pointer.Position) is { } part && part != ground
            && part.Get<ClickListener>() is { HasClickHandler: true }
        : UIManager.GetInstance().PeakUIComponent() is { isWithMask: false } page && !FirstMoment.HasBegun(page);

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

    /// <summary>
    /// Whoever has been paid for a quest is led on: by somebody who has more to say, or else the way to the map opens his next level, too.
    /// </summary>
    internal void LeadOn()
    {
        goesOn = true;
        Redraw();
        ChooseGuide();
    }

    /// <summary>What waits for a free view of the town comes soon.</summary>
    internal void AwaitPopups() => FrameTimer.Add(Object, WaitOpen, PopupFrames, 1);

    internal void ShowHand(bool toRoad) => roadHand.Active = toRoad;

    /// <summary>The upper and the lower edge slide in.</summary>
    public void PlayAnim()
    {
        GuidePause.SetReady(Object, false);
        foreach (var (index, edge) in edges.Index())
        {
            edge.Object.StopMotions();
            edge.Alpha = 0;
            edge.Transform.LocalPosition = new(0, index == 0 ? EntryWay : -EntryWay, 0);
            Motion.Fade(edge.Object, 1, EntrySeconds);
            Motion.Move(edge.Object, Vector3.Zero, EntrySeconds).Ease(Ease.OutCubic);
        }
        Cancel(BecomeReady);
        After(EntrySeconds, BecomeReady);
    }

    /// <summary>Folds an open tray first.</summary>
    public override bool GoBack()
    {
        MakeOtherPlans();
        if (Array.Find(groups, group => group.IsOpen) is not { } open)
            return base.GoBack();
        open.IsOpen = false;
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        GuidePause.SetReady(Object, false);
        strollers.Words = words;
        cheatBtn.Active = DeveloperConsole.IsAllowed;
        buttons = [.. Object.All<FunctionButton>(hidden: true)];
        groups = [.. Object.All<FoldingGroup>(hidden: true)];
        RedrawOn(Redraw, SceneEvent.ON_PLAYER_LEVEL_CHANGE, SceneEvent.NEW_DAY_UPDATE);
        RedrawOn(Return, SceneEvent.GUIDE_ALL_END_EVENT);
        Listen(SceneEvent.GUIDING_STATE_CHANGE, _ => DrawStory());
        Listen(SceneEvent.ON_CHAT_INFO_ADD, OnChatInfoAdd);
        Listen(SceneEvent.ON_SYSTEM_WORD, words => systemStrip.SetInfo((string)words[0]));
        Listen(SceneEvent.NEW_DAY_UPDATE, _ => AskForToday());
    }

    protected override void OnStarted()
    {
        Return();
        Repeat(SlowTickSeconds, SlowTickSeconds, RedDots.Instance.TouchAll);
        Repeat(SlowTickSeconds, SlowTickSeconds, LookAtTheSky);
        Repeat(0, 1, CountCart);
        if (GlobalConfig.Instance.sorveloSocialSwitch == 1)
            Repeat(0, 1, UpdateServerTime);
        MailManager.Instance.LoadMail();
        ChatManager.Instance.LoadDMMsg();
        if (ChatManager.Instance.showChatInfo is ChatInfo last)
            chatEasy.SetInfo(last);
        TeamChapterManager.Instance.LoadTeamInfo();
        // They may have asked during a battle.
        if (ArenaManager.Instance.hasStarsShareApply)
            GotoFucManager.Instance.EnqueueFunc(ShowStarApplicants);
        WorldBossManager.Instance.LoadRedBag();
        WorldBossManager.Instance.LoadBoxInfo();
        AskForToday();
        if (IsAboutToHear(FirstMorning))
            twinSpeaksBy = Clock.Real + LongestSilence;
        DrawMorning();
        WQMsgDispatcher.FireMsg(SceneEvent.MAIN_PANEL_FINISH);
        BecomeReady();
    }

    protected override void OnFrame()
    {
        DrawMorning();
        if (!HasOtherPlans && IsMakingPlans)
            MakeOtherPlans();
        if (!IsOnTop)
        {
            if (UIManager.GetInstance().PeakUIComponent() is { isWithMask: false } page)
                (wasOutOfSight, goesOn, ComesFromMap) = (true, false, page is StoryMapController or StoryWaveChooseController);
        }
        else if (drawnDots != RedDots.Instance.Version)
            DrawDots();
        if (IsOnTop && !GuideManager.Instance.IsGuiding())
            CelebrateOpenings();
    }

    private void MakeOtherPlans() => (HasOtherPlans, WayBack) = (true, null);

    /// <summary>The gifts of friends and the banner's hours are those of one day.</summary>
    private static void AskForToday()
    {
        FriendManager.Instance.onLoadFriend();
        ChatManager.GetOtherMarquee();
    }

    /// <summary>Whoever has the chat open reads it there.</summary>
    private void OnChatInfoAdd(object[] arguments)
    {
        if (arguments is [ChatInfo info] && UIManager.FindSeen<ChatPanelCtrl>() is null)
            chatEasy.SetInfo(info);
    }

    private void OnOpenCheats() => CheatCtrl.Create();

    private void OnMsgDM() => MsgDMPanel.Create();

    private void OnHeroPreview() => CallAltarHeroPreviewCtrl.Create();

    /// <summary>On the first morning there is only the town, and the twin who speaks. The one hero waits in the meadow.</summary>
    private void DrawMorning()
    {
        var isNow = Clock.Real < twinSpeaksBy
            || (GuideManager.Instance.IsGuiding() && BaseGuideDataManager.Instance.GetTaskData()?.Id == FirstMorning);
        if (isNow == isMorning)
            return;
        isMorning = isNow;
        foreach (var part in edges.Concat<Widget>(Object.All<PlaceSign>(hidden: true)))
            part.Object.Active = !isNow;
        strollers.SendOut(isNow);
    }

    /// <summary>Who sees the town for the first time would else see all its locks flash up before the twin's first word.</summary>
    private static bool IsAboutToHear(int guide) => GuideManager.Instance.IsGuide() && PlayerInfo.Instance.Level == 1
        && BaseGuideDataManager.Instance.GetTaskDataConfig(guide) is not null && !BaseGuideDataManager.Instance.IsEnd(guide);

    private void CelebrateOpenings()
    {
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
        AwaitPopups();
    }

    private void Redraw()
    {
        town.Night = IsNight;
        DrawLocks();
        foreach (var group in groups)
            group.DrawLock();
        DrawStory();
        strollers.Redraw(town.Night);
        nextFunction.Redraw();
        chatHint.Text = LanguageTool.GetText(GotoFucManager.Instance.IsLevelFull(WndType.Chat) ? "main_chat_hint" : "main_chat_later");
        msgDMBtn.Object.Active = PlayerInfo.Instance.Level >= GlobalConfig.Instance.danmuLevelLimit;
        msgDMBtn.Grey = !DanmakuManager.Instance.IsOpenMsgDM;
        outGrid.Redraw();
        RefreshRed();
    }

    /// <summary>A town full of locks only says what a newcomer may not do. The next two are something to look forward to.</summary>
    private void DrawLocks()
    {
        var inSight = buttons.Where(button => button.Object.Above<FoldingGroup>() is null).ToList();
        var farFrom = inSight.Where(button => button.IsLocked).Select(button => button.OpenLevel)
            .Distinct().Order().Skip(LocksShown).FirstOrDefault(int.MaxValue);
        foreach (var button in buttons)
            button.DrawLock(isFar: button.OpenLevel >= farFrom && inSight.Contains(button));
    }

    /// <summary>Night falls, and day breaks, also while the player looks on.</summary>
    private void LookAtTheSky()
    {
        if (IsNight == town.Night || !IsOnTop)
            return;
        Dissolve.Begin(DuskSeconds);
        Redraw();
    }

    private void DrawStory()
    {
        var story = StoryManager.Instance;
        var difficulty = story.DifficultyAhead;
        var level = story.Standing.NextWave(difficulty) is { } wave ? story.GetStoryChapterEntity(wave.ParentId) : null;
        chapterLab.Text = level?.GetTitle() ?? "";
        foreach (var way in buttons.Where(way => way.function == WndType.Copy))
            way.furthest = [difficulty];
        // A guide that points here leads to the map.
        if (goesOn && !BaseGuideDataManager.Instance.HasMoreToSay && story.BattleAhead is not null)
            adventureBtn.Object.Get<FunctionButton>()!.furthest = StoryJumps.NextBattle;
        roadSign.Text = LanguageTool.GetText(level?.RoadKey ?? "main_menu_demonmonster");
    }

    private void DrawDots()
    {
        drawnDots = RedDots.Instance.Version;
        chatRed.Count = ChatManager.Instance.ChatInfoRedCounts;
        foreach (var button in buttons)
            button.DrawDot();
        heroPreviewBtn.Red = StarAtlasMgr.Instance.ShowRed();
        foreach (var group in groups)
            group.DrawDot();
    }

    /// <summary>How long the black market's cart stays.</summary>
    private void CountCart() =>
        marketSign.Countdown = TimeUtility.Countdown(ShopManager.Instance.CartLeavesAt - ServerClock.Now) is { Length: > 0 } left
            ? LanguageTool.GetText("main_black_market_time", left)
            : "";

    private static void ShowStarApplicants()
    {
        if (!ArenaManager.Instance.ShowStarApplicants())
            GotoFucManager.Instance.DequeueFunc();
    }

    private void FoldAll()
    {
        foreach (var group in groups)
            group.IsOpen = false;
    }

    private void BecomeReady() => GuidePause.SetReady(Object, true);

    private void UpdateServerTime() => serverTimeLab.Text =
        $"{LanguageTool.GetText("server_time_lab")}{TimeUtility.GetDateText(ServerClock.Now)} "
        + $"{TimeUtility.ConvertIntDateTime(ServerClock.Now):HH:mm:ss}";

    /// <summary>
    /// One waiting popup opens at each return; its closing is the next return. Behind the loading screen more may still come to wait.
    /// A press that has begun in the town is finished first, and may lead elsewhere. What the player has just received is seen first, too.
    /// </summary>
    private void WaitOpen()
    {
        var navigation = GotoFucManager.Instance;
        if (SVSceneManager.GetInstance().IsLoadingScene() || Pointer.Held)
            FrameTimer.Add(Object, WaitOpen, 1, 1);
        else if (GuideManager.Instance.IsGuiding())
        {
            navigation.OverQueue();
            WayBack = null;
        }
        else if (IsOnTop && !IsTrayOpen)
        {
            navigation.DoTempQueue();
            var waited = navigation.HasWaitingPopups;
            navigation.DequeueFunc();
            // Popups that had nothing to show have closed no screen, and a guide may have waited for them.
            if (waited || WayBack is not null)
                ChooseGuide();
        }
    }

    /// <summary>
    /// Whoever is being paid for a quest hears of the next one, not how to take the reward, and not before he has seen what he gets.
    /// </summary>
    private void ChooseGuide()
    {
        if (this.IsWaiting() || Pointer.Held)
            FrameTimer.Add(Object, ChooseGuide, 1, 1);
        else if (IsOnTop && !GotoFucManager.Instance.HasWaitingPopups)
        {
            GuideInterface.Instance.Choose();
            GoBackToWork();
        }
    }

    private void GoBackToWork()
    {
        if (WayBack is { } page && !GuideManager.Instance.IsGuiding() && !BaseGuideDataManager.Instance.HasMoreToSay)
            GotoFucManager.Instance.GotoFunctionOfId(page.Id, page.Values);
        WayBack = null;
    }
}
