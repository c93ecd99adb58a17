namespace Sixways.Game.Ui;

/// <summary>
/// Two buttons side by side, of which one does the other's work many times. Where both would do the same for the same price, only the
/// second is left, in the middle and wide enough for whoever presses on where the first was.
/// </summary>
public sealed class OneOrMany
{
    private const float ShareAlone = .7f;

    private readonly Button first, second;
    private readonly (float X, int Width) beside;

    public OneOrMany(Button first, Button second)
    {
        (this.first, this.second) = (first, second);
        beside = (second.Transform.LocalPosition.X, second.Width);
        var (one, other) = (first.Transform.LocalPosition.X, second.Transform.LocalPosition.X);
        var left = Math.Min(one - first.Width / 2f, other - second.Width / 2f);
        var right = Math.Max(one + first.Width / 2f, other + second.Width / 2f);
        Alone = (MathF.Round((left + right) / 2), (int)((right - left) * ShareAlone));
    }

    /// <summary>The place of the one that is left.</summary>
    public (float X, int Width) Alone { get; }

    public void Show(bool isSame)
    {
        first.Object.Active = !isSame;
        second.StandAt(isSame ? Alone : beside);
    }
}
