namespace Sixways.Rules;

/// <summary>The levels of the player, the lord and the VIP status, and what a VIP level allows.</summary>
public sealed class PlayerLevels(TableSource tables)
{
    private readonly GameConfigVipLevel vipLevels = tables.Load<GameConfigVipLevel>();

    private readonly OrderedDictionary<(int Level, int Type), VipItemEntity> privileges =
        tables.Load<GameConfigVipItem>().Root.LastWins(row => (row.Level, row.Type));

    public OrderedDictionary<int, PlayerLevelEntity> Player { get; } = tables.Load<GameConfigPlayerLevel>().Root.LastWins(row => row.Level);

    public OrderedDictionary<int, MainHeroLevelEntity> Lord { get; } =
        tables.Load<GameConfigMainHeroLevel>().Root.LastWins(row => row.Level);

    public int LevelOf(long exp) => Reached(Player.Values, row => row.Exp <= exp)?.Level ?? 0;

    public int LordLevelOf(long exp) => Reached(Lord.Values, row => row.Exp <= exp)?.Level ?? 0;

    public VipLevelEntity? VipRow(int level) => vipLevels.Root.FirstOrDefault(row => row.Level == level);

    public int VipLevelOf(int score) => vipLevels.Root.TakeWhile(row => row.Score <= score).LastOrDefault()?.Level ?? 0;

    public int StaminaCap(int level) => Player.GetValueOrDefault(level)?.PpLimit ?? 0;

    /// <summary>The value of a VIP level's privilege, such as the purchases of a day; 0 when the level has none of this type.</summary>
    public int Privilege(int vipLevel, int type) => privileges.GetValueOrDefault((vipLevel, type))?.Value ?? 0;

    // Whoever has not even reached the first row stands on it all the same.
    private static T? Reached<T>(IEnumerable<T> rows, Func<T, bool> isReached) =>
        rows.TakeWhile(isReached).LastOrDefault(rows.FirstOrDefault());
}
