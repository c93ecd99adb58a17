namespace Sixways.Rules;

/// <summary>How far somebody has climbed the magic tower. The boards send both in one number: among equals, stars decide.</summary>
public readonly record struct TowerResult(long Storey, long Stars)
{
    private const long Step = 10000;

    public long Value => Storey * Step + Stars;

    public static TowerResult Of(long value) => new(value / Step, value % Step);
}
