using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>What one attribute row says.</summary>
public readonly record struct AttributeFact(string Picture, string Name, string Value, string Next = "", Colour? Colour = null)
{
    /// <summary>The percentage form of an attribute shares the picture of its flat form.</summary>
    /// <param name="point">The number of decimals.</param>
    public static AttributeFact Of(AttributeType type, float value, int point = 0) => new(
        GameUtil.GetAttributeImgName((int)type > GameUtil.PercentForm ? type - GameUtil.PercentForm : type),
        GameUtil.GetAttributeText(type),
        Written(type, value, point));

    /// <summary>
    /// A whole map, but for its entry 0, which is no attribute. "HP 12" and "HP 3%" may stand below each other, so the second says what it
    /// is.
    /// </summary>
    public static IEnumerable<AttributeFact> Of(IEnumerable<KeyValuePair<AttributeType, float>> values, int point = 0) =>
        from entry in values
        where entry.Key != 0
        let fact = Of(entry.Key, entry.Value, point)
        select (int)entry.Key > GameUtil.PercentForm ? fact with { Name = LanguageTool.GetText("attribute_share", fact.Name) } : fact;

    /// <summary>"+12", or a loss in red.</summary>
    public static AttributeFact Gain(AttributeType type, float gain, int point = 0)
    {
        var fact = Of(type, gain, point);
        return gain >= 0 ? fact with { Value = "+" + fact.Value, Colour = Palette.Good } : fact with { Colour = Palette.Bad };
    }

    /// <summary>What stays as it is has no arrow.</summary>
    public static AttributeFact Change(AttributeType type, float before, float after, int point = 0)
    {
        var (fact, next) = (Of(type, before, point), Written(type, after, point));
        return next == fact.Value ? fact : fact with { Next = next };
    }

    /// <summary>Whole amounts have no decimals and are grouped in thousands.</summary>
    private static string Written(AttributeType type, float value, int point)
    {
        var text = GameUtil.GetAttributeValue(type, value, point);
        if (point > 0)
            text = text.Replace("." + new string('0', point), "");
        return long.TryParse(text, out var whole) ? $"{whole:N0}" : text;
    }
}
