using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>The smithy's rows of before and after, one form for each kind of work.</summary>
public static class SmithyPropItem
{
    /// <summary>Each attribute now and one level on, with the wearer's mastery on both sides.</summary>
    public static IEnumerable<AttributeFact> OfStrengthening(EquipInfo piece, bool atMax)
    {
        var raised = piece.Progress with { Level = atMax ? piece.intensifyLv : piece.intensifyLv + 1 };
        var next = piece.AttributesAt(raised).Total;
        return piece.config.AddBattleProp.Select(gain => Row(gain.Attr, piece.GetAttrDicByType(gain.Attr), next[gain.Attr]));
    }

    /// <summary>What a level adds to each attribute under both stars, then what the stars give by themselves.</summary>
    public static IEnumerable<AttributeFact> OfStars(EquipInfo piece, EquipStarEntity current, EquipStarEntity next)
    {
        foreach (var gain in piece.config.AddBattleProp)
        {
            var row = Row(gain.Attr, gain.Value * current.BattlePropRatio, gain.Value * next.BattlePropRatio);
            yield return row with { Name = $"{row.Name} {LanguageTool.GetText("grow_up")}" };
        }
        foreach (var row in OfBonuses(current.ExtraBattleProp, next.ExtraBattleProp).Take(1))
            yield return row;
    }

    /// <summary>Two lists of bonuses side by side; what one of them lacks counts as 0.</summary>
    public static IEnumerable<AttributeFact> OfBonuses(IList<AddBattleProp> current, IList<AddBattleProp> next) =>
        current.Concat(next).Select(bonus => bonus.Attr).Distinct().Select(type => Row(type, Sum(current, type), Sum(next, type)));

    private static float Sum(IEnumerable<AddBattleProp> bonuses, AttributeType type) =>
        bonuses.Where(bonus => bonus.Attr == type).Sum(bonus => bonus.Value);

    private static AttributeFact Row(AttributeType type, float now, float next) => AttributeFact.Of(type, now) with
    {
        Value = GearTexts.Value(type, now),
        Next = next > now ? $"{GearTexts.Value(type, next)}  (+{GearTexts.Value(type, next - now)})" : "",
    };
}
