/*
 * Plays through the profile, rename, picture and binding panels as a player would, then compares
 * the client's record, the bag and the texts on screen. Console commands prepare the server's
 * player, mostly before he enters. Press lets the interface settle and then presses a path, while
 * NameAs fills the rename panel and waits for the server. The record and the bag are reached
 * through singletons, and each test starts a game of its own.
 */
namespace Sixways.Game.Tests.Player;

/// <summary>The player's name and picture, and the rewards for binding an account.</summary>
public sealed class ProfileTests : IDisposable
{
    private const string Settings = "PlayerInfoSetPanel", Rename = "ChangeNamePanel", Heads = "ChangeHeadPanel";

    private readonly TestGame game = new();

    private static PlayerInfo Me => PlayerInfo.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewNameTakesTheCardThenDiamondsAndIsRefusedWithoutEither()
    {
        // Item 10019 is the rename card. With it the player holds one card and the 100 diamonds he
        // starts with, enough for exactly two new names.
        game.Enter(before: "give 10019 1");
        KnapsackController.Create(BagType.Other, KnapsackType.ChangNameCard);
        Press("KnapsackController/gotoBtn");
        // A refused name costs nothing and leaves the panel open, which is why the next name can
        // be typed without opening it again.
        NameAs(TestGame.PlayerName);
        Assert.True(game.Player.Sees("your name already"));
        NameAs("Rowan");
        // The card goes first and the 100 diamonds are untouched.
        Assert.Equal(("Rowan", 0, 100), (Me.Name, Owned(KnapsackType.ChangNameCard), Owned(KnapsackType.Diamond)));

        game.CloseDownTo<MainCtrl>();
        Press("MainMenuPanel/playerHeadGo");
        Press($"{Settings}/changeNameBtn");
        // This name is taken. Had the refusal cost anything, the 100 diamonds would not cover the
        // next one.
        NameAs("Marigold");
        Assert.True(game.Player.Sees("Somebody else"));
        NameAs("Sorrel");
        Assert.Equal(("Sorrel", 0), (game.Player.Text($"{Settings}/nameLab"), Owned(KnapsackType.Diamond)));

        Press($"{Settings}/changeNameBtn");
        NameAs("Tansy");
        Assert.True(Me.Name == "Sorrel" && game.Player.Sees("Not enough diamonds"));
    }

