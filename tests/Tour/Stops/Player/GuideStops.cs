namespace Sixways.Tour;

/// <summary>The first hour of a new lord, from the sign-up on, pressed as the guides ask.</summary>
internal static class GuideStops
{
    [Stop]
    private static void FirstHour(TestGame game)
    {
        var number = 0;
        var nell = new Newcomer(game) { Looks = Look };
        nell.Guides.Looks = Look;
        game.HasGuides = true;
        nell.SignUp();
        nell.Play(1, 2, 3, 4, 5);

        void Look(string sight) => game.Picture($"hour-{++number:000}-{sight}", settle: false);
    }
}
