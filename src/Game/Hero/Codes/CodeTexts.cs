using static BaseEntity.Types;

namespace Sixways.Game.Hero;

internal static class CodeTexts
{
    /// <summary>The bonuses of a star, and what it adds to the value of its code.</summary>
    public static string BonusOf(IEnumerable<AddBattleProp> bonuses, int value)
    {
        var parts = bonuses.Select(bonus =>
            $"{GameUtil.GetAttributeText(bonus.Attr)} [{Palette.Good.Hex}]+{GearTexts.Value(bonus.Attr, bonus.Value, 1)}[-]");
        var worth = value > 0 ? $"\n{LanguageTool.GetText("code_val_txt")} [{Palette.Honey.Hex}]+{value:N0}[-]" : "";
        return string.Join("    ", parts) + worth;
    }
}
