/*
 * Checks GotoFucManager, which takes the player to a screen by function id and holds a queue of
 * popups to show one after another. One test makes single jumps and looks at the result, the
 * callback and the reason shown, one compares the ids in the tables with the openers marked in
 * code, and one follows the order of the queue.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class NavigationTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();

    private static GotoFucManager Navigation => GotoFucManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Level 7 is enough for AutoBattle and level 6 is not. The unknown function is tried at level
    /// 60, so that its refusal can't be down to the level.
    /// </summary>
    [Theory]
    [InlineData(WndType.AutoBattle, 7, null)]
    [InlineData(WndType.AutoBattle, 6, "level 7")]
    [InlineData((WndType)4711, 60, "Coming soon")]
    public void AJumpIsMadeOrSaysWhyNot(WndType function, int level, string? reason)
    {
        var jumps = 0;
        PlayerInfo.Instance.Level = level;
        Navigation.RegisterCallback(() => jumps++);

        var made = Navigation.GotoFunctionOfId(function);
        game.App.Step(20);

        // The registered callback must run exactly once for a jump that is made and not at all for
        // one that is refused.
        Assert.Equal((reason == null, reason == null ? 1 : 0), (made, jumps));
        if (reason != null)
            Assert.True(game.Player.Sees(reason));
    }

    [Fact]
    public void EveryPlaceThatATableSendsThePlayerToOpensAScreen()
    {
        IEnumerable<int> named =
        [
            .. Tables.Load<GameConfigFunction>().Root.Select(row => row.FunctionId),
            .. Tables.Load<GameConfigGetPath>().Root.Select(row => row.Function),
            .. Tables.Load<GameConfigMainlineTask>().Root.Select(row => row.FunctionId),
            .. Tables.Load<GameConfigDailyTask>().Root.Select(row => row.FunctionId),
            .. Tables.Load<GameConfigAchieveWeek>().Root.Select(row => row.FunctionId),
            .. Tables.Load<GameConfigTreasurehuntTask>().Root.Select(row => row.FunctionId),
            .. Tables.Load<GameConfigFullStarStrategy>().Root.Select(row => row.FunctionId),
            .. Tables.Load<GameConfigTrialLand>().Root.Select(row => row.FunctionId),
            .. Enum.GetValues<PowerPubicItemType>().Select(way => (int)PowerPublicItem.FunctionOf(way)),
        ];

        // No screen is opened here: ids are compared with the functions named in FunctionAttribute
        // marks. A new table row whose id has no marked opener fails the test, except for 0, which
        // is left out.
        var opened = Catalogue.Marked<FunctionAttribute>().Select(opener => (int)opener.Mark.Function);

        Assert.Empty(named.Where(function => function != 0).Except(opened));
    }

    [Fact]
    public void ParkedPopupsComeBackBehindThoseQueuedSince()
    {
        var shown = "";
        Action Popup(string name) => () =>
        {
            shown += name;
            // Each popup calls for the next as it ends, so a single DequeueFunc below runs the
            // whole queue. The last call finds it empty.
            Navigation.DequeueFunc();
        };
        // The queue goes from c to b, c; OverQueue parks both; a is queued alone; DoTempQueue puts
        // the parked ones behind it: a, b, c. Queueing runs nothing by itself, or the text would
        // not begin with a.
        Navigation.EnqueueFunc(Popup("c"));
        Navigation.ToFirst(Popup("b"));
        Navigation.OverQueue();
        Navigation.EnqueueFunc(Popup("a"));
        Navigation.DoTempQueue();

        Navigation.DequeueFunc();

        Assert.Equal("abc", shown);
    }
}
