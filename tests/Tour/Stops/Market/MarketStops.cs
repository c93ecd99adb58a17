/*
 * Goes through the places where the player spends: the stores, the diamond shop, the gift packs
 * and a whole payment. Each stop enters a fresh game and takes pictures along the way. Server
 * replies are awaited where a window fills only after an answer. In Packs and Payment, CloseDownTo
 * takes away the popups of one purchase before the next begins.
 */
namespace Sixways.Tour;

internal static class MarketStops
{
    private const string Market = "StorePanel";

    [Stop]
    private static void Stores(TestGame game)
    {
        game.Enter(advanced: true, "give 10006 4000", "give 10009 4000", "cart 3000");
        // The request to join a guild goes out before the market opens, so the stores are pictured
        // for an account that has asked for membership.
        game.Ask(NetProtocol.ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.BlackMark);
        game.Picture("market-cart");
        // The numbers are parts of the tab paths. 3 is left out, so seven pictures are taken,
        // market-0 to market-7 without market-3.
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

    [Stop]
    private static void Packs(TestGame game)
    {
        game.Enter(advanced: true, "level 50");
        game.Picture("town-offers");
        PrivilegeGiftCtrl.Create();
        game.AwaitReplies();
        game.Picture("packs-week");
        // Pairs the row to buy from with the word for its picture: row 0 gives "pack-for-diamonds"
        // and row 3 "pack-for-money".
        foreach (var (pack, name) in (ReadOnlySpan<(int, string)>)[(0, "diamonds"), (3, "money")])
        {
            game.Player.Click($"PrivilegeGiftPanel/normalList/{pack}/buyBtn");
            game.Picture($"pack-for-{name}");
            // Closes the purchase dialog but keeps the packs open, so the next row's button can be
            // clicked.
            game.CloseDownTo<PrivilegeGiftCtrl>();
        }
        game.Player.Click("PrivilegeGiftPanel/tabs/1");
        game.Picture("packs-level");
        // The packs must be gone before the payment window is created, or they would stand behind
        // it in the picture.
        game.CloseDownTo<MainCtrl>();
        PayEventPanelController.Create();
        game.Picture("first-payment");
        game.CloseDownTo<MainCtrl>();
        VIPAddCtrl.CreateAddScore(15, isHideLevelTip: false);
        game.Picture("vip-points");
    }

    /// <summary>The whole chain: the order, the till, and what arrives.</summary>
    [Stop]
    private static void Payment(TestGame game)
    {
        game.Enter(advanced: true);
        Order();
        game.Picture("payment-till");
        game.Press("ConfirmDlgTwo/confirmBtn");
        game.Picture("payment-delivered");
        game.CloseDownTo<MainCtrl>();
        // The same order again in the same game. What the first one took from the till is still
        // gone, and that makes this one too dear.
        Order();
        game.Picture("payment-too-dear");

        // Orders always start from the shop itself, so the second works after everything was
        // closed down to the town. Replies and settling come before the press, because the diamond
        // list must be there to be pressed.
        void Order()
        {
            GotoFucManager.Instance.GotoMainShop(ShopCtrl.Diamond);
            game.AwaitReplies();
            game.Settle();
            game.Press("ShopPanel/diamondList/2/buyBtn");
        }
    }
}
