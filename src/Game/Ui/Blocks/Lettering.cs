/*
 * Bundles style, size, colour and pivot into one immutable value: a factory such as Body picks the
 * defaults, and In, FromLeft and FromRight return changed copies, so calls chain without touching
 * the value they start from.
 */
namespace Sixways.Game.Ui;

/// <summary>How a block writes one of its texts.</summary>
public readonly record struct Lettering(LabelStyle Style, float Size, Colour Colour, Pivot Pivot = Pivot.Centre)
{
    /// <summary>
    /// Not enforced here: callers clamp to it themselves, as ItemPicture does once its width times
    /// .18 falls below 13.
    /// </summary>
    public const int LeastSize = 13;

    public Lettering FromLeft => this with { Pivot = Pivot.Left };

    public Lettering FromRight => this with { Pivot = Pivot.Right };

    public static Lettering Title(float size) => new(LabelStyle.Title, size, Palette.Ivory);

    public static Lettering Heading(float size) => new(LabelStyle.Heading, size, Palette.Ivory);

    public static Lettering Button(float size) => new(LabelStyle.Button, size, Palette.Ivory);

    public static Lettering Strong(float size) => new(LabelStyle.Strong, size, Palette.Ivory);

    public static Lettering Body(float size) => new(LabelStyle.Body, size, Palette.Mist);

    public static Lettering Count(float size) => new(LabelStyle.Count, size, Palette.Ivory);

    public Lettering In(Colour colour) => this with { Colour = colour };
}
