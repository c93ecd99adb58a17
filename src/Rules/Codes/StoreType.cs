/*
 * Numbers the stores, with 0, the enum's default value, for none.
 */
namespace Sixways.Rules;

/// <summary>The store to which goods and a server state belong.</summary>
public enum StoreType
{
    None = 0,
    Shop = 1,
    KarlStore = 2,
    RuinStore = 3,
    NobodyStreetStore = 4,
    ReincarnationStore = 5,
    /// <summary>
    /// Four values, 6 to 9, face the single MagicTowerShop of StoreTabId, which widens the gap:
    /// ArenaStore is 10 here, 6 there.
    /// </summary>
    MagicTowerShopTab1 = 6,
    MagicTowerShopTab2 = 7,
    MagicTowerShopTab3 = 8,
    MagicTowerShopTab4 = 9,
    ArenaStore = 10,
    SpecialPriceGoods = 11,
    SocietyHeroShop = 12,
    SocietyRnueShop = 13,
    SocietyTalentShop = 14,
    RenownStore = 15,
    PeakStore = 16,
    StarStore = 17,
    MonthCard = 200,
}
