using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>One piece's attributes and where they come from. Every step is in single precision, and their order counts.</summary>
public sealed class GearAttributes
{
    private const float Percent = 0.01f;

    private readonly AddBattleProp? mastery;

    /// <param name="mastery">The wearer's; it raises base and strengthening, but not stars and blessings.</param>
    public GearAttributes(EquipEntity piece, int level, EquipStarEntity? star, EquipDevourEntity? stage, AddBattleProp? mastery)
    {
        this.mastery = mastery;
        foreach (var entry in piece.BaseBattleProp)
            Gain(Base, entry.Attr, Mastered(entry.Attr, entry.Value));
        foreach (var entry in piece.AddBattleProp)
            Gain(Strengthening, entry.Attr, Mastered(entry.Attr, entry.Value * (level - 1) * (star?.BattlePropRatio ?? 1)));
        foreach (var entry in star?.ExtraBattleProp ?? [])
            Gain(Stars, entry.Attr, entry.Value);
        foreach (var entry in stage?.BlessingAddBattleProp ?? [])
            Gain(Base, entry.Attr, BonusOn(Total.GetValueOrDefault(entry.Attr), entry));
    }

    public Dictionary<AttributeType, float> Total { get; } = [];

    /// <summary>Includes the blessing.</summary>
    public Dictionary<AttributeType, float> Base { get; } = [];

    public Dictionary<AttributeType, float> Strengthening { get; } = [];

    public Dictionary<AttributeType, float> Stars { get; } = [];

    /// <summary>The share of base and strengthening that the wearer's mastery adds.</summary>
    public Dictionary<AttributeType, float> Mastery { get; } = [];

    public bool IsMastered => mastery != null;

    /// <summary>Each attribute's share is cut to a whole number by itself.</summary>
    public int Power(IEnumerable<AddBattleProp> weights) =>
        weights.Sum(weight => (int)(Math.Max(0, Total.GetValueOrDefault(weight.Attr)) * weight.Value));

    /// <summary>What a bonus adds to an amount: a percentage of it, or its own whole part.</summary>
    public static float BonusOn(float amount, AddBattleProp bonus) =>
        (int)bonus.Attr >= AttributeSet.PercentOffset ? amount * bonus.Value * Percent : (int)bonus.Value;

    private float Mastered(AttributeType attribute, float amount)
    {
        if (mastery == null)
            return amount;
        var mastered = amount + BonusOn(amount, mastery);
        Mastery[attribute] = mastered - amount + Mastery.GetValueOrDefault(attribute);
        return mastered;
    }

    private void Gain(Dictionary<AttributeType, float> source, AttributeType attribute, float amount)
    {
        Total[attribute] = Total.GetValueOrDefault(attribute) + amount;
        source[attribute] = source.GetValueOrDefault(attribute) + amount;
    }
}
