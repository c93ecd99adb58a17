/*
 * Tests the friends' window and the player's card by pressing their buttons and comparing the
 * result with FriendManager. Friends are made by console commands, either before the login or
 * while the window is open. As the window reacts to replies and to passing time, a test steps the
 * game or awaits the replies before it looks.
 */
namespace Sixways.Game.Tests.Social;

public sealed class FriendScreenTests : IDisposable
{
    private readonly TestGame game = new();

    private static FriendManager Manager => FriendManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AfterMidnightEveryFriendMayGetSomethingAgain()
    {
        // Giving to both friends uses up what may be given today. Waiting 86400 seconds, a whole
        // day, passes midnight whatever the hour was, and the window must learn of it without
        // being opened again.
        game.Enter(before: ["level 12", "friend 9", "friend 14"]);
        game.Press("MainMenuPanel/friendBtn");
        game.Press("FriendWnd/giveStrengthAllBtn");
        Assert.False(Manager.CanGiveStrength());

        game.Console("wait 86400");
        game.App.Step(30, .1f);
        game.AwaitReplies();
        Assert.True(Manager.CanGiveStrength());
    }

    /// <summary>
    /// A button is grey exactly while it would serve nobody: with no friends, after the gift has
    /// been given, and on a page without requests.
    /// </summary>
    [Fact]
    public void AButtonWithoutAnybodyToServeIsGrey()
    {
        game.Enter(before: "level 12");
        game.Press("MainMenuPanel/friendBtn");
        Assert.True(IsGrey("receiveStrengthAllBtn") && IsGrey("giveStrengthAllBtn"));
        game.Console("friend 1");
        game.AwaitReplies();
        game.Settle();
        Assert.False(IsGrey("giveStrengthAllBtn"));
        game.Press("FriendWnd/giveStrengthAllBtn");
        Assert.True(IsGrey("giveStrengthAllBtn"));
        game.Press("FriendWnd/pages/requests");
        Assert.True(IsGrey("okAllBtn") && IsGrey("noAllBtn"));

        static bool IsGrey(string button) => Interface.Find($"FriendWnd/{button}")!.Get<Button>()!.Grey;
    }

    [Fact]
    public void WhoeverHasDeletedAFriendGoesOnChoosing()
    {
        game.Enter(before: ["level 12", "friend 1", "friend 2", "friend 3"]);
        game.Press("MainMenuPanel/friendBtn");
        game.Press("FriendWnd/delFriendBtn");
        // The delete button at the top is pressed only once, before the loop, so the window must
        // stay in its choosing state. Row 0 is a new friend each time, and the confirm button
        // turns grey because the old choice is gone with the deleted one.
        for (var left = 2; left > 0; left--)
        {
            game.Press("FriendWnd/endList/0/delSelectBtn");
            game.Press("FriendWnd/delOkBtn");
            game.Press("ConfirmDlgTwo/confirmBtn");
            Assert.Equal(left, Manager.GetMyFriends().Count);
            Assert.True(Interface.Find("FriendWnd/delOkBtn")!.Get<Button>()!.Grey);
        }
    }

    [Fact]
    public void WhoeverSaysYesWhileThePlayerLooksOnStandsAtTheFenceAtOnce()
    {
        game.Enter(advanced: true);
        game.Press("MainMenuPanel/friendBtn");
        game.Press("FriendWnd/pages/add");
        // Rebuilds the order the page should show, those online first and the stronger before the
        // weaker, so that row 0 is known to be this player.
        var first = Manager.GetRecommended().OrderByDescending(player => player.IsOnline)
            .ThenByDescending(player => player.battleSword).First();
        Assert.Equal(first.name, game.Player.Text("FriendWnd/endList/0/p_name"));
        game.Press("FriendWnd/endList/0/addBtn");

        // The answer to the request arrives during this minute while the page stays open; the
        // friend must then be listed without a new login.
        game.Console("wait 60");
        game.App.Step(20, .1f);

        Assert.Single(Manager.GetMyFriends());
        game.Press("FriendWnd/pages/friends");
        Assert.True(game.Player.Sees("1/50"));
    }

    /// <summary>Whoever has pressed twice by then reads one card, and whoever has left the page none.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASlowAnswerOpensOneCardOverThePageThatAskedForIt(bool stays)
    {
        game.Enter(before: ["level 12", "friend 1"]);
        game.Press("MainMenuPanel/friendBtn");
        game.Server.Faults.HoldAnswers();
        // Both requests are on their way before either is answered. If the page stays, two answers
        // may open only one card, so closing one must leave none; if the page has ended, they may
        // open nothing.
        PlayerInfoPanelController.CreateByGpId("cast0001");
        PlayerInfoPanelController.CreateByGpId("cast0001");
        if (!stays)
            UIManager.Find<FriendController>()!.End();
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(stays, UIManager.Find<PlayerInfoPanelController>() != null);
        UIManager.Find<PlayerInfoPanelController>()?.End();
        Assert.Null(UIManager.Find<PlayerInfoPanelController>());
    }
}
