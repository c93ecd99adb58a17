/*
 * Opens a window, sends a request and logs an error, then checks that the report file exists only
 * after the error and names all of these, the request together with its result 0.
 */
namespace Sixways.Game.Tests.App;

public sealed class FaultReportTests
{
    [Fact]
    public void TheFirstFaultLeavesAReportOfWhatLedThere()
    {
        using var game = new TestGame().Enter();
        using var report = new FaultReport("in a test");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.Ask(NetProtocol.HEART);
        Assert.False(File.Exists(report.FilePath));

        Log.Error("a fault");
        game.App.Errors.Clear();
        game.App.Step(2);

        var text = File.ReadAllText(report.FilePath);
        Assert.All((string[])["in a test", "KnapsackController", $"{NetProtocol.HEART}:0", "a fault"], word => Assert.Contains(word, text));
    }
}
