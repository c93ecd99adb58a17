using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>What guilds are made of: their levels, badges, ways to sign in, gifts and technologies.</summary>
public sealed class GuildRows(TableSource tables)
{
    /// <summary>How many members a lord can make his deputies.</summary>
    public const int MostViceLords = 2;

    /// <summary>The package that taking the members' gifts brings nearer.</summary>
    public const int GreatGift = 18615;

    private readonly OrderedDictionary<int, List<TechnologyLevelEntity>> technologyLevels =
        tables.Load<GameConfigTechnologyLevel>().Root.Grouped(row => row.TechId);

    private readonly OrderedDictionary<SocietyLogoType, List<SocietyLogoEntity>> logos =
        tables.Load<GameConfigSocietyLogo>().Root.Grouped(row => row.Type);

    private readonly OrderedDictionary<(int Type, int Quality), SocietyItemEntity> lots =
        tables.Load<GameConfigSocietyItem>().Root.LastWins(row => (row.Type, row.Quality));

    /// <summary>From level 1 on.</summary>
    public IReadOnlyList<SocietyLevelEntity> Levels { get; } = tables.Load<GameConfigSocietyLevel>().Root;

    public OrderedDictionary<int, TechnologyEntity> Technologies { get; } =
        tables.Load<GameConfigTechnology>().Root.LastWins(row => row.TechId);

    public IReadOnlyList<TechnologySpeedUpEntity> SpeedUps { get; } = tables.Load<GameConfigTechnologySpeedUp>().Root;

    /// <summary>In the order of <see cref="SocietySignInStatus"/>, without the first.</summary>
    public IReadOnlyList<SocietySignInEntity> SignIns { get; } = tables.Load<GameConfigSocietySignIn>().Root;

    public OrderedDictionary<int, SocietyGiftEntity> Gifts { get; } = tables.Load<GameConfigSocietyGift>().Root.LastWins(row => row.GiftId);

    /// <summary>
    /// What the warehouse asks for a thing, and how many of it lie in one lot; the keys of the guild's chests have a row of their own.
    /// </summary>
    public SocietyItemEntity? Lot(ItemEntity? item) => item == null ? null
        : lots.GetValueOrDefault((item.Id, 0)) ?? lots.GetValueOrDefault((item.Type, item.Quality));

    public IReadOnlyList<SocietyLogoEntity> Logos(SocietyLogoType type) => logos.GetValueOrDefault(type) ?? [];

    public SocietyLevelEntity? Level(int level) => Levels.At(level - 1);

    /// <summary>The level that so much experience has reached.</summary>
    public int LevelOf(long exp) => Levels.TakeWhile(row => row.Exp <= exp).LastOrDefault()?.Level ?? 0;

    public IReadOnlyList<TechnologyLevelEntity> LevelsOf(int technology) => technologyLevels.GetValueOrDefault(technology) ?? [];

    /// <summary>Null for level 0 and past the last one.</summary>
    public TechnologyLevelEntity? TechnologyLevel(int technology, int level) => LevelsOf(technology).At(level - 1);
}
