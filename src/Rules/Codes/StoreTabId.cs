/*
 * Numbers the market's tabs apart from StoreType, so the two can't be cast: RuinStore is 2 here, 3
 * there.
 */
namespace Sixways.Rules;

/// <summary>The tabs of the market.</summary>
public static class StoreTabId
{
    public const int KarlStore = 1, RuinStore = 2, NobodyStreetStore = 3, ReincarnationStore = 4, MagicTowerShop = 5;
    public const int ArenaStore = 6, SocietyShop = 7, PromotionShop = 8, ReputationShop = 9, PeakGameStore = 10, StarStore = 11;
}
