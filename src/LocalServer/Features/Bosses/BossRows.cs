/*
 * Loads three boss tables into ordered maps as it is built, so that lookups such as WildBoss.Row
 * by configId use these; a world boss needs id and level together.
 */
namespace Sixways.LocalServer;

/// <summary>The rows of the bosses for everybody.</summary>
public sealed class BossRows(TableSource tables)
{
    public OrderedDictionary<(int Id, int Level), WorldBossEntity> World { get; } =
        tables.Load<GameConfigWorldBoss>().Root.LastWins(row => (row.Id, row.Level));

    public OrderedDictionary<int, WorldBossWaveEntity> Battles { get; } =
        tables.Load<GameConfigWorldBossWave>().Root.LastWins(row => row.Id);

    public OrderedDictionary<int, WildBossEntity> Wild { get; } = tables.Load<GameConfigWildBoss>().Root.LastWins(row => row.Id);
}
