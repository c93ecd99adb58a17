namespace Sixways.Tour;

internal static class CampStops
{
    [Stop]
    private static void Arena(TestGame game)
    {
        game.Enter(advanced: true).Console("camp 10110101 300");
        game.AwaitScene();
        game.App.Step(60, 0.1f);
        game.Picture("camp-arena", settle: false);
    }
}
