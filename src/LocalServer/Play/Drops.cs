namespace Sixways.LocalServer;

/// <summary>Luck with the entries of a drop row.</summary>
public static class Drops
{
    private const int Certain = 1000;

    /// <summary>Every entry has its own chance.</summary>
    public static IEnumerable<RewardInfo> DrawEach(this Random luck, IEnumerable<DropInfo> entries) =>
        entries.Where(drop => luck.Next(Certain) < drop.Rate).Select(luck.DrawAmount);

    /// <summary>One entry, by the weight of their chances.</summary>
    public static RewardInfo DrawOne(this Random luck, IReadOnlyList<DropInfo> entries)
    {
        var lot = luck.Next(entries.Sum(drop => drop.Rate));
        return luck.DrawAmount(entries.FirstOrDefault(drop => (lot -= drop.Rate) < 0) ?? entries[0]);
    }

    private static RewardInfo DrawAmount(this Random luck, DropInfo drop) =>
        new() { Type = drop.Type, Num = luck.Next(drop.Min, Math.Max(drop.Min, drop.Max) + 1) };
}
