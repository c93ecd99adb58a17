/*
 * Plays the tavern screen in a whole test game by pressing its named elements, and checks the
 * captions, the free places and the client's list of errands. The constructor opens the screen and
 * waits until it has settled, so each test begins there. Errands are set in the server's player
 * data with game.Change, and the tests rely on that reaching the client's PlayerManager by the
 * time they read it. Some tests call PubManager directly where the choice of heroes matters more
 * than the presses.
 */
namespace Sixways.Game.Tests.Tavern;

/// <summary>A day at the tavern: heroes are chosen, sent, and tell what has happened.</summary>
public sealed class PubScreenTests : IDisposable
{
    /// <summary>
    /// The number is the card's place in the grid, so after a claim the same path leads to the
    /// errand that has moved up.
    /// </summary>
    private const string Card = "PubPanel/grid/0";

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public PubScreenTests()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pub);
        game.AwaitReplies();
        game.Settle();
    }

    private static PubManager Pub => PubManager.Instance;

    /// <summary>The first place of the turned card waits for a hero.</summary>
    private static bool IsFree => Interface.Find("PubPanel/grid")!.All<Sprite>().Any(sprite => sprite.Object.Name == "free1");

    /// <summary>
    /// Looks the errand up at each use, because the client replaces these objects when a new list
    /// comes.
    /// </summary>
    private static BarTaskInfo First => PlayerManager.Instance.GetBarTaskInfos()[0];

    public void Dispose() => game.Dispose();

    /// <summary>An errand that comes meanwhile takes nothing away; a look at another one does.</summary>
    [Fact]
    public void AChosenHeroStaysUntilHisCardTurnsBack()
    {
        game.Press($"{Card}/nameLab");
        game.Press($"{Card}/hero1");
        game.Press("SelectCampHeroPanel/endlessList/0");
        Assert.Equal(("Start", false), (Caption(0), IsFree));

        // Kept to prove below that a new list really came. Without that, the hero's staying would
        // show nothing.
        var task = First;
        game.Console($"level {PlayerInfo.Instance.Level + 1}");
        game.Change(player => player[new("barTaskInfo", "{}")]["produceNextTaskTime"] = 7);
        // Closes whatever has opened above the tavern, so that the next presses reach the cards.
        game.CloseDownTo<PubPanelController>();
        Assert.NotSame(task, First);
        Assert.Equal(("Start", false), (Caption(0), IsFree));

        // Turning another card drops the choice, so the first one, when turned again, has a free
        // place and offers the quick pick.
        game.Press("PubPanel/grid/1/nameLab");
        game.Press($"{Card}/nameLab");
        Assert.Equal(("Quick Pick", true), (Caption(0), IsFree));
    }

    /// <summary>The client's clock is nearly always a little late, because it is told whole seconds.</summary>
    [Fact]
    public void WhatCountsDownBeginsWithItsRoundTime()
    {
        SetErrands(101);
        game.Settle();
        var lasts = game.Player.Text($"{Card}/timeLab");
        // Sets the client's clock one second behind. For an errand of 900 seconds the plain
        // difference to its finish would then be 901, yet the label must show the same time as
        // before the start.
        ServerClock.Sync(TestServer.Start - 1);
        // One place, with 0 for nobody. ChooseQuickly writes the chosen hero into this array, and
        // Start sends what stands in it.
        int[] heroes = [0];
        Assert.True(Pub.ChooseQuickly(First, heroes));
        Pub.Start(First, heroes);
        game.AwaitReplies();
        Assert.Equal((true, lasts), (First.IsStarted, game.Player.Text($"{Card}/timeLab")));
    }

    /// <summary>Nobody is chosen unasked, no other card turns, and no other errand is told of than the one that was pressed.</summary>
    [Fact]
    public void APressOnAnErrandMovesNothingElse()
    {
        SetErrands(101, 103, 105);
        for (var errand = 0; errand < 3; errand++)
        {
            game.Press($"PubPanel/grid/{errand}/nameLab");
            Assert.Equal(("Quick Pick", true), (Caption(errand), IsFree));
            // The same button has two uses: the first press fills the free places, and the next,
            // when it reads "Start", sends the heroes.
            game.Press($"PubPanel/grid/{errand}/quickBtn");
            Assert.Equal(("Start", false), (Caption(errand), IsFree));
            game.Press($"PubPanel/grid/{errand}/quickBtn");
            Assert.Equal(errand + 1, PlayerManager.Instance.GetBarTaskInfos().Count(task => task.IsStarted));
            // A started errand has no such button, so finding none in the grid also shows that no
            // other card has turned by itself.
            Assert.DoesNotContain(Interface.Find("PubPanel/grid")!.All<Button>(), button => button.Object.Name == "quickBtn");
        }

        game.Console("wait 900");
        game.Settle();
        // A press on the name of an errand that is done must not claim it, so all three are still
        // there.
        game.Player.Click($"{Card}/nameLab");
        game.AwaitReplies();
        Assert.Equal(3, PlayerManager.Instance.GetBarTaskInfos().Count);
        // Read before the claim, which takes this errand off the list and lets First mean the next
        // one.
        var hero = HeroManager.Instance.GetHeroConfigById(First.heroIds[0])!;
        game.Press($"{Card}/showTaskBtn");
        Assert.Contains(LanguageTool.GetText(hero.Name), game.Player.Text("PubTaskComplete/story"));
        game.Press("PubTaskComplete/confirmB");
        Assert.IsType<PubPanelController>(UIManager.GetInstance().PeakUIComponent());
        Assert.Equal(2, PlayerManager.Instance.GetBarTaskInfos().Count);
    }

    /// <summary>
    /// The numbers are seconds from the server's present time, and a negative one means that the
    /// heroes are already back. One errand that is done is enough for the call, even while the
    /// other still runs.
    /// </summary>
    [Theory]
    [InlineData(600, 900, false)]
    [InlineData(-60, 600, true)]
    [InlineData(-60, -60, true)]
    public void TheTavernCallsAsSoonAsTheFirstIsHome(int home, int away, bool calls)
    {
        // The same hero goes on both errands. That is possible because the data is written
        // directly and no start command is sent.
        var hero = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        game.Change(player => player[new("barTaskInfo", "{}")] = JsonValue.Parse(
            $$"""
            {"produceNextTaskTime":{{player.Now + ServerCalendar.Day}},"taskList":[
            {"taskId":101,"finishTime":{{player.Now + home}},"heroIdList":[{{hero}}]},
            {"taskId":103,"finishTime":{{player.Now + away}},"heroIdList":[{{hero}}]}]}
            """));
        Assert.Equal(calls, PlayerManager.Instance.PubShowRed());
    }

    /// <summary>While the first waits for its answer, a press on the second does nothing; the answer then brings the list anew.</summary>
    [Fact]
    public void TheLastTwoErrandsAreClaimedOneAfterTheOther()
    {
        SendTwoHome();
        // Holds back the reply to the claim until answer() is called, which leaves time for the
        // second press.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.COMPLETE_BAR_TASK);
        // Clicks without waiting for replies, since the reply to this claim comes only when the
        // test releases it.
        game.Player.Click($"{Card}/showTaskBtn");
        game.Player.Click("PubPanel/grid/1/showTaskBtn");
        answer();
        game.AwaitReplies();
        // Just one errand has gone, so the press made during the wait claimed nothing.
        Assert.Single(PlayerManager.Instance.GetBarTaskInfos());
        game.CloseDownTo<PubPanelController>();
        // The errand that is left has moved up to the first card.
        game.Press($"{Card}/showTaskBtn");
        Assert.Empty(PlayerManager.Instance.GetBarTaskInfos());
    }

    [Fact]
    public void ALordOfTheLastLevelHasAFullBar()
    {
        SendTwoHome();
        // Enough experience for the last level in one step, and still below the int limit of
        // 2,147,483,647.
        game.Console("addMainHeroExp 2000000000");
        game.Settle();
        game.Press($"{Card}/showTaskBtn");
        // The story names the errand's own reward even for a lord who can rise no further.
        Assert.Equal($"+{PlayerManager.Instance.GetBarTaskEntity(101)!.RewardExp}", game.Player.Text("PubTaskComplete/addExpV"));
        Assert.True(game.Player.Sees("Max"));
    }

    /// <summary>Nobody can be in two places, and on no errand twice.</summary>
    [Fact]
    public void AHeroIsOfferedOnlyWhileFree()
    {
        SetErrands(101, 210);
        var windmill = PlayerManager.Instance.GetBarTaskInfos()[1];
        // Each errand has its own array, because ChooseQuickly writes its choice into the one it
        // is given.
        int[] geese = [0], both = [0];
        Assert.True(Pub.ChooseQuickly(First, geese) && Pub.ChooseQuickly(windmill, both));
        // Choosing reserves nobody: until one of the errands starts, both are offered the same
        // hero.
        Assert.Equal(geese, both);

        Pub.Start(First, geese);
        game.AwaitReplies();

        // Only the start takes the hero out of the offer for the other errand.
        Assert.DoesNotContain(Pub.SelectCamp(windmill, 0, [0]), hero => geese.Contains(hero.heroId));
    }

    /// <summary>The price is named first.</summary>
    [Fact]
    public void WhoeverHasNoPurchaseLeftIsToldSoAfterTheQuestion()
    {
        SetErrands(101);
        // Sets the used purchases equal to the allowed number, so the next one is one too many.
        game.Change(player => player[new("barTaskRefreshedCount", "0")] = PlayerManager.Instance.GetBarTaskRefreshCount());
        game.Press("PubPanel/refreshB");
        game.Press("CostConfirmDlg/confirmBtn");
        Assert.True(game.Player.Sees("No purchases left today."));
        // The board still holds its one errand, so the refused purchase brought none.
        Assert.Single(PlayerManager.Instance.GetBarTaskInfos());
    }

    private void SendTwoHome()
    {
        // One hero for both errands. The finish time of 5 is long past on the server's clock, and
        // unlike 0 it marks an errand that was started, so both can be claimed at once.
        var hero = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        game.Change(player => player[new("barTaskInfo", "{}")] = JsonValue.Parse(
            $$"""
            {"produceNextTaskTime":{{player.Now + ServerCalendar.Day}},"taskList":[{"taskId":101,"finishTime":5,"heroIdList":[{{hero}}]},
             {"taskId":210,"finishTime":5,"heroIdList":[{{hero}}]}]}
            """));
        game.Settle();
    }

    /// <summary>
    /// Works only while the card is turned and its errand not started, since otherwise there is no
    /// quickBtn and the lookup fails.
    /// </summary>
    private static string Caption(int card) => Interface.Find($"PubPanel/grid/{card}/quickBtn")!.Get<Button>()!.Text;

    /// <summary>No other comes for a day.</summary>
    private void SetErrands(params int[] ids) => game.Change(player => player[new("barTaskInfo", "{}")] = new JsonValue
    {
        ["produceNextTaskTime"] = player.Now + ServerCalendar.Day,
        ["taskList"] =
            JsonValue.Array(ids.Select(id => new JsonValue { ["taskId"] = id, ["finishTime"] = 0, ["heroIdList"] = JsonValue.Array() })),
    });
}
