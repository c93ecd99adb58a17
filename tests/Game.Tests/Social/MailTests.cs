/*
 * The mailbox is tried as a player uses it: buttons are pressed by their paths in a running
 * TestGame, and then the MailManager, the red dot, the bag and the texts on the panel are
 * compared. Letters come from console commands or from Mailbox.Send inside game.Change. The last
 * test needs no panels and talks to a server of its own through a bot.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Social;

public sealed class MailTests : IDisposable
{
    private readonly TestGame game = new();

    /// <summary>
    /// Looked up on each use, so it is the manager of the game that has been entered by then.
    /// </summary>
    private static MailManager Box => MailManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ALetterThatComesLightsTheDotAndItsParcelIsTakenOnce()
    {
        game.Enter(before: "level 10");
        Assert.False(RedDots.Instance.IsLit(WndType.Mail));
        game.Console("letter rain");
        Assert.True(RedDots.Instance.IsLit(WndType.Mail));

        game.Press("MainMenuPanel/mailBoxBtn");
        // Opening the box has already opened its one letter, and that marks it as read. The parcel
        // remains until getBtn is pressed.
        Assert.True(Box.GetMail().Single().IsRead);
        game.Press("MailPanel/getBtn");
        game.CloseDownTo<MailController>();
        Assert.Equal(1, KnapsackManager.Instance.GetItemNum(60001));
        Assert.False(RedDots.Instance.IsLit(WndType.Mail));
        game.Press("MailPanel/delBtn");
        Assert.Empty(Box.GetMail());
        Assert.Equal("You have no mail.", game.Player.Text("MailPanel/EmptyState"));
    }

    [Fact]
    public void TheBoxOpensWithItsNewestLetterThoughItKnowsOldOnes()
    {
        game.Enter(before: "level 10");
        game.Console("letter rain");
        game.Press("MainMenuPanel/mailBoxBtn");
        game.CloseDownTo<MainCtrl>();
        // The minute gives the second letter a later Created, so that MaxBy has one clear answer.
        game.Console("wait 60");
        game.Console("letter left");
        game.Press("MainMenuPanel/mailBoxBtn");
        Assert.Equal(Box.GetMail().MaxBy(mail => mail.Created)!.Title, game.Player.Text("MailPanel/titleLab"));
        Assert.Equal(2, Box.GetMail().Count);
    }

    [Fact]
    public void OnceALetterIsGoneTheFirstOfTheOthersOpens()
    {
        game.Enter(before: "level 10");
        // Each letter has a title of its own, because the title on the panel is how the test tells
        // which letter is open.
        game.Change(player => Array.ForEach(["One", "Two", "Three", "Four"], title => Mailbox.Send(player, title, title, [])));
        game.Press("MainMenuPanel/mailBoxBtn");
        var firstUnread = Box.GetMail()[0].Title;
        game.Press("MailPanel/list/3");
        game.Press("MailPanel/delBtn");
        Assert.Equal((3, firstUnread), (Box.GetMail().Count, game.Player.Text("MailPanel/titleLab")));
    }

    [Fact]
    public void TakingAllParcelsOpensNoLetter()
    {
        game.Enter(before: "level 10");
        game.Console("letter rain");
        game.Change(player => Mailbox.Send(player, "News", "Nothing to carry.", []));
        game.Press("MainMenuPanel/mailBoxBtn");
        // Remembered before the parcels are taken, to show that the same letter is still open
        // afterwards.
        var open = game.Player.Text("MailPanel/titleLab");
        game.Press("MailPanel/allGetBtn");
        game.CloseDownTo<MailController>();
        Assert.Equal(open, game.Player.Text("MailPanel/titleLab"));
        Assert.False(Box.GetMail().Single(mail => mail.Title == "News").IsRead);
        // The town calls for it; in the list, dots are for parcels.
        Assert.True(RedDots.Instance.IsLit(WndType.Mail));
        Assert.DoesNotContain(Interface.Find("MailPanel/list")!.All<RedDot>(), dot => dot.Object.ActiveInTree);
    }

    /// <summary>Sunday's soup keeps until Monday, but whoever tidies up on Tuesday still finds it.</summary>
    [Fact]
    public void TidyingUpThrowsNoParcelAway()
    {
        game.Enter(before: "level 10");
        game.Console("letter soup");
        game.Console("letter guild");
        // 90000 seconds are 25 hours, a day and one hour more.
        game.Console("wait 90000");
        game.Press("MainMenuPanel/mailBoxBtn");
        // Reading changes the letters, so the loop runs over a copy. The replies have to be in
        // before allDelBtn is pressed, or letters might not yet count as read.
        foreach (var mail in Box.GetMail().ToList())
            Box.ReadMail(mail.Id);
        game.AwaitReplies();
        game.Settle();
        game.Press("MailPanel/allDelBtn");
        Assert.All(Box.GetMail(), mail => Assert.True(mail.HasGoodsNoRecv));
        // Assert.All also passes for an empty box, so this shows that the soup has really been
        // kept.
        Assert.Contains(Box.GetMail(), mail => mail.Title.Contains("Soup"));
    }

    [Fact]
    public void AHundredParcelsAtOnceKeepWhatABagCanHold()
    {
        // The bag starts at most five short of this, while the parcels bring 100 × 1000 = 100,000
        // coins. The surplus is lost, but each letter still counts as received.
        const int most = 2_000_000_000;
        game.Enter(before: ["level 10", $"give 10001 {most - 5}"]);
        game.Change(player =>
        {
            foreach (var _ in Enumerable.Range(0, 100))
                Mailbox.Send(player, "Coins", "Many", [new() { Type = KnapsackType.Coin, Num = 1000 }]);
        });
        game.Press("MainMenuPanel/mailBoxBtn");
        game.Press("MailPanel/allGetBtn");
        Assert.All(Box.GetMail(), mail => Assert.True(mail.IsRecv));
        Assert.Equal(most, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
    }

    [Fact]
    public void TheInnWritesOnceForABattleEverySundayAndToTheTwinWhoLeft()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("level 10");
        // With lastTime 0 the whole box is sent each time, not just what is new. The checks with
        // [^1] rely on the newest letter coming last.
        string[] Titles() => [.. bot.Do(NetProtocol.ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).Notified(NetCall.ON_MAIL_DATA)
            .SelectMany(letters => letters).Select(letter => letter["title"].GetText())];

        var wave = PackagedTables.Shipped.Lookup<StoryTables>().WavesOf(1105).Single(row => row.Id == 3);
        // The same victory is raised twice and must bring a single letter.
        for (var time = 0; time < 2; time++)
            server.Running.Change(player => player.Raise(new StoryWaveWon(wave)));
        Assert.Equal(["Two Socks, One Parcel"], Titles());

        // It is Wednesday; the second day brings the boots, and Sunday its soup, pie or jam.
        bot.Console($"wait {Days.Day}");
        Assert.Equal("Your Boots Are Here", Titles()[^1]);
        // Three days on from Thursday it is Sunday.
        for (var day = 0; day < 3; day++)
            bot.Console($"wait {Days.Day}");
        Assert.Contains(Titles()[^1], new[] { "Sunday Soup", "The Crooked Pie", "Jam, Mostly" });
        // Five more days lead to Friday, with no second Sunday in between, so the last letter is
        // not one of the Sunday ones.
        bot.Console($"wait {5 * Days.Day}");
        Assert.Equal("Nobody in Your Bed", Titles()[^1]);
    }
}
