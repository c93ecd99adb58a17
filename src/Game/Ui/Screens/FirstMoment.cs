namespace Sixways.Game.Ui;

/// <summary>
/// Lies over a page that comes by itself, and goes after a moment: until then a press was meant for what the player saw before.
/// </summary>
public sealed class FirstMoment : Component
{
    private const float Seconds = 0.7f;

    protected override void OnStarted() => After(Seconds, () => Object.Active = false, TimeKind.Real);
}
