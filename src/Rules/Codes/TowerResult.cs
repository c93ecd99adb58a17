namespace Sixways.Rules;

/// <summary>How far somebody has climbed the magic tower. The boards send both in one number: among equals, stars decide.</summary>
public readonly record struct TowerResult(long Storey, long Stars)
{
    private const long Step = 10000;

    public long Value => Storey * Step + Stars;

    /// <summary>Races that ended before stars counted were written down with the storey alone.</summary>
    public static TowerResult Of(long value) => value < Step ? new(value, 0) : new(value / Step, value % Step);
}
