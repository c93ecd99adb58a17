/*
 * Tries how the hub of the trials turns its pages, keeps its counts and marks a door that has
 * opened. The page tests settle the hub first, then swipe or click and read the index of the
 * centred page. The other two feed the client a server's message or a new level and ask
 * TrialLandManager what it makes of it.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class TrialLandTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>It need not go half the way across the screen.</summary>
    [Theory]
    [InlineData(-60, 2)]
    [InlineData(60, 0)]
    [InlineData(500, 0)]
    public void AShortSwipeTurnsThePage(float way, int page)
    {
        game.Enter(advanced: true);
        var hub = TrialLandController.Create();
        game.Settle();
        hub.SetPage(1);
        // Two seconds in twenty steps bring the hub to rest on the middle page before the finger
        // goes down.
        game.App.Step(20, 0.1f);
        var start = new Vector2(640, 300);
        // A way to the left leads on and one to the right leads back: from page 1, -60 ends at 2
        // and 60 at 0.
        game.Player.Drag(start, start + new Vector2(way, 0));
        game.Settle();
        Assert.Equal(page, hub.Object.Below<UICenteronChildEx>()!.Centred!.Get<TriaLandPageItem>()!.pageIndex);
    }

    /// <summary>
    /// The tag's number is not the index plus one: page1 and page2 lead to 1 and 2, but page3 to 0.
    /// </summary>
    [Theory]
    [InlineData("page1", 1)]
    [InlineData("page2", 2)]
    [InlineData("page3", 0)]
    public void AGuideTurnsToAPage(string tag, int page)
    {
        game.Enter(advanced: true);
        var hub = TrialLandController.Create();
        game.Settle();
        Interface.Click(hub.Object.Find("guideBtn"), tag);
        game.App.Step(20, 0.1f);
        // A hub with nothing centred counts as standing on page 0.
        Assert.Equal(page, hub.Object.Below<UICenteronChildEx>()!.Centred?.Get<TriaLandPageItem>()!.pageIndex ?? 0);
    }

    /// <summary>A server tells of all kinds, or only of the one that has changed.</summary>
    [Fact]
    public void FightsOfOneKindLeaveTheCountsOfTheOthers()
    {
        game.Enter(advanced: true);
        // The first message is a list and the second a bare object, and both forms must be
        // understood. The second names only kind 2, so kind 1 has to keep its 2.
        foreach (var counts in new[] { """[{"type":1,"fightCount":2}]""", """{"type":2,"fightCount":1}""" })
            game.Change(player => player.TellOnline(NetCall.ON_PLAYER_ADD, new() { ["trialStoryCount"] = JsonValue.Parse(counts) }));
        Assert.Equal([2, 1], new[] { 1, 2 }.Select(TrialLandManager.Instance.GetTrialStoryBattleCount));
    }

    [Fact]
    public void ADoorThatWasTriedWhileItWasLockedIsNewsWhenItOpens()
    {
        game.Enter(before: "level 15");
        TrialLandController.Create();
        game.Settle();
        game.Press("TrialLandPanel/page1/1/card");
        // The locked door leaves the hub on top. Had the press counted as a visit, the dot would
        // be out at level 16.
        Assert.IsType<TrialLandController>(UIManager.GetInstance().PeakUIComponent());
        game.Console("level 16");
        Assert.True(TrialLandManager.Instance.ShowRed((int)WndType.LostCloister));
    }
}
