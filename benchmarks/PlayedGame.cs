using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>The game in the state in which a player finds it: in a window that draws every frame, after the loading bar.</summary>
internal static class PlayedGame
{
    public static TestGame InTown(bool advanced = true, params string[] before)
    {
        var game = new TestGame(pictures: Path.GetTempPath()).Enter(advanced, before);
        (game.App.DrawsOnlyCaptures, game.App.DrawsAlways, game.App.DelaysFrames) = (false, true, true);
        foreach (var work in new[] { ScreenWarmUp.Prepare(), ScreenWarmUp.Rehearse() })
        {
            var routine = RoutineHost.DispatchService(work)!;
            game.App.Until(() => routine.Done, 20);
        }
        ScreenWarmUp.ClearAway();
        // The loading screen fades away, so the first fade is behind a player.
        game.Settle();
        Dissolve.Begin(.2f);
        game.Settle();
        return game;
    }
}
