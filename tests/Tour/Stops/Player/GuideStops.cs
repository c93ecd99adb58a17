namespace Sixways.Tour;

/// <summary>The first hour of a new lord, from the sign-up on, pressed as the guides ask.</summary>
internal static class GuideStops
{
    private const int LastOfTheTutorial = 480;

    /// <summary>What is said to a new player, each line with its face.</summary>
    [Stop]
    private static void Speeches(TestGame game)
    {
        game.Enter();
        BaseGuideDataManager.Instance.CreateGuideView();
        var lines = Tables.Load<GameConfigGuideStep>().Root
            .Where(line => line.Id <= LastOfTheTutorial && line.Face != GuideFace.Stand && line.Image != "caster");
        foreach (var line in lines.DistinctBy(line => (line.Content, line.Image)))
        {
            var speech = GuideViewDialog.Create(new(line.Cmd == GuideCmd.RightDialog ? DialogPos.Right : DialogPos.Left, line.Content));
            speech.StartGuide(line);
            game.App.Step(30, .05f);
            game.Picture($"speech-{line.Id}-{line.Step}-{line.Image}", settle: false);
            speech.Object.Destroy();
        }
    }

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
