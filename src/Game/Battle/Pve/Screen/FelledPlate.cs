/*
 * Shows the progress of the kill share towards the plan's targets. The notches are placed once at
 * the start; after that each frame reads the battle's figures and redraws only when one of them
 * has changed. The plate swells when the share has reached a further target.
 */
namespace Sixways.Game.Battle;

/// <summary>How many of the strays have been felled, which shares bring a reward, and whether the next one is still in reach.</summary>
public sealed class FelledPlate : Component
{
    private const float Whole = 100;
    private const float Swell = 1.3f, SwellSeconds = 0.12f, RestSeconds = 0.35f;

    private Label shareLab = null!, nextLab = null!;
    private Progress bar = null!;
    private SceneObject notches = null!;
    /// <summary>
    /// Null until the first frame, so that one differs from any figures and draws the plate.
    /// </summary>
    private (int Felled, int Past, bool IsSettled)? shown;
    private int shownReached;

    private static BattleManager Battle => BattleManager.Instance;

    private static IReadOnlyList<int> Targets => Battle.plan.Targets;

    protected override void OnStarted()
    {
        // Positions count from the bar's middle: on a bar 200 wide, a target of 75 lies at 200 *
        // (0.75 - 0.5) = 50.
        foreach (var (notch, target) in notches.Children.Zip(Targets))
            notch.Transform.LocalPosition = new(bar.Width * (target / Whole - 0.5f), 0, 0);
    }

    protected override void OnFrame()
    {
        var (felled, past, isSettled) = (Battle.KillPercent, Battle.agentManager.Arrived.Count, Battle.IsSettled);
        if ((felled, past, isSettled) == shown)
            return;
        shown = (felled, past, isSettled);
        (shareLab.Text, bar.Value) = ($"{felled}%", felled / Whole);
        var next = Battle.NextTarget;
        nextLab.Colour = isSettled && next is not null ? Palette.Bad : Palette.Ivory;
        nextLab.Text = next is null ? LanguageTool.GetText("checkpoint_all_reached")
            : isSettled ? LanguageTool.GetText("checkpoint_next_lost", past, next)
            : Battle.NeedsCalled ? LanguageTool.GetText("checkpoint_next_called", past)
            : LanguageTool.GetText("checkpoint_next", next);
        var reached = Targets.Count(target => felled >= target);
        // Two targets passed at once give one swell.
        if (reached > shownReached)
            Motion.Sequence(Motion.Scale(Object, new(Swell), SwellSeconds), Motion.Scale(Object, Vector3.One, RestSeconds));
        shownReached = reached;
    }
}
