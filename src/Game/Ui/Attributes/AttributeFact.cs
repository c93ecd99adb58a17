using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>What one attribute row says.</summary>
public readonly record struct AttributeFact(string Picture, string Name, string Value, string Next = "", Colour? Colour = null)
{
    /// <summary>The percentage form of an attribute shares the picture of its flat form.</summary>
    /// <param name="point">The most decimals; without it as many as the player would miss.</param>
    public static AttributeFact Of(AttributeType type, float value, int? point = null) => new(
        GameUtil.GetAttributeImgName((int)type > GameUtil.PercentForm ? type - GameUtil.PercentForm : type),
        GameUtil.GetAttributeText(type),
        Written(type, value, point));

    /// <summary>
    /// A whole map, but for its entry 0, which is no attribute. "HP 12" and "HP 3%" may stand below each other, so the second says what it
    /// is.
    /// </summary>
    public static IEnumerable<AttributeFact> Of(IEnumerable<KeyValuePair<AttributeType, float>> values, int? point = null) =>
        from entry in values
        where entry.Key != 0
        let fact = Of(entry.Key, entry.Value, point)
        select (int)entry.Key > GameUtil.PercentForm ? fact with { Name = LanguageTool.GetText("attribute_share", fact.Name) } : fact;

    /// <summary>"+12", or a loss in red.</summary>
    public static AttributeFact Gain(AttributeType type, float gain, int? point = null)
    {
        var fact = Of(type, gain, point);
        return gain >= 0 ? fact with { Value = "+" + fact.Value, Colour = Palette.Good } : fact with { Colour = Palette.Bad };
    }

    /// <summary>What stays as it is has no arrow.</summary>
    public static AttributeFact Change(AttributeType type, float before, float after, int? point = null)
    {
        var (fact, next) = (Of(type, before, point), Written(type, after, point));
        return next == fact.Value ? fact : fact with { Next = next };
    }

    private static string Written(AttributeType type, float value, int? point)
    {
        if (point is not { } decimals)
            return GameUtil.GetAttributeAmount(type, value);
        var text = GameUtil.WithoutZeros(GameUtil.GetAttributeValue(type, value, decimals));
        return long.TryParse(text, out var whole) ? $"{whole:N0}" : text;
    }
}
