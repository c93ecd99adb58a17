/*
 * Opens each function that the player's level allows and notes which buttons can be reached after
 * the first glance and which only some time later. Buttons that come late, and pages that
 * something else has covered meanwhile, are gathered and reported together at the end.
 */
namespace Sixways.Game.Tests.Ui;

/// <summary>A player who knows a page presses as soon as he sees it.</summary>
public sealed class FirstPressTests : IDisposable
{
    private const float FirstGlance = .2f;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void EachPageTakesPressesFromTheFirstGlance()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var late = new List<string>();
        foreach (var function in Enum.GetValues<WndType>().Distinct().Where(function => GotoFucManager.Instance.IsLevelFull(function)))
        {
            game.CloseDownTo<MainCtrl>();
            game.App.Step(30, .1f);
            if (!GotoFucManager.Instance.GotoFunctionOfId(function))
                continue;
            game.AwaitReplies();
            // Four steps of .05 make up the .2 of the first glance.
            game.App.Step(4, FirstGlance / 4);
            var screen = UIManager.GetInstance().PeakUIComponent()!;
            var early = Reachable(screen);
            game.App.Step(20, .1f);
            if (UIManager.GetInstance().PeakUIComponent() != screen)
                late.Add($"{function}: {screen} is covered by {UIManager.GetInstance().PeakUIComponent()}");
            // Only buttons that were not reachable before count as late, and those destroyed since
            // are passed over.
            late.AddRange(Reachable(screen).Except(early).Where(button => button.Alive()).Select(button => $"{function}: {button}"));
        }
        Assert.Empty(late);

        // A button counts only if its listener doesn't rest, since one that rests is in view but
        // takes no press.
        static List<SceneObject> Reachable(UIComponent screen) =>
        [
            .. screen.Object.All<Pressable>().Select(pressable => pressable.Object)
                .Where(button => Lures.CanReach(button) && button.Get<ClickListener>() is { Rests: false }),
        ];
    }
}
