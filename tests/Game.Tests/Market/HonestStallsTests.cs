/*
 * Leads a random player through twelve moments of the game and holds the server to what the client
 * shows. In each moment Live changes his level, belongings and clock, and then Shopping, Fair and
 * Packs go through the offers. For each offer they work out from the client's managers whether it
 * should be granted, and hand that expectation to promises.Try with the request itself. One
 * Random, made from the seed, serves both this class and promises, so the order of draws decides
 * the whole life. AreKept comes last, when all moments are over.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Market;

/// <summary>
/// A player who lives through weeks of markets and fairs by chance. Whatever the game offers him the server sells or gives, at the price
/// that was shown, and whatever is closed, sold out or too dear it refuses.
/// </summary>
public sealed class HonestStallsTests : IDisposable
{
    /// <summary>
    /// LongestPause is in seconds, three days of 86400, and Random.Next leaves it out, so the
    /// longest wait is 259199.
    /// </summary>
    private const int Moments = 12, LongestPause = 3 * 86400;

    private readonly TestGame game = new();
    /// <summary>
    /// Both fields are only filled in for good by WhatIsOfferedIsSold; the helpers below need
    /// promises and can't run before that.
    /// </summary>
    private Random luck = new(0);
    private Promises promises = null!;

    private static ActivityManager Manager => ActivityManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static ShopManager Shop => ShopManager.Instance;

    public static TheoryData<int> Players => Seeds.Usually(1, first: 2701);

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Players))]
    public void WhatIsOfferedIsSold(int seed)
    {
        luck = new(seed);
        promises = new(game, luck);
        game.Enter(before: "level 8");
        Shop.SendRecharge(Shop.ServerSuccess);
        game.AwaitReplies();
        for (var moment = 0; moment < Moments; moment++)
        {
            // Live comes first, and its effects have to reach the client before anything is
            // judged: the expectations below are read from the client's managers.
            Live();
            game.Settle();
            game.AwaitReplies();
            Shopping();
            Fair();
            Packs();
        }
        promises.AreKept();
    }

    private void Live()
    {
        // Next(9) gives 0 to 8, so 8 falls to the last arm. A level never passes 60: from 57 a
        // draw of 7 gives 64, which is cut to 60. Next(10006, 10010) picks one of the four items
        // 10006 to 10009.
        game.Console(luck.Next(9) switch
        {
            0 => $"level {Math.Min(60, PlayerInfo.Instance.Level + luck.Next(8))}",
            1 => $"give 10000 {luck.Next(900)}",
            2 => $"give 10001 {luck.Next(90_000)}",
            3 => $"give {luck.Next(10006, 10010)} {luck.Next(300)}",
            4 => $"cart {luck.Next(1, 7200)}",
            5 => $"give 10068 {luck.Next(20)}",
            6 => $"give 14002 {luck.Next(50)}",
            7 => $"give 10003 {luck.Next(900_000)}",
            _ => "count 9 3",
        });
        if (luck.Next(4) == 0)
            Pay();
        game.Console(luck.Next(3) == 0 ? "mock1Day" : $"wait {luck.Next(LongestPause)}");
    }

    /// <summary>
    /// Buys one of the first six diamond products, so the list must hold at least six. The purse is
    /// filled before the order, and the windows are closed afterwards so that the next step starts
    /// from the main screen.
    /// </summary>
    private void Pay()
    {
        var product = Shop.GetShopDiamondList()[luck.Next(6)];
        game.Console("purse 100");
        Shop.GoPay(product);
        game.AwaitReplies();
        game.Press("ConfirmDlgTwo/confirmBtn");
        game.AwaitReplies();
        game.CloseDownTo<MainCtrl>();
    }

    private void Shopping()
    {
        // ToList fixes the stores before the first purchase, so that replies which change the shop
        // can't disturb the loop.
        foreach (var store in Shop.GetTabIds().SelectMany(Shop.GetTabStoreList).ToList())
        {
            foreach (var offer in Shop.GetOffers(store.StoreType))
            {
                // Read before the request, because a purchase changes both the stock and the bag.
                var isOffered = GotoFucManager.Instance.IsLevelFull(WndType.BlackMark) && Shop.IsOpen(store.StoreTab)
                    && offer.Lock == null && !offer.IsSoldOut && Bag.IsCostEnough([offer.Cost]);
                // The pattern "is var paid" always matches and only names the difference. With 500
                // coins before and 380 after, paid is 120, and a shown price of 100 breaks the
                // promise.
                var before = Bag.GetItemNum(offer.Cost.Type);
                if (promises.Try(isOffered, BUY_SHOP_ITEM, ("goodId", offer.Id), ("storeType", store.StoreType), ("count", 1))
                    && before - Bag.GetItemNum(offer.Cost.Type) is var paid && paid != offer.Cost.Num)
                {
                    promises.Break($"Good {offer.Id} was shown for {offer.Cost.Num}, and cost {paid}.");
                }
            }
        }
    }

    private void Fair()
    {
        foreach (var data in Manager.GetOperationActivitiesDict().Values.Where(data => !data.Kind.IsRanking).ToList())
            TakeSteps(data.eventId, data.endTime);
        foreach (var (id, state) in Manager.GetFestivalDic().Where(state => state.Value.show > 0).ToList())
        {
            TakeSteps(id, state.EndTime);
            // A swap without a row in the exchange table is passed over. With a Count of 3, finish
            // counts 0 to 2 are still offered and 3 is not.
            foreach (var (swap, row) in state.targets.Select(swap => (swap, Manager.GetLimitExchange(swap.Gear))))
            {
                if (row != null)
                    promises.Try(state.IsOpen && swap.FinishCount < row.Count && Bag.IsCostEnough(row.CostInfo), GET_ACT_REWARD,
                        ("eventId", id), ("gear", swap.Gear));
            }
        }
        // The boxes are asked for before the ten draws below, so a box that those draws reach is
        // claimed in the next moment at the earliest.
        foreach (var box in LuckeyTurntableManager.GetBoxes())
        {
            var wheels = LuckeyTurntableManager.Instance;
            promises.Try(box.TargetScore <= wheels.DrawCount && !wheels.IsRecvBoxReward(box.Id),
                ON_GET_TURNTABLE_BOX_REWARD, ("boxId", box.Id));
        }
        promises.Try(Bag.IsCostEnough(GlobalConfig.Instance.normalTurntableTenCost), ON_TURNTABLE_START, ("count", 10), ("type", 0));
        Pray();
    }

    private void TakeSteps(int id, long end)
    {
        // A step is due only while the event runs: at the very second of its end it must already
        // be refused.
        foreach (var step in Manager.StepsOf(id))
            promises.Try(ServerClock.Now < end && step.State == ActItemState.canReceive, GET_ACT_REWARD,
                ("eventId", id), ("gear", step.Gear));
    }

    private void Pray()
    {
        var state = Manager.GetFestivalAct(OperateEvenType.PrayActivity);
        promises.Try(state.IsOpen && Bag.GetItemNum(KnapsackType.PrayCoin) > 0, ON_PRAY, ("type", 0));
        // Own boxes are measured by the player's value, area boxes by the area's score, each with
        // its own list of opened ones. Both go out in the same request, which names just the box.
        foreach (var (type, score, opened) in ((int, int, IReadOnlyList<int>)[])[
            (Prayers.OwnBoxes(state.EventId), state.CurrentValue, state.gamerProgress),
            (Prayers.AreaBoxes(state.EventId), state.areaScore, state.areaProgress)])
        {
            foreach (var box in TaskManager.Instance.GetTaskScoreBoxWithType(type))
                promises.Try(state.IsOpen && score >= box.TargetScore && !opened.Contains(box.Id), ON_GET_PRAY_REWARD, ("boxId", box.Id));
        }
    }

    private void Packs()
    {
        foreach (var pack in Manager.GetPromotionGiftData().items.Where(pack => !pack.IsForMoney).ToList())
            promises.Try(Manager.GetPromotionGiftData().IsOpen && !pack.IsSoldOut
                && Bag.GetItemNum(KnapsackType.Diamond) >= pack.PromotionMoney, PROMOTION_GIFT_BUY, ("goodType", pack.GoodType));
        // The gift is looked up only once the level is reached and its gift not yet bought, since
        // && stops at the first false.
        for (var level = 1; level <= 4; level++)
        {
            promises.Try(PlayerInfo.Instance.VipLevel >= level && !PlayerManager.Instance.IsBuyVipReward(level)
                && Bag.IsCostEnough(PlayerManager.Instance.GetVipLevelGift(level)!.CostInfo), BUY_VIP_GIFT, ("level", level));
        }
        foreach (var kind in (int[])[PlayerManager.FIRST_RECHARGE, PlayerManager.ADD_RECHARGE])
        {
            // The request counts its types from one lower than the client's kinds. No list at all
            // is taken as an empty one, and a status of 0 means that the reward can be taken.
            foreach (var step in PlayerManager.Instance.GetPayEventInfos(kind)?.ToList() ?? [])
                promises.Try(step.status == 0, ON_GET_PAY_REWARD, ("type", kind - 1), ("id", step.id));
        }
        foreach (var gift in PrivilegeGiftMgr.Instance.GetTabList().SelectMany(tab => PrivilegeGiftMgr.Instance.GetGiftInfoList(tab.tabId))
            .Where(gift => !gift.IsForMoney).ToList())
        {
            promises.Try(gift is { IsOnSale: true, Left: > 0 } && Bag.GetItemNum(KnapsackType.Diamond) >= gift.money,
                ON_BUY_PRIVILEGE_GIFT, ("giftId", gift.giftId), ("count", 1));
        }
    }
}
