using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>One of the two treasure hunts. They follow the same rules, and differ only in what stands here.</summary>
/// <param name="Function">Also the number of its event, of its draws among the tasks, and of the Drop row from which they come.</param>
/// <param name="Suffix">Behind the names of its tables.</param>
public sealed record HuntKind(WndType Function, string Suffix, Func<GameSettings, HuntPrices> Prices)
{
    /// <summary>The limit of a good that can be taken as often as one likes.</summary>
    public const int Unlimited = 99999;

    public static readonly HuntKind Treasure = new(WndType.HuntTreasure, "", settings => new(
        settings.treasurehuntCount1.FirstOrDefault(), settings.treasurehuntCount10.FirstOrDefault(), settings.treasurehuntIntegral));

    public static readonly HuntKind Souls = new(WndType.HuntTreasure2, "2", settings => new(
        settings.treasurehunt2Count1.FirstOrDefault(), settings.treasurehunt2Count10.FirstOrDefault(), settings.treasurehunt2Integral));

    public IReadOnlyList<TreasurehuntTaskEntity> Tasks(TableSource tables) =>
        tables.Load<GameConfigTreasurehuntTask>(nameof(GameConfigTreasurehuntTask) + Suffix).Root;

    public IReadOnlyList<TreasurehuntExchangeEntity> Exchanges(TableSource tables) =>
        tables.Load<GameConfigTreasurehuntExchange>(nameof(GameConfigTreasurehuntExchange) + Suffix).Root;
}

/// <param name="One">The price of one draw; null when there is none, and so no hunt.</param>
/// <param name="Points">What each draw adds to the score.</param>
public sealed record HuntPrices(RewardInfo? One, RewardInfo? Ten, int Points);
