using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// An attribute for every hero of a team. One from 101 on is so many per cent of the attribute whose number lacks the 100.
/// </summary>
public readonly record struct Blessing(int Attribute, double Value)
{
    private bool IsShare => Attribute > AttributeSet.PercentOffset;

    public AttributeType Raised => (AttributeType)(IsShare ? Attribute - AttributeSet.PercentOffset : Attribute);

    /// <param name="own">What the hero has of it without.</param>
    public double GainOf(double own) => IsShare ? own * Value / AttributeSet.PercentOffset : Value;

    /// <summary>The combat power that it gives to such a hero.</summary>
    public double PowerOf(double own, GameSettings settings)
    {
        var raised = Raised;
        return GainOf(own) * settings.battleSworldAttrParam.Where(weight => weight.Attr == raised).Sum(weight => weight.Value);
    }
}
