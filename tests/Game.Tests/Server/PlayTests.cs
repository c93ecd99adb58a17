/*
 * Tests the rules of play through a real server and one logged-in bot that the constructor makes
 * anew for each test. State is set up in two ways: console lines sent by the bot, or
 * Running.Change, which edits the player on the server and makes it push the difference. Results
 * are read from the notices in replies and pushes, or from a reload, which shows what the server
 * really keeps. Expected amounts mostly come from the shipped tables, so they follow a change of
 * those tables.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server;

public sealed class PlayTests : IDisposable
{
    private static readonly PackagedTables Tables = PackagedTables.Shipped;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public PlayTests() => bot = server.NewPlayer();

    public void Dispose() => server.Dispose();

    [Fact]
    public void ARefusalUndoesAllThatWentBeforeIt()
    {
        var before = bot.Reload();
        var refusal = Assert.Throws<Refusal>(() => server.Running.Change(player =>
        {
            player.Give(70001, 1);
            player[LocalServer.Lord.Record]["exp"] = 999;
            player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin));
            // The line above has spent all the coins, so this one must throw. The hero, the
            // experience and the coins taken before it have to be rolled back together.
            player.Spend(KnapsackType.Coin, 1);
        }));

        Assert.Equal(Refused.NotEnoughCoins, refusal.Status);
        Assert.Equal(before, bot.Reload());
        // The bot must not hear of a change that was undone.
        Assert.Empty(bot.Pushes);
    }

    [Fact]
    public void ChangesOfTheDocumentBecomeNotifyItems()
    {
        // Any kind of gear will do; the test needs goods that are kept as single pieces.
        var sword = Tables.Lookup<GearGrowth>().Pieces.Keys.First();
        var made = Pushed(player =>
        {
            player.Give(sword, 3, shown: true);
            player.Give(KnapsackType.Coin, 5, shown: true);
            player.Give(KnapsackType.Coin, 6, shown: true);
            player.Give(70001, 1, shown: true);
        });
        // The two gifts of coins, 5 and 6, are merged into one entry of 11, in the place of the
        // first. The hero is missing here, because he has a notice of his own.
        var popup = $$"""[{"cmd":50003,"data":[{"type":{{sword}},"num":3},{"type":10001,"num":11}]}]""";
        Assert.Equal(popup, made.Notified(NetCall.ON_BAG_CHANGE).Single().ToJson());
        Assert.Equal(70001, made.Notified(NetCall.ON_HERO_ADD).Single().GetInt("heroId"));
        Assert.Equal(["battleSword"], made.Notified(NetCall.ON_PLAYER_ADD).Single().GetKeys());
        var ids = made.Notified(NetCall.ON_ADD_NEW_EQUIP).Select(piece => piece.GetString("id")).Distinct().ToList();
        Assert.Equal(3, ids.Count);

        var changed = Pushed(player =>
        {
            // Wearing gear is recorded on both sides, in the hero's slot and in the piece's
            // userId, so both are set. The third piece is then removed to cause a notice of loss.
            Roster.Owned(player, 70001)["equipInfo"]["1"] = ids[0];
            Armoury.Owned(player, ids[0])["userId"] = 70001;
            player[Armoury.Pieces].RemoveAt(2);
        });
        Assert.Equal([50401, 50402, 50301], changed["notifyList"].Select(item => item.GetInt("resCmd")));
        // Only the piece that changed is sent; the second one, left alone, must not appear.
        Assert.Equal(ids[0], changed.Notified(NetCall.ON_UPDATE_EQUIP).Single().Single().GetString("id"));
        Assert.Equal(ids[2], changed.Notified(NetCall.ON_COST_EQUIP).Single().Single().GetString());
        // Two pieces are still owned, yet the count is 0, because gear is held as pieces with ids
        // and not as an amount.
        Assert.Equal(0, bot.Count(sword));
        var bare = made.Notified(NetCall.ON_HERO_ADD).Single().GetInt("battleSword");
        Assert.True(bot.Data["heroInfo"].Find("heroId", 70001).GetInt("battleSword") > bare, "Worn gear counts.");
    }

    [Fact]
    public void AHeroWhoIsOwnedComesAsFragments()
    {
        var row = Tables.Lookup<HeroGrowth>().Heroes[Roster.FirstHero];
        var reply = bot.Console($"give {row.Id} 2");

        // Giving an owned hero twice pays fragments for both copies, at the rate of his quality.
        // No hero is added.
        Assert.Equal(2 * Tables.Settings.heroDebrisTransCount[(int)row.Quality], reply.BagChange(row.DebrisId));
        Assert.Single(reply.Notified(NetCall.ON_HERO_TRANSLATE));
        Assert.Empty(reply.Notified(NetCall.ON_HERO_ADD));
    }

    [Fact]
    public void EachLevelPaysOnce()
    {
        var levels = Tables.Lookup<PlayerLevels>().Player;
        // Skips the first row and takes the next four, since a jump from level 1 to 5 must pay the
        // rewards of levels 2, 3, 4 and 5 together.
        var reward = levels.Values.Skip(1).Take(4).SelectMany(row => row.RewardInfo).Where(item => item.Type == KnapsackType.Power);
        var reply = bot.Console("level 5");

        Assert.Equal((levels[5].Exp, reward.Sum(item => item.Num)),
            (reply.BagChange(KnapsackType.PlayerExp), reply.BagChange(KnapsackType.Power)));
        Assert.Equal(levels[5].Exp, bot.Reload().GetLong("exp"));
        // Going down and up again must not pay a second time, so what was paid is remembered apart
        // from the level.
        bot.Console("level 1");
        Assert.Equal(0, bot.Console("level 5").BagChange(KnapsackType.Power));
    }

    [Fact]
    public void StaminaComesBackOnItsBeatUpToTheCap()
    {
        // A new player's stamina is full, so his count serves as the cap.
        var (beat, cap) = (Tables.Settings.autoRecoverSpeedInfo_10010, bot.Count(KnapsackType.Power));
        long After(long seconds) => bot.Console($"wait {seconds}").Notified(NetCall.ON_TIME_SYNC)[0].GetLong("pp");

        Assert.Equal(cap, After(10 * beat));
        bot.Console("give 10010 -10");
        // One second short of a beat gives nothing, and the single second after it completes the
        // beat. Time already waited is therefore kept between requests.
        Assert.Equal(cap - 10, After(beat - 1));
        Assert.Equal(cap - 9, After(1));
        Assert.Equal(cap - 6, After(3 * beat));
        Assert.Equal(cap, After(100 * beat));
        // Stamina above the cap is neither cut down nor raised by waiting.
        bot.Console("give 10010 50");
        Assert.Equal(cap + 50, After(beat));
    }

    [Fact]
    public void DaysAreCountedAtMidnightAndTheClientsAlarmIsAlwaysSetAgain()
    {
        const long midnight = TestServer.Noon + 12 * Days.Hour;
        // One second before midnight, the client's alarm has gone off too early. The reset time
        // has not changed but must be sent again, along with the server's clock, or the client
        // would have no new alarm to wait for.
        bot.Console($"clock {midnight - 1}");
        var early = bot.Do(NetProtocol.ON_TIME_RESET);
        Assert.Equal(midnight, early.Notified(NetCall.ON_PLAYER_ADD).Single().GetLong("nextResetTime"));
        Assert.Equal(midnight - 1, early.Notified(NetCall.ON_TIME_SYNC).Last().GetLong("tc"));

        var update = bot.Console("wait 1").Notified(NetCall.ON_PLAYER_ADD).Single();
        // One more second reaches midnight: the next reset moves on by a day and this is the
        // second login day in a row.
        Assert.Equal((midnight + Days.Day, 2), (update.GetLong("nextResetTime"), update.GetInt("continueLoginCount")));
        // Two days pass without a login between them, so the row is broken and the count starts at
        // 1 again. The reset is then three days after the first midnight.
        bot.Console($"wait {2 * Days.Day}");
        server.Restart();
        var data = server.NewPlayer().Data;
        Assert.Equal((midnight + 3 * Days.Day, 1), (data.GetLong("nextResetTime"), data.GetInt("continueLoginCount")));
        Assert.Equal(midnight + 2 * Days.Day + 12 * Days.Hour, data["physicPowerTimeInfo"][0].GetLong("begin"));
    }

    [Fact]
    public void ADaysPurchasesRunOutAndComeBackWithTheNextDay()
    {
        bot.Console("give 10000 5000");
        var allowed = Tables.Lookup<PlayerLevels>().Privilege(0, CoinPurchase.Privilege);
        var purchases = Enumerable.Range(0, allowed).Select(_ => bot.Do(NetProtocol.BUY_COIN)).ToList();
        Assert.Equal(-Tables.Settings.buyGoldCost[0], purchases[0].BagChange(KnapsackType.Diamond));
        // The last purchase of the day brings as many times the coins of the first as there are
        // purchases allowed: with 3 allowed, the third brings three times as much.
        Assert.Equal(allowed * purchases[0].BagChange(KnapsackType.Coin), purchases[^1].BagChange(KnapsackType.Coin));
        Assert.Equal(Refused.NoneLeftToday, bot.Send(NetProtocol.BUY_COIN).GetInt("sc"));

        // The default of -1 keeps a missing field from passing for a counter that was set back to
        // 0.
        Assert.Equal(0, bot.Console("mock1Day").Notified(NetCall.ON_PLAYER_ADD).Single().GetInt("buyCoinCount", -1));
        Assert.Equal(1, bot.Do(NetProtocol.BUY_COIN).Notified(NetCall.ON_PLAYER_ADD).Single().GetInt("buyCoinCount"));
    }

    [Fact]
    public void PassingALevelPassesThoseBeforeItAndOpensTheNext()
    {
        var levels = bot.Console("pass 2 3").Notified(NetCall.ON_BATTLE_END_UPDATE_CHAPTER_INFO).Single();
        // The last entry is left out, because it is the level just opened: 2104 follows the one
        // named by "pass 2 3" and has no waves yet.
        Assert.All(levels.SkipLast(1), level => Assert.Contains(level["waves"], wave => wave.GetInt("star") == 3));
        Assert.Equal((2104, 0), (levels.Last().GetInt("chapterId"), levels.Last()["waves"].GetLength()));
    }

    /// <summary>
    /// The rows cover a missing amount, a word for a number, an unknown item, a number too large
    /// for 32 bits, a level and a chapter out of range, and time running backwards. Each must end
    /// in a status, not in an error of the server.
    /// </summary>
    [Theory]
    [InlineData("give 10000")]
    [InlineData("give 10000 many")]
    [InlineData("give 1 1")]
    [InlineData("give 10000 99999999999")]
    [InlineData("level 999")]
    [InlineData("pass 99 1")]
    [InlineData("wait -5")]
    public void ArgumentsThatMakeNoSenseAreRefused(string line) =>
        Assert.Equal(Refused.BadArguments, bot.Send(20000, new() { ["module"] = line }).GetInt("sc"));

    [Fact]
    public void TheFirstNameIsFreeAndNamesAreKeptAsTyped()
    {
        // Quotes, a backslash and an accented letter all have to survive the request, the storage
        // and the restart.
        const string name = "A \"B\" \\ é";
        JsonValue Rename(Bot who, string to) => who.Send(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = JsonValue.Text(to) });

        Assert.Equal(0, Rename(bot, name).BagChange(KnapsackType.Diamond));
        var other = server.NewPlayer("other");
        // The second name is refused as well, though no player in this test has taken it.
        Assert.Equal([Refused.NameTaken, Refused.NameTaken], new[] { name, "marigold" }.Select(to => Rename(other, to).GetInt("sc")));
        Assert.Equal([Refused.BadName, Refused.BadName], new[] { "[ff0000]Red", "" }.Select(to => Rename(other, to).GetInt("sc")));
        server.Restart();
        var again = server.NewPlayer();
        Assert.Equal(name, again.Data["name"].GetText());
        // The second change costs diamonds, so the player needs some first.
        again.Console("give 10000 1000");
        Assert.Equal(-Tables.Settings.changePlayerNameMoneyCost, Rename(again, "Second Name").BagChange(KnapsackType.Diamond));
    }

    /// <summary>Whoever is called so keeps it; the next may be called anything that nobody takes for it.</summary>
    [Theory]
    [InlineData("Lily", "Lila,Lilly,Lily2,Ill,ill-Will,L\u2764\uFE0F,Ann O'Neil", "LiIy,lily,LILY,\uFF2Cily,Lil\u0443")]
    [InlineData("Ian", "Lan,Jan,Ian 2", "lan,IAN")]
    [InlineData("\u0412\u0435\u0440\u0430",
        "\u0412\u0435\u0440\u0443,\u0410\u043D\u043D\u0430,\u0639\u0644\u06CC\u200C\u0631\u0636\u0627,Zo\u00EB,\u6797", "Bepa")]
    public void ANameMayBeLikeAnotherButNotPassForIt(string name, string free, string taken)
    {
        var other = server.NewPlayer("other");
        // Only the first change is free, and this player goes through the whole list of free
        // names, one after another.
        other.Console("give 10000 100000");
        Assert.Equal(0, StatusOf(bot, name));
        Assert.All(free.Split(','), to => Assert.Equal(0, StatusOf(other, to)));
        // Likeness is judged by looks: after "Ian", "lan" is refused because a small l looks like
        // a capital I, while "Lan" is free.
        Assert.All(taken.Split(','), to => Assert.Equal(Refused.NameTaken, StatusOf(other, to)));

        static int StatusOf(Bot who, string to) =>
            who.Send(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = JsonValue.Text(to) }).GetInt("sc");
    }

    [Fact]
    public void OnlyOwnedPortraitsAndFramesCanBeWorn()
    {
        // Picks the portrait that hero 70001 unlocks, so that giving the hero later makes it
        // owned.
        var icon = Tables.Lookup<Rows>().Icons.Values.First(row => row.UnlockValue == 70001).Icon;
        int Wear() => bot.Send(NetProtocol.CHANGE_USER_HEAD, new() { ["icon"] = icon, ["iconFrame"] = 80001 }).GetInt("sc");

        Assert.Equal(Refused.NotOwned, Wear());
        bot.Console("give 70001 1");
        // The portrait is owned by now but the frame is not, and the request is refused as a
        // whole.
        Assert.Equal(Refused.NotOwned, Wear());
        bot.Console("give 80001 1");
        Assert.Equal(0, Wear());
    }

    [Fact]
    public void WhatHappensWhileAPlayerIsAwayComesWithTheNextReplyOnce()
    {
        server.Restart();
        // The gift is made while the bot has no connection to the restarted server. The second
        // restart then shows that the unsent news was stored and not just held in memory.
        server.Running.Console("give 10000 7");
        server.Restart();
        bot.Dispose();

        Assert.Equal(7, bot.Do(NetProtocol.HEART).BagChange(KnapsackType.Diamond));
        // Once told, the gain must not be reported again.
        Assert.Equal(0, bot.Do(NetProtocol.HEART).BagChange(KnapsackType.Diamond));
    }

    /// <summary>What the last day has left is nobody's any more, and what others add to the new one is not lost.</summary>
    [Fact]
    public void OthersFindThePresentDayOfWhoeverIsAway()
    {
        server.Running.Change(player => player[CoinExchange.BoughtToday] = 5, bot.PlayerId);
        bot.Dispose();
        // Another player moves the clock past midnight, so the absent one has not yet been brought
        // to the new day by a login.
        server.NewPlayer("neighbour").Console($"wait {Days.Day}");
        server.Running.Change(other =>
        {
            var absent = other.Turn.Find(bot.PlayerId)!;
            // Looking the player up must already clear yesterday's 5. If that happened only at his
            // login, the 2 added below would be wiped out too.
            Assert.Equal(0, absent[CoinExchange.BoughtToday].GetInt());
            absent.Add(CoinExchange.BoughtToday, 2);
        });
        Assert.Equal(2, bot.Reload().GetInt("buyCoinCount"));
    }

    [Fact]
    public void TheCastIsTheSameAfterARestartAndGrowsInStrength()
    {
        JsonValue Everyone() => server.Running.Read(player => JsonValue.Array(player.Turn.Cast.Select(Profile.Summary)));
        var cast = Everyone();
        // A gift to a member of the cast must leave no trace, neither at once nor after a restart.
        server.Running.Change(player => player.Turn.Cast[0].Give(70001, 1));

        Assert.Equal(cast, Everyone());
        server.Restart();
        Assert.Equal(cast, Everyone());
        Assert.Equal(cast.GetLength(), cast.DistinctBy(member => member["name"]).Count());
        // The cast is ordered from weak to strong, and the last must have more than five times the
        // power of the first.
        Assert.True(cast.Last().GetInt("battleSword") > 5 * cast.First().GetInt("battleSword"));
    }

    /// <summary>
    /// Returns the next message on the bot's connection, so the change has to cause a push and no
    /// older one may still be waiting unread.
    /// </summary>
    private JsonValue Pushed(Action<LocalServer.Player> change)
    {
        server.Running.Change(change);
        return JsonValue.Parse(bot.Read());
    }
}
