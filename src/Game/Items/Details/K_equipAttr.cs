using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>One line in the details of a piece of gear.</summary>
public sealed class K_equipAttr : Widget
{
    private const int Decimals = 2;

    private Label heading = null!;
    private AttributeLine attribute = null!;

    /// <summary>An attribute, with what strengthening adds behind it.</summary>
    public static Line Attribute(AttributeType type, float value, float strengthening)
    {
        var added = strengthening > 0 ? $" [{Palette.Good.Hex}]{Short(GameUtil.GetIntensifyValue(type, strengthening))}[-]" : "";
        return new(GameUtil.GetAttributeText(type), Short(GameUtil.GetAttributeValue(type, value, Decimals)) + added);
    }

    /// <param name="pieces">0 for a further bonus of the line above.</param>
    public static Line SuitBonus(int pieces, AddBattleProp bonus) => new(
        pieces > 0 ? GameUtil.GetSuitCountName(pieces) : "",
        $"{GameUtil.GetAttributeText(bonus.Attr)} +{Short(GameUtil.GetAttributeValue(bonus.Attr, bonus.Value, Decimals))}");

    public void Show(Line line)
    {
        (heading.Object.Active, attribute.Object.Active) = (line.IsHeading, !line.IsHeading);
        (heading.Text, attribute.Text, attribute.Value) = (line.Caption, line.Caption, line.Value);
    }

    private static string Short(string number) => number.Replace(".00", "");

    public readonly record struct Line(string Caption, string Value = "", bool IsHeading = false);
}
