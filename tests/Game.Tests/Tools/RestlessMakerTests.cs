/*
 * Plays a careless user on each bench of the workshop, working on a copy of the project. In each
 * round a random box in reach is clicked and, if it is a field, typed into; then the app runs on
 * for a few steps and its errors are read. The choices come from one Random made from the seed, so
 * the bench and seed of a failed case serve to repeat it.
 */
namespace Sixways.Game.Tests.Tools;

/// <summary>Somebody who knows nothing of the tools presses, drags and types whatever he can, and saves it.</summary>
public sealed class RestlessMakerTests
{
    private const int UsualSteps = 150, LongSteps = 1500;

    private static readonly string[] WaysOut = ["enterGameBtn", "packageBtn", "outputConfigBtn"];
    private static readonly string[] Texts =
    [
        "", "0", "1", "3", "-4", "7.5", "12", "999999", "1e9", "soon", "0.1,0.5,2", "a;b", "click_btn,0,1"
    ];

    public static TheoryData<string, int> Makers =>
        [.. from bench in Workshop.Names from seed in Seeds.Usually(1) select (bench.Name, seed.Data)];

    [Theory]
    [MemberData(nameof(Makers))]
    public void NothingInTheWorkshopBreaks(string bench, int seed)
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench(bench);
        var dice = new Random(seed);
        var done = new List<string>();
        for (var step = 0; step < (Seeds.AreMany ? LongSteps : UsualSteps); step++)
        {
            // The boxes are gathered anew in each round, since the last click may have opened,
            // moved or covered some. With none in reach, Any would fail on its index.
            var box = Any(SceneObject.Tops.SelectMany(top => top.All<HitBox>()).Where(IsInReach).ToList());
            done.Add(box.Object.Path);
            if (dice.Next(8) == 0)
                game.Player.Drag(OnTheMap(), OnTheMap());
            game.Player.Click(PointOf(box));
            if (box.Object.Get<Field>() is not null)
                game.Player.Type(PathOf(box.Object), Any(Texts));
            game.App.Step(dice.Next(1, 6), 0.1f);
            var complaint = string.Join('\n', game.App.Errors)
                + (UIManager.Find<MainCtrl>() is null ? "" : "He stands in town without a login.");
            Assert.True(complaint == "", $"{complaint}\nafter\n{string.Join('\n', done.TakeLast(8))}");
        }
        // Keeps a run from passing when it only pressed the same few objects over and over.
        Assert.True(done.Distinct().Count() > 20, "He found next to nothing.");

        T Any<T>(IReadOnlyList<T> choices) => choices[dice.Next(choices.Count)];
        Vector2 OnTheMap() => new(dice.Next(40, 860), dice.Next(180, 540));
    }

    /// <summary>
    /// The topmost object at the centre of the box must be its own, so a box that lies under an
    /// open dialog is passed over.
    /// </summary>
    private static bool IsInReach(HitBox box) => box.ActiveAndEnabled && !WaysOut.Contains(box.Object.Name)
        && PointOf(box) is var point && Screen.Whole.Contains(point) && Interface.At(point) == box.Object;

    /// <summary>From its screen on.</summary>
    private static string PathOf(SceneObject part) =>
        part.Get<UIComponent>() is null && part.Parent is { } above ? $"{PathOf(above)}/{part.Name}" : part.Name;

    private static Vector2 PointOf(HitBox box) => Interface.ToScreen(box.Transform.ToWorld(box.Centre).AsVector2());
}
