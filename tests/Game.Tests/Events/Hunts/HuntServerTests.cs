/*
 * Lets a bot talk to a test server in plain commands and checks the replies, where an "sc" of 0
 * means accepted and anything else refused. Console commands move the day, hand out keys and count
 * deeds, so a hunt can be entered, played and outlived within one test. Record loads a hunt afresh
 * and returns the state the server pushes, which is how points and task counts are read. One test
 * runs for both hunts, the other follows the first hunt past its end and into its next run.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Events.Hunts;

/// <summary>Both treasure hunts on the server, by the same rules: what keys bring, what counts, and what is left at the end.</summary>
public sealed class HuntServerTests : IDisposable
{
    private const int Key = 14219, TavernQuests = 29;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public HuntServerTests()
    {
        bot = server.NewPlayer();
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Wayfarer" });
        bot.Console("level 50");
    }

    /// <summary>The day on which each hunt runs, its first command and its first push; the others follow them.</summary>
    public static TheoryData<int, int, int> Both => new()
    {
        { 16, NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO, NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO },
        { 30, NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2, NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2 },
    };

    public void Dispose() => server.Dispose();

    [Theory]
    [MemberData(nameof(Both))]
    public void KeysBringFindsPointsAndRewards(int day, int load, int told)
    {
        // The commands of a hunt are numbered in a row, so its first one yields the other three.
        var (draw, take, exchange) = (load + 1, load + 2, load + 3);
        // Before its day the hunt refuses even to load.
        Assert.NotEqual(0, bot.Send(load).GetInt("sc"));
        bot.Console($"day {day}");
        // Tops up to exactly 31, whatever number of keys the bot already holds.
        bot.Console($"give {Key} {31 - bot.Count(Key)}");

        // Runs with 31, 21, 11 and 1 keys: three draws of ten, then one single. Each must use up
        // as many keys as it brings finds.
        for (var keys = 31L; keys > 0; keys -= keys > 1 ? 10 : 1)
        {
            Assert.Equal(keys, bot.Count(Key));
            var count = keys > 1 ? 10 : 1;
            Assert.Equal(count, bot.Do(draw, new() { ["count"] = count }).Notified(told + 49).Single().GetLength());
        }
        Assert.NotEqual(0, bot.Send(draw, new() { ["count"] = 1 }).GetInt("sc"));

        // A reward can be taken once; the second try is refused, and so is task 5, which 31 draws
        // have not earned.
        Assert.Equal(0, bot.Send(take, new() { ["taskId"] = 1 }).GetInt("sc"));
        Assert.NotEqual(0, bot.Send(take, new() { ["taskId"] = 1 }).GetInt("sc"));
        Assert.NotEqual(0, bot.Send(take, new() { ["taskId"] = 5 }).GetInt("sc"));
        Assert.Equal(0, bot.Send(exchange, new() { ["id"] = 5 }).GetInt("sc"));
        // Of 310 points 280 are left, which is too few for the best good of either hunt.
        Assert.NotEqual(0, bot.Send(exchange, new() { ["id"] = 1 }).GetInt("sc"));
        Assert.Equal(280, Record(load, told).GetInt("score"));
    }

    [Fact]
    public void EverydayDeedsCountWhileTheHuntRunsAndItsPointsEndWithIt()
    {
        var (load, told) = (NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO, NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO);
        // Twenty quests before the hunt opens must leave no trace in it; only the fifteen done on
        // day 16 count.
        bot.Console($"count {TavernQuests} 20");
        bot.Console("day 16");
        Assert.Null(Record(load, told)["taskInfo"].Find("taskType", TavernQuests));
        bot.Console($"count {TavernQuests} 15");
        Assert.Equal(15, Record(load, told)["taskInfo"].Find("taskType", TavernQuests).GetInt("count"));
        bot.Console($"give {Key} 10");
        bot.Do(NetProtocol.ON_HUNT_TREASURE_CALL, new() { ["count"] = 10 });

        // Copied now, because the hunt no longer loads after its end and the counts are needed to
        // work out what was earned.
        var deeds = Record(load, told)["taskInfo"].DeepCopy();
        bot.Do(NetProtocol.ON_GET_ALL_MAIL, new() { ["lastTime"] = 0 });
        bot.Console("day 21");

        Assert.NotEqual(0, bot.Send(load).GetInt("sc"));
        // Ten draws and fifteen quests had earned three rewards that nobody took.
        var earned = PackagedTables.Shipped.Load<GameConfigTreasurehuntTask>().Root
            .Where(task => deeds.Find("taskType", task.TaskType).GetLong("count") >= task.Target).ToList();
        // The newest letter is read straight from the player's data on the server, and copied for
        // use after Read has returned.
        var left = server.Running.Read(player => player[new("letters", "[]")].Last()["rewardInfo"].DeepCopy(), bot.PlayerId);
        Assert.Equal(3, earned.Count);
        // At least, not exactly: rewards may share a type, and the letter may hold them as one
        // sum.
        Assert.All(earned.SelectMany(task => task.RewardInfo),
            gift => Assert.True(left.Find("type", gift.Type).GetLong("num") >= gift.Num));
        // By day 43 the hunt loads again, and the 100 points of the ten draws are gone.
        bot.Console("day 43");
        Assert.Equal(0, Record(load, told).GetInt("score"));
    }

    /// <summary>
    /// Single also makes sure that a load brings exactly one such push.
    /// </summary>
    private JsonValue Record(int load, int told) => bot.Do(load).Notified(told).Single();
}
