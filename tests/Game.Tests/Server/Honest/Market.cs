/*
 * Lists shop, gift and card commands; where a purchase or payment must have happened already,
 * Arrange writes its result straight into the player's sections.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Market
{
    /// <summary>
    /// The pay reward finds its gift by id 2, so the record added must carry the same id. The month
    /// card ends 60 seconds from now and is thus still running, while the lifelong card has only a
    /// bought mark.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(BUY_SHOP_ITEM, "'goodId':102,'storeType':1,'count':1") { Repeats = true },
        new(REFRESH_STORE, "'storeType':10", "give 10006 900") { Repeats = true },
        new(BUY_VIP_GIFT, "'level':1") { Arrange = player => player[Profile.VipScore] = 100 },
        new(ON_GET_PAY_REWARD, "'type':0,'id':2") { Arrange = player =>
            player[new Section("luxuryGiftInfo", "[]")].Add(new JsonValue { ["id"] = 2, ["status"] = 0 }) },
        new(ON_GET_MONTH_CARD_REWARD) { Arrange = player => player[new Section("monthCardInfo", "{}")]["end"] = player.Now + 60 },
        new(ON_GET_LIFE_CARD_REWARD) { Arrange = player => player[new Section("lifeLongCardInfo", "{}")]["bought"] = true },
        new(ON_LOAD_PRIVILEGE_GIFT_INFO) { Repeats = true },
        new(ON_BUY_PRIVILEGE_GIFT, "'giftId':'weekly-1','count':1") { Repeats = true, Free = ["count"] },
        new(ON_YUGOU_PRIVILEGE_GIFT, "'giftId':'weekly-2'") { Repeats = true },
    ];
}
