namespace Sixways.LocalServer;

/// <summary>The rows that many features look up by id. A feature indexes its own tables in a class like this one.</summary>
public sealed class Rows(TableSource tables)
{
    public OrderedDictionary<int, ItemEntity> Items { get; } = tables.Load<GameConfigItem>().Root.FirstWins(row => row.Id);

    public OrderedDictionary<int, HeroEntity> Heroes { get; } = tables.Load<GameConfigHero>().Root.FirstWins(row => row.Id);

    /// <summary>Each hero's star rows, from star 0.</summary>
    public OrderedDictionary<int, List<HeroStarEntity>> HeroStars { get; } =
        tables.Load<GameConfigHeroStar>().Root.OrderBy(row => row.Star).Grouped(row => row.HeroId);

    public OrderedDictionary<int, EquipEntity> Equipment { get; } = tables.Load<GameConfigEquip>().Root.FirstWins(row => row.Id);

    public OrderedDictionary<int, IconEntity> Icons { get; } = tables.Load<GameConfigIcon>().Root.FirstWins(row => row.Icon);

    public OrderedDictionary<int, IconFrameEntity> Frames { get; } = tables.Load<GameConfigIconFrame>().Root.FirstWins(row => row.Id);
}
