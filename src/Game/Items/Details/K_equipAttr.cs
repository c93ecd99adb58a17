/*
 * Draws one Line, either as a heading or as a caption with its value, and switches between the two
 * labels by IsHeading. Callers build the lines beforehand, with Attribute for those that show a
 * strengthening gain, so the row itself reckons nothing.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>One line in the details of a piece of gear or an artifact.</summary>
public sealed class K_equipAttr : Widget
{
    private Label heading = null!;
    private AttributeLine attribute = null!;

    /// <summary>An attribute, with what strengthening adds behind it.</summary>
    public static Line Attribute(AttributeType type, float value, float strengthening)
    {
        // The value passed in must exclude the gain: 100 with a strengthening of 20 shows 100 and,
        // in colour, the 20. At 0 nothing is added.
        var gain = LanguageTool.GetText("intensify_value", GearTexts.Value(type, strengthening));
        var added = strengthening > 0 ? $" [{Palette.Good.Hex}]{gain}[-]" : "";
        return new(GameUtil.GetAttributeText(type), GearTexts.Value(type, value) + added);
    }

    public void Show(Line line)
    {
        (heading.Object.Active, attribute.Object.Active) = (line.IsHeading, !line.IsHeading);
        (heading.Text, attribute.Text, attribute.Value) = (line.Caption, line.Caption, line.Value);
        (attribute.Picture, attribute.ValueColour) = (line.Picture, line.Colour ?? Palette.Ivory);
    }

    public readonly record struct Line(
        string Caption, string Value = "", bool IsHeading = false, string Picture = "", Colour? Colour = null);
}
