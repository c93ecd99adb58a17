namespace Sixways.Tour;

internal static class RoadStops
{
    /// <summary>What a new player sees in the first level, in order; each kind of sight at its first two times.</summary>
    [Stop]
    private static void FirstLevel(TestGame game)
    {
        var sights = new List<string>();
        var player = new Newcomer(game) { Looks = Look };
        player.SignUp();
        player.SetOut();
        player.Play(1);
        player.GoHome();
        player.OpenPackages();

        void Look(string sight)
        {
            if (sights.Count(seen => seen == sight) >= 2)
                return;
            sights.Add(sight);
            game.Picture($"road-{sights.Count:00}-{sight}", settle: false);
        }
    }
}
