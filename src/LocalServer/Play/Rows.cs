namespace Sixways.LocalServer;

/// <summary>The rows that many features look up by id. A feature indexes its own tables in a class like this one.</summary>
public sealed class Rows(TableSource tables)
{
    public OrderedDictionary<int, FunctionEntity> Functions { get; } = tables.Load<GameConfigFunction>().Root.FirstWins(row => row.Id);

    public OrderedDictionary<int, IconEntity> Icons { get; } = tables.Load<GameConfigIcon>().Root.FirstWins(row => row.Icon);

    public OrderedDictionary<int, IconFrameEntity> Frames { get; } = tables.Load<GameConfigIconFrame>().Root.FirstWins(row => row.Id);
}
