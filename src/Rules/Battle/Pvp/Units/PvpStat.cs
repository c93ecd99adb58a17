namespace Sixways.Rules;

/// <summary>
/// An attribute that buffs raise and lower, by an amount or by a share. Lowering stops at a floor and raising back doesn't know of it, so
/// that an attribute may end above its beginning.
/// </summary>
public sealed class PvpStat(float baseValue, bool isPerMille = false)
{
    private float amount;
    private float share;

    /// <summary>The value without any buff.</summary>
    public float BaseValue => baseValue;

    /// <summary>The share of a per mille attribute is added to it; any other is multiplied by it.</summary>
    public float Value => isPerMille ? share + (baseValue + amount) / 1000 : (baseValue + amount) * (share + 1);

    /// <summary>The least that <see cref="Dec"/> leaves of the amount; without one, that which takes all of the base.</summary>
    public Func<PvpStat, float> Floor { get; init; } = static stat => -stat.BaseValue;

    public void Inc(float by) => amount += by;

    public void Dec(float by) => amount = MathF.Max(Floor(this), amount - by);

    public void IncRatio(float by) => share += by;

    public void DecRatio(float by) => share = MathF.Max(-1, share - by);

    /// <summary>Raises or lowers, as a buff's row says it. Another <paramref name="type"/> changes nothing.</summary>
    public void Change(HurtValueType type, float by, bool isRaised)
    {
        switch (type, isRaised)
        {
            case (HurtValueType.REAL, true): Inc(by); break;
            case (HurtValueType.REAL, false): Dec(by); break;
            case (HurtValueType.PERCENT, true): IncRatio(by); break;
            case (HurtValueType.PERCENT, false): DecRatio(by); break;
        }
    }
}
