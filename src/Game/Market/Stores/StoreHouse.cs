/*
 * Answers two separate questions about the market from fixed choices: which picture and seller
 * belong to a tab, and which coins belong to a store. Of looks the first up by tab number in a
 * table built once, while CoinsOf goes by store type and reads the lists from GlobalConfig at each
 * call.
 */
namespace Sixways.Game.Market;

/// <summary>Whose shop a tab of the market is.</summary>
/// <param name="Sign">The function whose picture hangs on the tab.</param>
/// <param name="Seller">The hero behind the counter.</param>
internal sealed record StoreHouse(WndType Sign, int Seller)
{
    /// <summary>
    /// Keyed by tab, not by store type. Entries are set by index, so a second one for the same tab
    /// would replace the first without an error.
    /// </summary>
    private static readonly Dictionary<int, StoreHouse> Houses = new()
    {
        [StoreTabId.PromotionShop] = new(WndType.BlackMark, 70017),
        [StoreTabId.KarlStore] = new(WndType.HeroList, 70001),
        [StoreTabId.RuinStore] = new(WndType.Decompose, 70018),
        [StoreTabId.NobodyStreetStore] = new(WndType.HuntTreasure, 70010),
        [StoreTabId.ReincarnationStore] = new(WndType.LostCloister, 70027),
        [StoreTabId.MagicTowerShop] = new(WndType.MagicTower, 70024),
        [StoreTabId.ArenaStore] = new(WndType.ArenaStore, 70014),
        [StoreTabId.SocietyShop] = new(WndType.Guild, 70034),
        [StoreTabId.ReputationShop] = new(WndType.WorldBoss, 70033),
        [StoreTabId.PeakGameStore] = new(WndType.PeakGame, 70020),
        [StoreTabId.StarStore] = new(WndType.StarBattlefield, 70023),
    };

    /// <summary>
    /// Throws KeyNotFoundException for a tab without an entry, so a new tab needs one before it is
    /// asked for.
    /// </summary>
    public static StoreHouse Of(int tab) => Houses[tab];

    /// <summary>What the title bar shows beside a store's goods.</summary>
    public static IReadOnlyList<int> CoinsOf(StoreType store)
    {
        var settings = GlobalConfig.Instance;
        return store switch
        {
            StoreType.ReincarnationStore => settings.storeReincarnationCoin,
            >= StoreType.MagicTowerShopTab1 and <= StoreType.MagicTowerShopTab4 => settings.storeTowerCoin,
            StoreType.ArenaStore => settings.storeArenaCoin,
            >= StoreType.SocietyHeroShop and <= StoreType.SocietyTalentShop => settings.storeSocietyCoin,
            StoreType.RenownStore => settings.storePerstigeCoin,
            StoreType.PeakStore => settings.storePeakCoin,
            StoreType.StarStore => settings.storeStarCoin,
            _ => settings.storeNormalCoin,
        };
    }
}
