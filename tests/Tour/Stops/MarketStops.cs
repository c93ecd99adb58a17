/*
 * Takes pictures of the market's tabs and of the three pages of the diamond shop, each in its own
 * advanced game; the shop's replies are awaited before its first picture.
 */
namespace Sixways.Tour;

internal static class MarketStops
{
    private const string Market = "StorePanel";

    [Stop]
    private static void Stores(TestGame game)
    {
        // The grants and the cart are set before the market opens, so that the first picture
        // already shows the cart.
        game.Enter(advanced: true, "give 10006 4000", "give 10009 4000", "cart 3000");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.BlackMark);
        game.Picture("market-cart");
        // Tab 3 is left out; the other numbers serve as path and as picture name, so tab 4 becomes
        // "market-4".
        foreach (var tab in (int[])[0, 1, 2, 4, 5, 6, 7])
        {
            game.Player.Click($"{Market}/tabs/{tab}");
            game.Picture($"market-{tab}");
        }
    }

    [Stop]
    private static void Recharge(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoMainShop(ShopCtrl.Diamond);
        game.AwaitReplies();
        game.Picture("shop-diamonds");
        game.Player.Click("ShopPanel/tabs/cards");
        game.Picture("shop-cards");
        game.Player.Click("ShopPanel/tabs/vip");
        game.Picture("shop-vip");
    }
}
