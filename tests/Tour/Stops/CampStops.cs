/*
 * Films a camp battle as a series of pictures and then its result, by starting a replay from the
 * console and stepping the app evenly.
 */
namespace Sixways.Tour;

internal static class CampStops
{
    private const float Stride = 0.05f;

    [Stop]
    private static void Arena(TestGame game)
    {
        Begin(game, 10110101);
        Film(game, "camp-arena", 0.6f, 2, 4, 6, 9, 12, 16);
        Result(game, "camp-arena-result");
    }

    private static void Begin(TestGame game, int play)
    {
        game.Enter(advanced: true).Console($"camp {play} 300");
        game.AwaitScene();
    }

    /// <summary>Pictures after so many seconds of the replay.</summary>
    private static void Film(TestGame game, string name, params float[] moments)
    {
        // The time shown is kept from one moment to the next, so moments must be in rising order;
        // from 0.6 to 2 takes about 28 strides.
        var shown = 0f;
        foreach (var moment in moments)
        {
            for (; shown < moment; shown += Stride)
                game.App.Step(1, Stride);
            game.Picture($"{name}-{moment:00.0}", settle: false);
        }
    }

    private static void Result(TestGame game, string name)
    {
        // The end is called for directly instead of playing the replay out, and 1.5 seconds bring
        // up the result.
        PvpScheduler.Instance!.View.OnEndGame();
        game.App.Step(30, Stride);
        game.Picture(name, settle: false);
    }
}
