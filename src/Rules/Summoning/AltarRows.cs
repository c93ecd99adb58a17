/*
 * Joins each altar's row to the reward rows whose type equals its id, once, at construction.
 */
namespace Sixways.Rules;

/// <summary>The summoning altars with their pools, by <see cref="CallAltarType"/>.</summary>
public sealed class AltarRows
{
    public AltarRows(TableSource tables)
    {
        var rewards = tables.Load<GameConfigDrawReward>().Root.ToLookup(row => row.Type);
        // A repeated id throws; an altar without rewards gets an empty list, as a lookup yields
        // nothing for unknown keys.
        foreach (var altar in tables.Load<GameConfigDrawInfo>().Root.Unique(row => row.Id).Values)
            Pools.Add(altar.Id, new(altar, [.. rewards[altar.Id]]));
    }

    public OrderedDictionary<int, AltarPool> Pools { get; } = [];
}
