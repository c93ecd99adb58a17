namespace Sixways.Game.Ui;

/// <summary>A bar that shows how far something is, with its text on it.</summary>
public sealed class Progress : CaptionedBlock
{
    private const float Rim = 2, LeastLetters = 15;

    private static readonly string[] Fills = ["bar_azure", "bar_jade", "bar_amber", "bar_ruby", "bar_ash"];

    /// <summary>From 0 to 1.</summary>
    public float Value { get; set => Set(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); }

    public Hue Hue { get; set => Set(ref field, value); }

    /// <summary>Shows "650/1,000" and fills the bar accordingly; it is full when nothing is needed.</summary>
    public void Show(long reached, long needed) => (Value, Text) = (needed > 0 ? (float)reached / needed : 1, $"{reached:N0}/{needed:N0}");

    protected override void Compose()
    {
        Cover("track", "bar_track");
        if (Value > 0)
        {
            var high = Height - 2 * Rim;
            var wide = MathF.Round(Math.Max(high, (Width - 2 * Rim) * Value));
            Draw("fill", Fills[(int)Hue], Left + Rim + wide / 2, 0, wide, high);
        }
        if (Text != "")
            Write("caption", Text, Lettering.Count(Math.Max(LeastLetters, Height * .7f)), 0, 0, Width);
    }
}
