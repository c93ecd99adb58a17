/*
 * Tests buying with real money: a good is ordered, the order is confirmed with command 305, and
 * the goods arrive as a push. Sales depend on the table setting openRecharge, so each test starts
 * a server on changed tables.
 */
namespace Sixways.Game.Tests.Server;

public sealed class PaymentTests
{
    [Fact]
    public void AnOrderIsDeliveredOnceByPushToWhoPlacedItAndTheFirstCountsDouble()
    {
        using var tables = new ChangedTables().WithSetting("openRecharge", "1");
        using var server = new TestServer(options => options with { Tables = tables.Tables });
        var (bot, other) = (server.NewPlayer(), server.NewPlayer("other"));
        var pack = bot.Ask(NetProtocol.ON_GET_GOODS)["goods"].First(good => good.GetInt("type") == ProductType.DiamondPack);

        // The same pack is bought twice, and the factor is what it should pay: double the first
        // time, single the second.
        foreach (var factor in (int[])[2, 1])
        {
            var order = bot.Ask(NetProtocol.ON_GET_ORDER_NO, new() { ["loginId"] = bot.LoginId, ["goodId"] = pack["id"] });
            var confirmation = new JsonValue { ["orderNo"] = order["orderNo"] };
            Assert.Equal(Refused.BadArguments, other.Ask(305, confirmation).GetInt("sc"));
            // A repeated confirmation also answers 0, yet only one delivery may follow.
            Assert.Equal((0, 0), (bot.Ask(305, confirmation).GetInt("sc"), bot.Ask(305, confirmation).GetInt("sc")));

            // Clears older pushes, so that Assert.Single counts only what the next request brings.
            bot.Pushes.Clear();
            bot.Do(NetProtocol.ON_GET_PLAYERINFOBYGPID);
            var push = Assert.Single(bot.Pushes);
            Assert.Equal(factor * pack.GetInt("money"), push.BagChange(KnapsackType.Diamond));
            // The fpd field is 1 for the doubled purchase and 0 for the next.
            Assert.Equal(factor - 1, push.Notified(NetCall.ON_SYNC_MESSAGE).Single().Single().GetInt("fpd"));
        }
    }

    [Fact]
    public void NothingIsSoldWhileRechargeIsClosed()
    {
        using var tables = new ChangedTables().WithSetting("openRecharge", "0");
        using var server = new TestServer(options => options with { Tables = tables.Tables });
        var bot = server.NewPlayer();
        // The refusal comes at the order, before there is anything to confirm.
        var order = bot.Ask(NetProtocol.ON_GET_ORDER_NO, new() { ["loginId"] = bot.LoginId, ["goodId"] = 1 });
        Assert.Equal(Refused.NotOpen, order.GetInt("sc"));
    }
}
