/*
 * Sends one command at a time from a bot to a test server and judges the answer by its status in
 * "sc", by what it changed in the bag, or by the profile read back. Console lines and direct
 * profile changes prepare the ground. Every test has a server and a new player of its own, so
 * purchases and claims in one cannot use up what another needs.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Player;

/// <summary>The server's side of the player's own commands.</summary>
public sealed class PlayerCommandTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly Bot bot;

    public PlayerCommandTests() => bot = server.NewPlayer();

    public void Dispose()
    {
        bot.Dispose();
        server.Dispose();
    }

    [Fact]
    public void StaminaGrowsDearerAndRunsOutUntilTheNextDay()
    {
        // Item 10000 is the diamonds, and 5000 of them keep the purse from being what stops a
        // purchase.
        bot.Console("give 10000 5000");
        server.Running.Change(player => player[Profile.VipScore] = 1_000_000);
        var allowed = server.Running.Read(
            player => player.Tables.Lookup<PlayerLevels>().Privilege(player.VipLevel, StaminaPurchase.Privilege));

        // The price climbs inside a single order: three cost 200, where three at the opening price
        // of 50 would be 150. Each brings 120 stamina.
        var three = Buy(3);
        Assert.Equal((-200, 360), (three.BagChange(KnapsackType.Diamond), three.BagChange(KnapsackType.Power)));
        // Three are used up, so allowed - 3 are left and this asks for one too many.
        Assert.Equal(Refused.NoneLeftToday, Buy(allowed - 2).GetInt("sc"));
        Assert.Equal(Refused.BadArguments, Buy(-1).GetInt("sc"));
        // 86400 seconds are one day, after which both the count and the price start over.
        bot.Console("wait 86400");

        Assert.Equal(-50, Buy(1).BagChange(KnapsackType.Diamond));

        JsonValue Buy(int count) => bot.Send(NetProtocol.ON_KNAPSACK_BUY_PP, new() { ["buyCount"] = count });
    }

    [Fact]
    public void AGiftCodePaysOnce()
    {
        bot.Console("code Spring 10001 500");

        // The code was made as "Spring", so an unknown word is refused while any casing of the
        // right one matches, also when it is refused as already claimed.
        Assert.NotEqual(0, Redeem("autumn").GetInt("sc"));
        Assert.Equal(500, Redeem("spring").BagChange(KnapsackType.Coin));
        Assert.Equal(Refused.AlreadyClaimed, Redeem("SPRING").GetInt("sc"));

        JsonValue Redeem(string code) => bot.Send(NetProtocol.GET_GIFT, new() { ["code"] = code });
    }

    [Fact]
    public void EveryGiftCodeIsToldSomewhereAndPays()
    {
        var told = string.Join('\n', Sheet.Lines("letters").Concat(Sheet.Lines("announcements")).Select(line => line["text"]));
        foreach (var line in Sheet.Lines("gift_codes"))
        {
            // The search minds case, so a letter or announcement has to spell the code as the
            // sheet does.
            Assert.Contains(line["code"], told);
            var gift = line.Items("gives")[0];
            Assert.Equal(gift.Num, bot.Do(NetProtocol.GET_GIFT, new() { ["code"] = line["code"] }).BagChange(gift.Type));
        }
    }

    [Fact]
    public void ABindingPaysOnceAndOnlyWhenItWasMade()
    {
        Assert.NotEqual(0, Take(2).GetInt("sc"));
        bot.Ask(NetProtocol.ON_KOLVAR_EMAIL_BINDING,
            new() { ["uid"] = bot.LoginId, ["account"] = "ann@example.org", ["password"] = "secret1" });

        Assert.Equal(100, Take(2).BagChange(KnapsackType.Diamond));
        Assert.Equal(Refused.BindRewardClaimed, Take(2).GetInt("sc"));
        // The e-mail binding opened type 2 alone, and type 1 stays refused.
        Assert.NotEqual(0, Take(1).GetInt("sc"));

        JsonValue Take(int type) => bot.Send(NetProtocol.BING_ACCOUNT_GET_REWARD, new() { ["type"] = type });
    }

    [Fact]
    public void ASeenPointIsKeptOnce()
    {
        bot.Do(NetProtocol.REDPOIONT_RECORD, new() { ["pointType"] = 25 });
        bot.Do(NetProtocol.REDPOIONT_RECORD, new() { ["pointType"] = 25 });

        Assert.Equal("""[{"pointType":25,"status":true}]""", bot.Reload()["redPointInfo"].ToJson());
    }
}
