using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>The brackets of the knockout, with a head for each lord who is left.</summary>
internal static class SummitBenchmarks
{
    [Benchmark]
    private static void Brackets()
    {
        using var game = new TestGame().Enter(advanced: true, "summit 9");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Settle();
        var tabs = UIManager.Find<UIOutGame>()!.Object.Below<SubTabs>()!;
        Report("switching to the other bracket", Milliseconds(Switch), "ms", 16.6);

        void Switch()
        {
            tabs.Open(1 - tabs.Index);
            game.App.Step();
        }
    }
}
