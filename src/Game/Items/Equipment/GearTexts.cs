using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>What several screens write about a piece of gear.</summary>
public static class GearTexts
{
    private const int Decimals = 2;

    /// <summary>With thousands set apart, and without decimals that are zero or tell nothing.</summary>
    public static string Value(AttributeType type, float value, int decimals = Decimals)
    {
        var text = GameUtil.GetAttributeValue(type, value, decimals).Replace(".00", "");
        return decimal.TryParse(text, out var number) ? $"{number:#,0.##}" : text;
    }

    /// <summary>Empty for a piece that cannot devour.</summary>
    public static string DevourLevel(EquipInfo piece) =>
        piece.GetQuality() < GlobalConfig.Instance.equipDevourQuality || piece.devourConfig is not { } stage ? ""
        : EquipManager.Instance.IsLastLevel(stage) ? LanguageTool.GetText("full_level_text")
        : LanguageTool.GetText($"devour_level_format_{stage.PotentialLevel}", stage.BlessingLevel);

    public static string Blessing(EquipDevourEntity stage) => LanguageTool.GetText(stage.BlessingName, stage.BlessingLevel);

    /// <summary>What a potential adds to the one below it; its row holds the sum of both.</summary>
    public static string Potential(EquipDevourEntity potential, string suffix = "")
    {
        var below = EquipManager.Instance.GetCurPotentialMaxEntity(potential.Id, potential.PotentialLevel - 1);
        var added = potential.PotentialAddBattleProp.Select((bonus, place) =>
        {
            var had = below?.PotentialAddBattleProp.ElementAtOrDefault(place) is { } old && old.Attr == bonus.Attr ? old.Value : 0;
            return $"{GameUtil.GetAttributeText(bonus.Attr)} +{Value(bonus.Attr, bonus.Value - had)} ";
        });
        return LanguageTool.GetText(potential.PotentialDesc, string.Concat(added) + suffix);
    }

    /// <summary>A potential's bonus, and whether the piece has it or from when.</summary>
    public static string Potential(EquipDevourEntity potential, bool isActive) => Potential(potential, isActive
        ? LanguageTool.GetText("already_active")
        : LanguageTool.GetText($"blessing_name_activated{potential.PotentialLevel}", potential.BlessingLevel));
}
