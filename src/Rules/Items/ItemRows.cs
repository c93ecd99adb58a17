using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>What fragments make, and the price of one.</summary>
public sealed record Recipe(int Result, IReadOnlyList<CostInfo> Costs);

/// <summary>The items, what packages and boxes hold, and what fragments make.</summary>
public sealed class ItemRows(TableSource tables)
{
    /// <summary>The two ways to a rune.</summary>
    public const int FromFragments = 1, FromRunes = 2;

    private readonly OrderedDictionary<int, DropEntity> drops = tables.Load<GameConfigDrop>().Root.LastWins(row => row.Id);
    private readonly OrderedDictionary<int, EquipEntity> gear = tables.Load<GameConfigEquip>().Root.LastWins(row => row.Id);
    private readonly OrderedDictionary<int, HeroEntity> heroes = tables.Load<GameConfigHero>().Root.LastWins(row => row.Id);
    private readonly OrderedDictionary<int, ArtifactEntity> artifacts = tables.Load<GameConfigArtifact>().Root.LastWins(row => row.Id);
    private readonly OrderedDictionary<int, HeraldryEntity> runes = tables.Load<GameConfigHeraldry>().Root.LastWins(row => row.HeraldryId);

    public OrderedDictionary<int, ItemEntity> Items { get; } = tables.Load<GameConfigItem>().Root.Unique(row => row.Id);

    /// <summary>The choices of each box.</summary>
    public OrderedDictionary<int, List<BoxExchangeEntity>> Boxes { get; } =
        tables.Load<GameConfigBoxExchange>().Root.Grouped(row => row.BoxId);

    /// <summary>Whether a package gives one of its entries, drawn by their chances, and not each by its own chance.</summary>
    public static bool GivesOne(ItemEntity package) => package.UseType == 2;

    public IReadOnlyList<DropInfo> ContentsOf(ItemEntity package) => drops.GetValueOrDefault(package.UseItemDrop)?.DropInfo ?? [];

    /// <summary>To be shown beside a package before it is opened.</summary>
    public IEnumerable<RewardInfo> WhatIsIn(int packageId) => Items.GetValueOrDefault(packageId) is { } package
        ? ContentsOf(package).Select(drop => new RewardInfo { Type = drop.Type, Num = drop.Min })
        : [];

    /// <summary>What a fragment or a rune goes into; null when it makes nothing.</summary>
    public Recipe? RecipeOf(int itemId) => Items.GetValueOrDefault(itemId) is not { SpecialParam: var result } item || result == itemId
        ? null
        : (BagType)item.Type switch
        {
            BagType.HeroFragment => Priced(result, heroes.GetValueOrDefault(result)?.SummonCostInfo),
            BagType.EquipFragment => Priced(result, gear.GetValueOrDefault(result)?.CostInfo),
            BagType.RuneFragment => RuneRecipe(result, FromFragments),
            BagType.Rune => RuneRecipe(result, FromRunes),
            BagType.ArtifactFragment => Priced(result, artifacts.GetValueOrDefault(result)?.CostInfo),
            _ => null,
        };

    public Recipe? RuneRecipe(int runeId, int combineType) => runes.TryGetValue(runeId, out var rune)
        ? Priced(runeId, combineType == FromFragments ? rune.CostInfo : rune.SynthesisCostInfo)
        : null;

    private static Recipe? Priced(int result, IReadOnlyList<CostInfo>? costs) => costs is { Count: > 0 } ? new(result, costs) : null;
}
