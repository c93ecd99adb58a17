using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>A small line in a row of gear: a name, its value, and perhaps how that compares with the worn piece.</summary>
public sealed class HeroDetarEquipAttr : Block
{
    private const int FontSize = 15, Gap = 6;

    private (string Name, string Value, bool IsTooMuch, string Difference, bool IsGain) line = ("", "", false, "", false);

    /// <param name="suffix">The number of decimals.</param>
    /// <param name="difference">Stands behind the value, as a gain or a loss, unless it is too small to be written.</param>
    public void SetInfo(AttributeType type, float value, int suffix, float difference = 0)
    {
        var amount = GearTexts.Value(type, Math.Abs(difference), suffix);
        var written = amount == GearTexts.Value(type, 0, suffix) ? "" : (difference > 0 ? "+" : "-") + amount;
        Set(ref line, (GameUtil.GetAttributeText(type), GearTexts.Value(type, value, suffix), false, written, difference > 0));
    }

    /// <param name="disWeight">What the hero can still carry; a heavier piece is red.</param>
    public void SetWeight(EquipInfo piece, int disWeight) =>
        Set(ref line, (LanguageTool.GetText("equip_weight"), $"{piece.weight}", disWeight < piece.weight, "", false));

    public void Clear() => Set(ref line, ("", "", false, "", false));

    protected override void Compose()
    {
        var strong = Lettering.Strong(FontSize).FromLeft;
        var end = Left + Write("caption", line.Name, Lettering.Body(FontSize).FromLeft, Left, 0).Width + Gap;
        end += Write("value", line.Value, strong.In(line.IsTooMuch ? Palette.Bad : Palette.Ivory), end, 0).Width + Gap;
        if (line.Difference != "")
            Write("difference", line.Difference, strong.In(line.IsGain ? Palette.Good : Palette.Bad), end, 0);
    }
}
