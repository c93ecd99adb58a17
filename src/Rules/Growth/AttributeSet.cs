using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>A sum of attributes, in the order of their ids.</summary>
public sealed class AttributeSet
{
    /// <summary>The percentage form of an attribute has its id plus this.</summary>
    public const int PercentOffset = 100;

    private readonly SortedList<AttributeType, double> amounts = [];

    public IReadOnlyDictionary<AttributeType, double> Amounts => amounts;

    public double this[AttributeType attribute] => amounts.GetValueOrDefault(attribute);

    public AttributeSet Add(AttributeType attribute, double amount)
    {
        amounts[attribute] = this[attribute] + amount;
        return this;
    }

    public AttributeSet Add(IEnumerable<AddBattleProp> bonuses, double times = 1)
    {
        foreach (var bonus in bonuses)
            Add(bonus.Attr, bonus.Value * times);
        return this;
    }

    public AttributeSet Add(AttributeSet other)
    {
        foreach (var (attribute, amount) in other.amounts)
            Add(attribute, amount);
        return this;
    }

    /// <summary>The attributes as a fighter has them: each raised by its percentage form, and rounded to a whole number.</summary>
    public AttributeSet Settled()
    {
        var settled = new AttributeSet();
        foreach (var (attribute, amount) in amounts.Where(entry => (int)entry.Key < PercentOffset))
            settled.Add(attribute, Math.Round(amount * (1 + this[attribute + PercentOffset] / 100)));
        return settled;
    }

    /// <summary>The combat power of these attributes alone, cut to a whole number; a hero's base is not taken off.</summary>
    public int Power(GameSettings settings) =>
        (int)settings.battleSworldAttrParam.Aggregate(0f, (power, weight) => power + (float)this[weight.Attr] * weight.Value);
}
