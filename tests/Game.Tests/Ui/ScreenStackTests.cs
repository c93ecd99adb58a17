/*
 * Checks the stack of open screens that UIManager keeps: depth, layers, hiding and resuming,
 * masks, touch, toasts, and parking during a battle. Screens come from the Open helpers, with
 * flags set by the test, or are ready dialogs such as ConfirmDlg. A test then closes or covers one
 * of them and reads what has become of the others; where that needs frames to pass, the app is
 * stepped or settled first. Callbacks write into the list heard, so its order and length show what
 * ran and how often.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class ScreenStackTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();
    private readonly List<string> heard = [];

    private static UIManager Stack => UIManager.GetInstance();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ACoveredScreenRestsUntilTheOneAboveCloses()
    {
        var below = Open();
        below.AddEventListener(GUIEvent.ON_RESUME, _ => heard.Add($"resumed, rests {below.GetPanel().Resting}"), "test");
        var above = Open(screen => screen.isHideUnderPanel = true);
        // The second screen stands 10 above the first. As it hides what is under it, the first one
        // both rests and lies on the Hide layer.
        Assert.Equal((5, 15, true, Layers.Hide), (below.GetDepth(), above.GetDepth(), below.GetPanel().Resting, below.Object.Layer));

        WQMsgDispatcher.RegisterMsg(SceneEvent.UI_CLOSE, _ => heard.Add($"closed, layer {below.Object.Layer}"));
        above.End();
        // Ending a screen twice must add nothing to the list checked below.
        above.End();
        game.App.Step(2);

        // The order counts: the lower screen has stopped resting by the time it hears ON_RESUME,
        // and it is back on the UI layer before UI_CLOSE is sent.
        Assert.Equal(["resumed, rests False", "closed, layer UI"], heard);
        Assert.False(above.Alive());
    }

    [Fact]
    public void AScreenThatFailsAsItResumesStillLetsTheDialogAboveItClose()
    {
        var below = Open<FailingScreen>();
        ConfirmDlg.CreateInfo("first").End();
        game.App.Step(2);

        Assert.Equal((1, null), (Stack.GetUICount(), Interface.Find("ConfirmDlg")));
        Assert.False(below.GetPanel().Resting);
        // Assert.All passes on an empty list too, so this limits whose errors may occur without
        // asking for any.
        Assert.All(game.App.Errors, error => Assert.Contains(nameof(FailingScreen), error));
        game.App.Errors.Clear();
    }

    [Fact]
    public void AButtonThatIsGreyedBeforeOrWhileADialogCoversItStaysOffAfterwards()
    {
        var screen = Open();
        var (early, late, free) = (NewButton(-200), NewButton(0), NewButton(200));
        GameUtil.SetButtonState(early, 1, isGray: true);
        var dialog = ConfirmDlg.CreateInfo("first");
        GameUtil.SetButtonState(late, 1, isGray: true);
        // While the dialog is open, even the button that was never greyed cannot be hit.
        Assert.False(IsTouched(free));
        dialog.End();
        game.Settle();

        // Closing the dialog gives touch back to the free button alone. The grey state of the
        // others holds, whether it was set before the dialog came or under it.
        Assert.Equal([false, false, true], new[] { early, late, free }.Select(IsTouched));

        // Looks up what is hit at the button's own place on the screen; nothing, or any other
        // object, counts as not touched.
        static bool IsTouched(SceneObject button) => Interface.At(Interface.ToScreen(button.Transform.Position.AsVector2())) == button;

        SceneObject NewButton(float x)
        {
            var button = SceneObject.Create("button", screen.Object);
            button.Transform.LocalPosition = new(x, 0, 0);
            // The buttons are 100 wide and 200 apart, so a hit in the middle of one cannot belong
            // to its neighbour.
            button.Add<HitBox>().Size = new(100, 60, 0);
            return button;
        }
    }

    [Fact]
    public void AScreenStaysHiddenWhileOneThatIsOpenHidesIt()
    {
        var (lowest, hidesAll) = (Open(), Open(screen => screen.isHideUnderAllPanel = true));
        var (hidesOne, top) = (Open(screen => screen.isHideUnderPanel = true), Open(screen => screen.isHideUnderAllPanel = true));

        top.End();

        // With the top gone, hidesOne is uppermost and visible. It hides hidesAll, and hidesAll,
        // though hidden itself, is still open and so keeps the lowest one hidden.
        Assert.Equal([Layers.Hide, Layers.Hide, Layers.UI], new[] { lowest, hidesAll, hidesOne }.Select(s => s.Object.Layer));
    }

    [Fact]
    public void ScreensAreFoundByIdentityWhateverTheirNameOrDepth()
    {
        var (first, second) = (ConfirmDlg.CreateInfo("first"), ConfirmDlg.CreateInfo("second"));
        // Both dialogs have the same name, and now the depth of the second is changed as well, so
        // neither can tell which one is to close.
        second.SetDepth(220);

        first.End();
        Assert.Same(second, Stack.GetUIComponentByName("ConfirmDlg"));
        second.End();

        Assert.Equal(0, Stack.GetUICount());
    }

    [Fact]
    public void OnlyTheTopMaskDims()
    {
        var (first, second) = (ConfirmDlg.CreateInfo("first"), ConfirmDlg.CreateInfo("second"));
        // The mask of the covered dialog is fully transparent; otherwise two masks would darken
        // the screen twice.
        Assert.Equal((0, 1), (first.GetMaskPanel()!.Alpha, second.GetMaskPanel()!.Alpha));

        second.CloseImmediately();

        Assert.Equal(1, first.GetMaskPanel()!.Alpha);
    }

    [Theory]
    [InlineData("confirmBtn", "yes")]
    [InlineData("closeBtn", "no")]
    public void TheFirstClosingPressWins(string first, string answer)
    {
        var dialog = ConfirmDlg.CreateTwo(() => heard.Add("yes"), () => heard.Add("no"), "Buy", "Spend it?");

        // The button in question is pressed first and then both, so three presses must still give
        // one answer.
        foreach (var button in new[] { first, "confirmBtn", "closeBtn" })
            Interface.Click(dialog.Object.Find(button));

        Assert.Equal([answer], heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATapBesideADialogCancelsItUnlessThatIsSwitchedOff(bool closes)
    {
        var dialog = ConfirmDlg.CreateTwo(null, () => heard.Add("no"), "Buy", "Spend it?");
        if (!closes)
            dialog.CloseBgClick();
        game.Settle();

        game.Player.Click(new Vector2(40, 40));

        // Closing and answering go together: with the switch off, the tap neither closes the
        // dialog nor calls its cancel action.
        Assert.Equal((closes, closes), (dialog.IsClosed, heard.Count == 1));
    }

    /// <summary>The hand is on its way to something else. Whoever has asked for a dialog answers it as quickly as he likes.</summary>
    [Theory]
    [InlineData("asked for")]
    [InlineData("queued")]
    [InlineData("pushed")]
    public void WhatComesByItselfTakesNoPressAtFirst(string how)
    {
        // The handler is registered under this number, and the pushed notifyList names it as
        // resCmd to reach the handler.
        const int Code = 1;
        var below = TestTemplate.Sheet("""<Button name="below" box="0,0,1280,720"/>""").Below<Button>()!;
        below.SetClick(() => heard.Add("below"));
        void Ask() => ConfirmDlg.CreateInfo(() => heard.Add("read"), "News");
        NetReceiveManager.Instance.AddHandler(Code, _ => Ask());
        if (how == "asked for")
            Ask();
        else if (how == "queued")
            GotoFucManager.Instance.EnqueueFunc(Ask);
        else
            NetReceiveManager.Instance.HandleNormalCommand(JsonValue.Parse($$"""{"notifyList":[{"resCmd":{{Code}}}]}"""), false);
        GotoFucManager.Instance.DequeueFunc();
        game.App.Step();
        var place = Interface.ToScreen(Interface.Find("ConfirmDlg/confirmBtn")!.Transform.Position.AsVector2());
        var isUnasked = how != "asked for";

        game.Player.Click(place);
        // In the unasked cases the list is empty, so the early press neither answers the dialog
        // nor falls through to the button below it.
        Assert.Equal(isUnasked ? [] : ["read"], heard);
        game.Settle();
        if (isUnasked)
            game.Player.Click(place);
        Assert.Equal(["read"], heard);

        // After another 0.7 seconds the dialog is out of the way, and the same place belongs to
        // the button below.
        game.App.Step(7, 0.1f);
        game.Player.Click(place);
        Assert.Equal("below", heard[^1]);
    }

    [Fact]
    public void ParkedScreensTakeNoTouchInABattleAndComeBackWithoutTheMainScreen()
    {
        var home = Open(screen => screen.isBasePanel = true);
        var dialog = ConfirmDlg.CreateInfo(() => heard.Add("pressed"), "Parked");

        Stack.ChangeToBattleScene();
        game.Settle();
        // Neither the base panel nor the dialog may be hit in the middle of the screen while they
        // are parked.
        Assert.Null(Interface.At(Screen.Size / 2));
        Stack.RecoveryMainSceneUI();
        game.Player.Click("ConfirmDlg/confirmBtn");

        // The base panel does not survive the return, whereas the dialog does and can still be
        // answered.
        Assert.Equal((false, true), (home.Alive(), dialog.IsClosed));
        Assert.Equal(["pressed"], heard);
    }

    [Fact]
    public void ATextIsToastedOnceAtATimeAndEachInTheMiddle()
    {
        var toast = WeakTipCtrl.Create("Not enough coins");
        // A text that is still on show gives null instead of a second toast.
        Assert.Null(WeakTipCtrl.Create("Not enough coins"));
        // Another text is shown at once and in the same place, not above or below the first.
        Assert.Equal(toast!.Object.Below<ToastBand>()!.Transform.Position,
            WeakTipCtrl.Create("Request sent.")!.Object.Below<ToastBand>()!.Transform.Position);

        game.App.Until(() => !toast.Alive(), within: 1.5f);

        Assert.NotNull(WeakTipCtrl.Create("Not enough coins"));
    }

    [Theory]
    [InlineData("FriendItem", "ground", true)]
    [InlineData("SocietyMainPanel", "hallHouse", true)]
    [InlineData("guide_view_point1", "mFocusCollider", false)]
    [InlineData("PlayerLevelUpPanel", "closeBtn", false)]
    public void WhateverIsClickedSoundsUnlessItCoversTheScreenOrHandsTheClickOn(string template, string part, bool sounds)
    {
        var clicked = ResourceManager.Instance.Load(template)!.Create(Stack.GetUIAnchor()).Find(part)!;
        // A part without PlaySound and one whose PlaySound has no clip both count as silent.
        Assert.Equal(sounds, clicked.Get<PlaySound>()?.Clip != null);
    }

    [Fact]
    public void AScreenThatGoesWithoutBeingClosedIsNotKeptByTheMessagesItListenedTo()
    {
        var screen = SceneObject.Create("Screen", Stack.GetUIAnchor()).Add<ListeningScreen>();
        screen.Hear(SceneEvent.NEW_DAY_UPDATE, _ => heard.Add("a new day"));
        WQMsgDispatcher.FireMsg(SceneEvent.NEW_DAY_UPDATE);

        Stack.CloseAllUI();
        game.App.Step(2);
        // The screen was removed without an End of its own. Had its listener stayed registered,
        // the list would now have two entries.
        WQMsgDispatcher.FireMsg(SceneEvent.NEW_DAY_UPDATE);

        Assert.Equal(["a new day"], heard);
    }

    private static UIComponent Open(Action<UIComponent>? flags = null) => Open<UIComponent>(flags);

    private static T Open<T>(Action<UIComponent>? flags = null) where T : UIComponent, new()
    {
        var holder = SceneObject.Create("Screen", Stack.GetUIAnchor());
        // The holder stays inactive until the flags are set, so that whatever runs on activation
        // already finds them in place.
        holder.Active = false;
        var screen = holder.Add<T>();
        flags?.Invoke(screen);
        holder.Active = true;
        return screen;
    }

    /// <summary>
    /// Throws both when it resumes and when its touch is switched off, so that a dialog above it
    /// meets a failure at either point.
    /// </summary>
    private sealed class FailingScreen : UIComponent
    {
        public override void OnResume() => throw new InvalidOperationException("This screen fails.");

        protected override void WhenDisableTouch() => throw new InvalidOperationException("Here, too.");
    }

    private sealed class ListeningScreen : UIComponent
    {
        public void Hear(string message, SystemDelegate.WithParams listener) => Listen(message, listener);
    }
}