    [Fact]
    public void TheSettingsAskWhetherToLeaveTheGame()
    {
        game.Enter();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.PlayerInfo, [1]);
        Press($"{Settings}/quitBtn");
        Assert.True(game.Player.Sees(LanguageTool.GetText("is_quit_game")));
        Assert.Equal("Stay", TestGame.GoldenAnswer);
    }

    [Fact]
    public void ANameThatItsFieldTakesIsNotTooLong()
    {
        game.Enter(before: "give 10019 1");
        game.CloseDownTo<MainCtrl>();
        ChangeNamePanelCtrl.Create();
        game.Settle();
        // Nine letters go in and the name comes out as the first seven, so the text is cut to fit
        // and then accepted, not refused.
        NameAs("Александр");
        Assert.Equal("Алексан", Me.Name);
    }

    [Fact]
    public void ANewHeroBringsAPictureAndADotThatGoesOnceItIsSeen()
    {
        game.Enter(before: "give 80001 1");
        game.Console("give 70001 1");
        game.CloseDownTo<MainCtrl>();
        Assert.True(Interface.Find("MainMenuPanel/playerHeadGo")!.Get<FunctionButton>()!.IsRed);

        Press("MainMenuPanel/playerHeadGo");
        Press($"{Settings}/changeHeadBtn");
        // The next click lands on a picture that is still locked. It must not replace this choice,
        // which the check on hero 70001 at the end proves.
        Press($"{Heads}/heads/0");
        // His hero has not come yet.
        game.Player.Click($"{Heads}/heads/9");
        Press($"{Heads}/framesTab");
        Press($"{Heads}/frames/1");
        Press($"{Heads}/changeHeadBtn");
        game.CloseDownTo<MainCtrl>();

        // A picture is known by its own id, so the hero who unlocks it is looked up in its config.
        // The frame is stored as the item id itself.
        Assert.Equal((70001, 80001), (PlayerManager.Instance.GetPlayerHeadConfig(Me.Icon)!.UnlockValue, Me.HeadFrame));
        Assert.False(RedDots.Instance.IsLit(WndType.PlayerInfo));
    }

    [Fact]
    public void AFrameThatRunsOutBeforeThePlayersEyesIsInNobodysWay()
    {
        game.Enter(before: "give 80007 1");
        // Puts the frame on directly in the server's profile, so the player already wears it when
        // the panel opens.
        game.Change(player => player[LocalServer.Profile.Frame] = 80007);
        game.CloseDownTo<MainCtrl>();
        ChangeHeadCtrl.Create();
        game.Settle();
        // A week is 604800 seconds, so the frame ran out 100 seconds ago while the panel stayed
        // open.
        game.Console("wait 604900");
        Press($"{Heads}/heads/0");
        Press($"{Heads}/changeHeadBtn");

        // The new picture was saved and the panel closed although the worn frame is gone, and the
        // starting frame took its place.
        Assert.Null(UIManager.Find<ChangeHeadCtrl>());
        Assert.Equal(KnapsackType.StartIconFrame, Me.HeadFrame);
    }

    [Fact]
    public void AFrameForAWeekCountsDownAndIsGoneAfterIt()
    {
        const int FrontRow = 80007;
        game.Enter(before: $"give {FrontRow} 1");
        game.CloseDownTo<MainCtrl>();
        ChangeHeadCtrl.Create();
        Press($"{Heads}/framesTab");
        Press($"{Heads}/frames/1");
        // The countdown begins at seven full days, and a moment later it must read six days and 23
        // hours.
        game.App.Step(2, 1);
        Assert.StartsWith("6d 23:", game.Player.Text($"{Heads}/timeLimit"));
        Press($"{Heads}/changeHeadBtn");
        Assert.Equal(FrontRow, Me.HeadFrame);

        // A whole week is added to the moments already gone, which puts the clock past the expiry.
        game.Console($"wait {ServerCalendar.DaysOfWeek * ServerCalendar.Day}");
        game.AwaitReplies();
        Assert.Equal((KnapsackType.StartIconFrame, false), (Me.HeadFrame, Me.IsUnlockIconFrame(FrontRow)));
    }

    [Fact]
    public void ABindingIsAskedOfThePlatformAndThenPaysOnce()
    {
        const string EmailButton = "BindRewardPanel/emailBindBtn";
        game.Enter();
        BindRewardCtrl.Create();
        Press(EmailButton);
        // Without a binding the button must not send a claim.
        Assert.Empty(game.Server.Faults.Heard(NetProtocol.BING_ACCOUNT_GET_REWARD));

        // The binding is made over a second connection, so the client knows nothing of it until
        // the platform's message below arrives.
        game.Server.Connect().Ask(NetProtocol.ON_KOLVAR_EMAIL_BINDING,
            new() { ["uid"] = SessionManager.GetInstance().GetLoginId(), ["account"] = "ann@example.org", ["password"] = "secret1" });
        MobileSDKPlatformMsgHandler.GetInstance().kResultNotification($$"""{"cmd":{{SdkType.BindAccount}},"glimEmailBind":1}""");
        game.Settle();
        Assert.Equal(LanguageTool.GetText("bind_not_get_reward"), game.Player.Text(EmailButton));
        Press(EmailButton);
        game.CloseDownTo<BindRewardCtrl>();
        // The reward is already paid, so this press must send nothing, and the count of claims
        // below stays at one.
        Press(EmailButton);

        Assert.Equal(LanguageTool.GetText("bind_had_got_reward"), game.Player.Text(EmailButton));
        Assert.Equal(LanguageTool.GetText("bind_btn_txt"), game.Player.Text("BindRewardPanel/accountBindBtn"));
        // 200 is the 100 diamonds from the start plus one reward of 100.
        Assert.Equal((1, 200), (game.Server.Faults.Heard(NetProtocol.BING_ACCOUNT_GET_REWARD).Count, Owned(KnapsackType.Diamond)));
    }

    private static int Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    /// <summary>
    /// Needs the rename panel to be open. It writes the value into the field, confirms, and returns
    /// once the server has answered, so the caller can check the result at once.
    /// </summary>
    private void NameAs(string name)
    {
        Interface.Find($"{Rename}/nameInput")!.Get<Field>()!.Value = name;
        game.Player.Click($"{Rename}/sureBtn");
        game.AwaitReplies();
    }

    /// <summary>
    /// Settles first, because the panel that holds the path is often opened by the step just
    /// before.
    /// </summary>
    private void Press(string path)
    {
        game.Settle();
        game.Press(path);
    }
}
