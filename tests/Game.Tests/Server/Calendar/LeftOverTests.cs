using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server.Calendar;

/// <summary>What a player has reached and not taken.</summary>
public sealed class LeftOverTests
{
    /// <summary>
    /// A guild mate's box and a fight with the world boss are for whoever comes by in their hours, and the points of a hunt are spent in it
    /// or not at all.
    /// </summary>
    private static readonly int[] Offers =
        [NetProtocol.ON_SOCIETY_GIFE_OPEN, NetProtocol.WORLD_BOSS_AUTO_BATTLE, NetProtocol.ON_HUNT_TREASURE_SCORE_EXCHANGE];

    private const int OnlineGifts = 6;

    /// <summary>
    /// Every command that only gives, in all features: after nine days away it still does, or its gifts have come by letter.
    /// </summary>
    [Fact]
    public void WhateverWasReachedCanStillBeTakenOrHasComeByLetter()
    {
        List<string> faults = [];
        foreach (var command in HonestCommands.ByCode.Values.Where(command => !command.Repeats && !Offers.Contains(command.Code)))
        {
            using var now = new TestServer();
            var gifts = GiftsOf(Ready(now, command).Do(command.Code, command.Json));
            if (gifts.Count == 0)
                continue;
            using var later = new TestServer();
            var sleeper = Ready(later, command);
            sleeper.Dispose();
            sleeper.Console($"wait {9 * Days.Day}");
            var letters = later.Running.Read(
                player => Heaps(player[new Section("letters", "[]")].SelectMany(letter => letter["rewardInfo"])), sleeper.PlayerId);
            if (sleeper.Send(command.Code, command.Json).GetInt("sc") == StatusCode.Success)
                continue;
            // Some amounts are drawn, and each server has dice of its own.
            faults.AddRange(gifts.Where(gift => letters.GetValueOrDefault(gift.Key) * 2 < gift.Value).Select(gift =>
                $"Command {command.Code} would have given {gift.Value} of {gift.Key}. "
                    + $"The letters bring {letters.GetValueOrDefault(gift.Key)}."));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>As somebody who plays for an evening, presses nothing, and comes again some days later.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void AnEveningThatWasNotPaidOutIsPaidByLetter(int daysLater)
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        foreach (var line in (string[])["grow 30", "cloister 12", "count 9 3", "wait 6600"])
            bot.Console(line);
        bot.Dispose();
        bot.Console($"wait {daysLater * Days.Day}");

        var letters = server.Running.Read(player => player[new Section("letters", "[]")].DeepCopy(), bot.PlayerId);
        Assert.Equal(daysLater, letters.Single(letter => letter["desc"].GetText().Contains("\"Lost Cloister\"")).GetInt("times"));
        var left = Heaps(letters.Single(letter => letter["title"].GetText() == "Left on the Counter")["rewardInfo"]);
        var tables = PackagedTables.Shipped;
        var firstDay = tables.Load<GameConfigFirstDayOnlineReward>().Root.SelectMany(gift => gift.RewardInfo);
        var quest = tables.Load<GameConfigDailyTask>().Root.Single(quest => quest.TaskId == 4).RewardInfo;
        Assert.All(firstDay.Concat(quest).Heaped(), gift => Assert.True(left.GetValueOrDefault(gift.Type) >= gift.Num, $"{gift}"));
    }

    /// <summary>The button was bright a moment ago, on the page of yesterday.</summary>
    [Fact]
    public void WhoeverPressesJustAfterMidnightHearsWhereTheGiftHasGone()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("wait 3000");
        server.Running.Change(player => player.Turn.MoveClock(player.Turn.StartOfDay(player.Now) + Days.Day));
        var gift = new JsonValue { ["eventId"] = OnlineGifts, ["gear"] = 1 };
        Assert.Equal(Refused.DayHasTurned, bot.Send(NetProtocol.GET_ACT_REWARD, gift).GetInt("sc"));
        bot.Do(NetProtocol.ON_TIME_RESET);
        Assert.NotEqual(Refused.DayHasTurned, bot.Send(NetProtocol.GET_ACT_REWARD, gift).GetInt("sc"));
    }

    /// <summary>The client closes the page of a boss who is gone, and knows it by the status.</summary>
    [Fact]
    public void WhatSomebodyElseHasEndedIsNotTheNewDaysDoing()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        server.Running.Change(player => player.Turn.MoveClock(player.Turn.StartOfDay(player.Now) + Days.Day));
        Assert.Equal(Refused.WildBossGone,
            bot.Send(NetProtocol.ON_LOAD_WILD_BOSS_INFO, new() { ["bossId"] = "gone", ["lastLoadTime"] = 0 }).GetInt("sc"));
    }

    /// <summary>Empty for what has a price.</summary>
    private static Dictionary<int, long> GiftsOf(JsonValue reply)
    {
        var changes = reply.Notified(NetCall.ON_BAG_CHANGE).SelectMany(changes => changes).ToList();
        return changes.Exists(change => change.GetInt("cmd") == NetCall.ON_BAG_REDUCE)
            ? []
            : Heaps(changes.SelectMany(change => change["data"]));
    }

    private static Dictionary<int, long> Heaps(IEnumerable<JsonValue> items) =>
        items.GroupBy(item => item.GetInt("type")).ToDictionary(heap => heap.Key, heap => heap.Sum(item => item.GetLong("num")));

    private static Bot Ready(TestServer server, HonestCommand command)
    {
        var bot = HonestCommands.NewPlayer(server);
        command.LeadUp(server, bot);
        return bot;
    }
}
