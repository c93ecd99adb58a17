/*
 * Plays a guild's warehouse through two bots on a local test server. The constructor founds their
 * guild directly in the server's state and stocks 20 whetstones, so the figures in the tests count
 * from 20. The tests then send protocol calls through the small helpers below and move time on
 * with the console's wait. Rolling is refused until Evening has been waited out, and a lot is
 * settled by waiting longer or by everybody leaving the guild.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Guild;

/// <summary>The guild's warehouse on the server: what officers give away, and what the dice decide.</summary>
public sealed class WarehouseTests : IDisposable
{
    private const int Whetstone = 14002, GuildCoins = 10007, Evening = 19800, Hour = 3600;
    /// <summary>
    /// A roll is for 3 whetstones and costs each roller 24 coins, so the 100 given at the start
    /// drop to 76.
    /// </summary>
    private const int Lot = 3, PriceOfALot = 24;

    private readonly TestServer server = new();
    private readonly Bot officer, member;

    public WarehouseTests()
    {
        (officer, member) = (server.NewPlayer("officer"), server.NewPlayer("member"));
        foreach (var player in (Bot[])[officer, member])
        {
            player.Console("level 30");
            player.Console($"give {GuildCoins} 100");
        }
        // Runs on the officer, who becomes lord; the member has to be looked up by id in the same
        // turn.
        server.Running.Change(player =>
        {
            var guild = LocalServer.Guild.Found(
                player.Turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = player.Id, ["joinStatus"] = 2 });
            Membership.Enter(guild, player, SocietyDuty.Lord);
            Membership.Enter(guild, player.Turn.Find(member.PlayerId)!);
            guild.Record["store"] = new JsonValue { [$"{Whetstone}"] = 20 };
        }, officer.PlayerId);
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void AnOfficerGivesAwayWhatIsThereAndEverybodyCanReadIt()
    {
        Assert.NotEqual(0, Give(member, officer, 1).GetInt("sc"));
        // One more than is there. Both refusals come before the gift that succeeds, so the 12 left
        // below (20 - 8) also show that they took nothing.
        Assert.Equal(Refused.NotEnoughItems, Give(officer, member, 21).GetInt("sc"));

        Assert.Equal(0, Give(officer, member, 8).GetInt("sc"));

        Assert.Equal(12, Stock());
        Assert.Contains("Out of the Warehouse", Letters(member));
        var line = member.Do(ON_SOCIETY_LOG, new() { ["lastLoadTime"] = 0 }).Notified(NetCall.ON_SOCIETY_LOG).Single()
            .Single(line => line.GetInt("type") == (int)SocietyLogType.StoryWarehouseAllot);
        Assert.Equal(8, line["logInfo"]["rewardInfo"][0].GetInt("num"));
    }

    [Fact]
    public void TheHighestRollGetsTheLotAndTheOthersTheirCoinsBack()
    {
        Assert.Equal(Refused.NotOpen, Roll(member).GetInt("sc"));
        officer.Console($"wait {Evening}");
        // 14003 was never stocked, so it is refused for want of items although rolling is open by
        // now.
        Assert.Equal(Refused.NotEnoughItems, officer.Send(ON_SOCIETY_WARE_HOUSE_ROCK_DETAIL, new() { ["type"] = 14003 }).GetInt("sc"));
        var (first, second) = (Roll(officer), Roll(member));
        Assert.Equal((-PriceOfALot, -PriceOfALot), (first.BagChange(GuildCoins), second.BagChange(GuildCoins)));
        Assert.Equal(Refused.AlreadyClaimed, Roll(member).GetInt("sc"));
        var (one, other) = (Rolled(first).GetInt("myLotNum"), Rolled(second).GetInt("myLotNum"));
        // Only the second reply can know both numbers, as the first was sent before the member
        // rolled.
        Assert.Equal((Lot, Math.Max(one, other)), (Rolled(second).GetInt("num"), Rolled(second).GetInt("maxLotNum")));
        // The lot holds back 3 of the 20, which leaves 17 to give, so asking for 18 must fail.
        Assert.NotEqual(0, Give(officer, member, 20 - Lot + 1).GetInt("sc"));

        officer.Console($"wait {2 * Hour}");

        // Equal numbers go to the officer, who rolled first; hence >= here.
        var (winner, loser) = one >= other ? (officer, member) : (member, officer);
        Assert.Equal(20 - Lot, Stock());
        Assert.Contains("A Very Good Number", Letters(winner));
        Assert.Contains("Not This Time", Letters(loser));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(100)]
    public void LotsGoToTheirWinnersHoweverLongTheServerWasOff(int days)
    {
        officer.Console($"wait {Evening}");
        Roll(officer);
        Roll(member);

        officer.Console($"wait {days * Days.Day}");

        // No seed is set, so either may win: exactly one must have the winner's letter and exactly
        // one the loser's.
        Assert.Single((Bot[])[officer, member], player => Letters(player).Contains("A Very Good Number"));
        Assert.Single((Bot[])[officer, member], player => Letters(player).Contains("Not This Time"));
    }

    [Fact]
    public void WhenAGuildEndsBeforeTheRollsCloseEverybodyGetsTheirCoinsBack()
    {
        officer.Console($"wait {Evening}");
        foreach (var player in (Bot[])[officer, member])
            Roll(player);
        member.Do(ON_SOCIETY_WITHDRAW);
        // Nobody is left while the lot is still open, so there is no winner and both get the
        // loser's letter.
        officer.Do(ON_SOCIETY_WITHDRAW);

        Assert.All((Bot[])[officer, member], player => Assert.Contains("Not This Time", Letters(player)));
    }

    private static JsonValue Roll(Bot player) => player.Send(ON_SOCIETY_WARE_HOUSE_ROCK_DETAIL, new() { ["type"] = Whetstone });

    private static JsonValue Rolled(JsonValue reply) => reply.Notified(NetCall.ON_SOCIETY_WARE_HOUSE_DATA_ROCK_DETAIL_UPDATE).Single();

    private static JsonValue Give(Bot giver, Bot taker, int count) => giver.Send(ON_SOCIETY_STORY_ALLOT_TO_MENBER, new()
    {
        ["targetId"] = taker.PlayerId, ["rewardInfo"] = JsonValue.Array(new JsonValue { ["type"] = Whetstone, ["num"] = count }),
    });

    private static string Letters(Bot player) => player.Do(ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).ToJson();

    /// <summary>
    /// Reading the first entry is enough, because the store holds a single kind of item.
    /// </summary>
    private long Stock() =>
        officer.Do(ON_SOCIETY_STORY_LOAD_WAREHOUSE).Notified(NetCall.ON_SOCIETY_STORY_LOAD_WAREHOUSE).Single()[0].GetLong("num");
}
