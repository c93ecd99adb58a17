using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>The game in the state in which a player finds it: in a window that draws every frame, after the loading bar.</summary>
internal static class PlayedGame
{
    public static TestGame InTown(bool advanced = true, params string[] before)
    {
        var game = new TestGame(pictures: Path.GetTempPath()).Enter(advanced, before);
        (game.App.DrawsOnlyCaptures, game.App.DrawsAlways) = (false, true);
        foreach (var work in new[] { ScreenWarmUp.Prepare(), ScreenWarmUp.Rehearse() })
        {
            while (work.MoveNext())
                game.App.Step();
        }
        Dissolve.Begin(.2f);
        game.Settle();
        return game;
    }
}
