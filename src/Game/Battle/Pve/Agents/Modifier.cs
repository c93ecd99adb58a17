namespace Sixways.Game.Battle;

/// <summary>
/// What buffs have added to one attribute. The sums have no limits, so that taking back what was added always restores what was
/// before; limits apply when they are read.
/// </summary>
internal struct Modifier
{
    public double Value, Ratio;

    public readonly float Factor => (float)Math.Max(0, 1 + Ratio);

    public readonly float Of(float basis) => (float)Math.Max(0, basis + Value) * Factor;
}
