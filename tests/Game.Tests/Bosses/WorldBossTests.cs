/*
 * Follows the world boss on the server through its hour in the evening and what comes of it:
 * ranking, chests, letters, red envelopes and lent heroes. A bot plays by requests, and most tests
 * first wait from three in the afternoon to a moment in or near that hour. A fight is always
 * loading the field, placing the team, starting the battle and then reporting its damage, which
 * the test chooses freely. Where a rare state is needed, the tests write it straight into the
 * running server's records. Waits add up within a test, so changing one moves all that follows.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Bosses;

/// <summary>The world boss on the server, which stands at three in the afternoon; the boss is back at eight.</summary>
public sealed class WorldBossTests : IDisposable
{
    /// <summary>
    /// Two item ids for BagChange, and the seconds from the server's first moment, three o'clock,
    /// to eight.
    /// </summary>
    private const int Diamonds = 10000, Renown = 10032, ToEight = 5 * Days.Hour;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public WorldBossTests()
    {
        bot = server.NewPlayer();
        bot.Console("level 30");
        bot.Console("give 10000 900");
        server.Arm(bot);
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void ThreeHundredFightForAnHourAndABattleInProgressAtItsEndStillCounts()
    {
        // One minute before eight the boss cannot be fought yet, but the ranking of its earlier
        // appearance can still be read.
        bot.Console($"wait {ToEight - 60}");
        Assert.Equal(Refused.BossAway, bot.Send(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = "" }).GetInt("sc"));
        var atNoon = Ranking().GetLength();
        // It is now 20:58. The battle begins within the hour and ends at 21:03, when a new one is
        // refused but this one still counts.
        bot.Console($"wait {Days.Hour - 60}");
        var (boss, before) = (Boss(), Ranking());
        Begin();
        bot.Console("wait 300");
        Assert.Equal(Refused.BossAway, bot.Send(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = "" }).GetInt("sc"));

        var end = End(damage: 700_000);

        Assert.InRange(atNoon, 100, before.GetLength() - 20);
        // At most the three hundred others and the player stand in the ranking.
        Assert.InRange(Ranking().GetLength(), 260, 301);
        var place = end.Notified(NetCall.ON_BATTLE_END_REWARD).Single().GetInt("totalFinishCount");
        Assert.Equal(bot.PlayerId, Ranking()[place - 1].GetString("gpId"));
        Assert.Equal(Ranking().Select(row => row.GetLong("injury")).OrderDescending(), Ranking().Select(row => row.GetLong("injury")));
        // The crowd strikes too and may fell the boss in between, which refills its health; then
        // the higher level shows the progress.
        Assert.True(Boss().GetLong("bossHp") < boss.GetLong("bossHp") || Boss().GetInt("level") > boss.GetInt("level"));

        bot.Dispose();
        // The place must outlive the server's process, so it is asked for again after a restart.
        server.Restart();
        Assert.Equal(place, bot.Do(WORLD_BOSS_HURT_RANK).Notified(NetCall.WORLD_BOSS_ALL_HURT).Single().GetInt("myRank"));
        Assert.Equal(2, Chests(bot.Do(WORLD_BOSS_BOX_OPEN_COUNT)));
        // Only one of the two chests is opened. The other has to arrive by letter once the time
        // for opening is over.
        Assert.InRange(bot.Do(WORLD_BOSS_BOX_OPEN).BagChange(Renown), 4, 6);
        bot.Console("wait 600");
        Assert.Equal(Refused.NotOpen, bot.Send(WORLD_BOSS_BOX_OPEN).GetInt("sc"));
        var letters = bot.Do(ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).ToString();
        Assert.Contains($"it has you as number {place}.", letters);
        Assert.Contains("You had earned this", letters);

        bot.Console($"wait {8 * Days.Hour}");
        Assert.Equal(bot.PlayerId, Ranking()[place - 1].GetString("gpId"));
    }

    [Fact]
    public void TheRankIsPaidHoweverLongTheServerWasOff()
    {
        bot.Console($"wait {ToEight + Days.Hour / 2}");
        Begin();
        End(damage: 700_000);
        // Nothing happens on the server for a hundred days, so the payment has to be made up for
        // in one leap of the clock.
        bot.Console($"wait {100 * Days.Day}");
        Assert.Contains("it has you as number", bot.Do(ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).ToString());
    }

    [Fact]
    public void ThePlayerWhoGoesToBedGetsHisChestsByLetter()
    {
        bot.Console($"wait {ToEight + Days.Hour / 2}");
        Begin();
        End(damage: 50_000);
        // The bot leaves before the boss does. The neighbour's wait carries the server past nine,
        // and the clock then moves on half a day without the owner of the chests.
        bot.Dispose();
        server.NewPlayer("neighbour").Console($"wait {Days.Hour / 2}");
        server.Running.Change(any => any.Turn.MoveClock(any.Now + Days.Day / 2));
        bot.Enter();
        Assert.Contains("You had earned this", bot.Do(ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).ToString());
    }

    [Fact]
    public void WhoeverFellsTheBossIsPaidAndLeavesAnEnvelopeForEverybody()
    {
        bot.Console($"wait {ToEight + 120}");
        var neighbour = server.NewPlayer("neighbour");
        neighbour.Console("level 30");
        // Level and envelopes are noted before the blow, since the crowd may have changed both in
        // the first two minutes.
        var (level, known) = (Boss().GetInt("level"), Envelopes().GetLength());
        Begin();

        // The damage is exactly the health that is left, so this blow fells the boss and brings
        // the next level.
        var end = End(damage: Boss().GetLong("bossHp"));

        Assert.Equal(level + 1, Boss().GetInt("level"));
        Assert.True(end.BagChange(Renown) >= 5 + 3);
        Assert.Equal(known + 1, Envelopes().GetLength());
        // The list ends with the newest envelope, which is the one just left.
        var envelope = neighbour.Do(WORLD_BOSS_RED_BAG_LOAD).Notified(NetCall.WORLD_BOSS_RED_BAG_LOAD).Single().Last();
        var open = new JsonValue { ["envelopeId"] = envelope["id"], ["type"] = 0 };
        Assert.Equal(10, neighbour.Do(WORLD_BOSS_RED_BAG_OPEN, open).BagChange(Renown));
        Assert.Equal(Refused.AlreadyClaimed, neighbour.Send(WORLD_BOSS_RED_BAG_OPEN, open).GetInt("sc"));
        // The second way of opening costs 20 diamonds and gives 12 or 13 back, so the bag loses 7
        // or 8.
        Assert.InRange(bot.Do(WORLD_BOSS_RED_BAG_OPEN, open.Add("type", 1)).BagChange(Diamonds), 12 - 20, 13 - 20);
        // After 25 minutes others have taken what the two players left: all fifteen shares are
        // gone, each with a line in the log. Five minutes later the envelope itself disappears.
        bot.Console("wait 1500");
        var look = bot.Do(WORLD_BOSS_RED_BAG_INFO, open).Notified(NetCall.WORLD_BOSS_RED_BAG_INFO).Single();
        Assert.Equal((15, 15), (look.GetInt("recvCount"), look["log"].GetLength()));
        Assert.NotEqual(0, look.GetLong("lootAllTime"));
        bot.Console("wait 300");
        Assert.DoesNotContain(Envelopes(), other => other.GetString("id") == envelope.GetString("id"));
    }

    /// <summary>The blow flies over the others' screens, which ask every few seconds for those since they asked last.</summary>
    [Fact]
    public void TheOthersSeeAPlayersBlowOnce()
    {
        bot.Console($"wait {ToEight + 120}");
        var neighbour = server.NewPlayer("neighbour");
        neighbour.Console("level 30");
        Begin();
        End(damage: 50_000);
        Assert.Equal([50_000], Seen());
        // The neighbour asks for the last five seconds, so after five more the blow lies outside
        // and must not be shown again.
        neighbour.Console("wait 5");
        Assert.Empty(Seen());

        IEnumerable<long> Seen() => neighbour.Do(WORLD_BOSS_HURT_INFO, new() { ["recentTime"] = 5 })
            .Notified(NetCall.WORLD_BOSS_HURT_INFO).Single()["injuryInfo"].Where(blow => blow.GetString("gpId") == bot.PlayerId)
            .Select(blow => blow.GetLong("injury"));
    }

    [Fact]
    public void ABossWhoCameBeforeHisRowWasChangedIsNoHealthierThanItSays()
    {
        bot.Console($"wait {ToEight + 60}");
        // The boss has to have come before its record can be overwritten. The impossible health
        // then stands for a value saved under an older row, and must be cut to what the row
        // allows.
        _ = Boss();
        server.Running.Change(me => me.Turn.Shared("worldBoss")["hp"] = long.MaxValue, bot.PlayerId);
        Assert.Equal(server.Running.Read(me => WorldBoss.Of(me.Turn).FullHp, bot.PlayerId), Boss().GetLong("bossHp"));
    }

    /// <summary>It has nowhere to rise.</summary>
    [Fact]
    public void AlsoTheLastLevelPaysWhoeverFellsIt()
    {
        var rows = PackagedTables.Shipped.Lookup<BossRows>().World;
        var last = rows.Keys.Max(key => key.Level);
        bot.Console($"wait {ToEight + 120}");
        Begin();
        server.Running.Change(me =>
        {
            // Asking for the boss first makes sure that its record exists. It then stands on the
            // highest level of the table with 1,000 health, which the blow below exceeds.
            _ = WorldBoss.Of(me.Turn);
            (me.Turn.Shared("worldBoss")["level"], me.Turn.Shared("worldBoss")["hp"]) = (last, 1000);
        });

        var end = End(damage: 100_000);

        Assert.Equal(1, end.Notified(NetCall.ON_BATTLE_END_REWARD).Single().GetInt("isFelled"));
        // The fight pays renown of its own, so the sum must be more than the reward for the kill
        // alone.
        Assert.True(end.BagChange(Renown) > rows[(Boss().GetInt("bossId"), last)].KillRewardInfo
            .Single(reward => reward.Type == Renown).Num);
    }

    [Fact]
    public void ThereAreThreeFightsADayWithRestsThatCanBeBoughtOff()
    {
        bot.Console($"wait {ToEight}");
        // The automatic battle is refused before the day's first fight, as it has no result to go
        // by.
        Assert.NotEqual(0, bot.Send(WORLD_BOSS_AUTO_BATTLE).GetInt("sc"));
        Begin();
        End(damage: 100_000);
        Assert.NotEqual(0, bot.Send(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = "" }).GetInt("sc"));
        bot.Console("wait 35");
        Assert.Equal(-3, bot.Do(WORLD_BOSS_FINISH_CD).BagChange(Diamonds));
        var mine = bot.Do(WORLD_BOSS_AUTO_BATTLE).Notified(NetCall.WORLD_BOSS_HURT_ITEM).Single();
        // The automatic battle does nine tenths of the damage fought by hand: 90,000 of 100,000.
        Assert.Equal(90_000, mine.GetLong("injury"));
        // Each fight makes one new choice of helpers free, and automatic ones do so too.
        Assert.Equal(0, AskForOtherHelpers());
        bot.Console("wait 60");
        Assert.Equal(3, bot.Do(WORLD_BOSS_AUTO_BATTLE).Notified(NetCall.WORLD_BOSS_BOSS_INFO).Single().GetInt("battleCount"));
        Assert.Equal(0, AskForOtherHelpers());
        bot.Console("wait 60");
        // The last rest is over by now, so it is the limit of three that refuses this one.
        Assert.Equal(Refused.NoneLeftToday, bot.Send(WORLD_BOSS_AUTO_BATTLE).GetInt("sc"));

        bot.Do(WORLD_BOSS_HELP_HERO, new() { ["heroId"] = Hero });
        bot.Console($"wait {Days.Day}");
        var tomorrow = bot.Reload()["worldBoss"];
        // The next day begins with no fights counted, but the hero offered for lending stays.
        Assert.Equal((0, 3, Hero), (tomorrow.GetInt("count"), tomorrow.GetInt("countLimit"), tomorrow.GetInt("heroId")));
        Assert.Equal(4, Boss().GetInt("bossId"));
    }

    [Fact]
    public void OnlyWhoOffersHelpCanBeAskedAndTheirHeroMayFightAlone()
    {
        bot.Console($"wait {ToEight + Days.Hour / 2}");
        var reply = bot.Do(WORLD_BOSS_HELP_HERO_LIST);
        var offered = Offered(reply);
        Assert.Equal(6, offered.Distinct().Count());
        Assert.True(reply.Notified(NetCall.WORLD_BOSS_HELP_HERO).Single().DistinctBy(row => row.GetInt("heroId")).Count() >= 5);
        // Somebody who exists but is not on the list just sent; the server must not accept a
        // helper it has not offered.
        var stranger = People.All.First(person => !offered.Contains(person.Id)).Id;
        Assert.Equal(Refused.BadArguments, bot.Send(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = stranger }).GetInt("sc"));

        var start = bot.Do(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = offered[0] })
            .Notified(NetCall.WORLD_BOSS_EM_BATTLE_TEAM).Single();
        Assert.Equal(offered[0], start["assistHero"].GetString("gpId"));
        Assert.NotEqual(0, start["assistHero"]["battleProp"].GetLength());
        // The borrowed hero is the whole team, as none of the player's own is placed.
        bot.Do(WORLD_BOSS_EMBATTLE, new() { ["team"] = JsonValue.Array(start["assistHero"].GetInt("heroId")), ["index"] = 0 });
        bot.Do(WORLD_BOSS_BATTLE);
        End(damage: 5, offered[0]);

        Assert.Equal(0, AskForOtherHelpers());
        // The fight paid for one new choice only; the second costs 10 diamonds.
        Assert.Equal(-10, AskForOtherHelpers());
        var lenders = bot.Do(WORLD_BOSS_GOOD_PERSON_RANK).Notified(NetCall.WORLD_BOSS_GOOD_PERSON).Single()["rankInfo"];
        Assert.Equal(lenders.Select(row => row.GetInt("assistCount")).OrderDescending(), lenders.Select(row => row.GetInt("assistCount")));
    }

    [Fact]
    public void HowOftenAHeroWasTakenAlongCountsForTheDayAlsoWhenTheOwnerIsAway()
    {
        var owner = server.NewPlayer("owner");
        bot.Console($"wait {ToEight + 60}");
        // So weak a hero is left alone by the crowd, and the bot's own fight is the only one in
        // the count.
        LendAs(owner, power: 1);
        owner.Dispose();
        for (var day = 0; day < 2; day++)
        {
            // The choice of helpers is drawn by the server, so the owner is written into it;
            // otherwise the request could be refused.
            server.Running.Change(me => me[new("worldBossHelp", "{}")]["offered"] = JsonValue.Array(owner.PlayerId), bot.PlayerId);
            Begin(owner.PlayerId);
            End(damage: 5, owner.PlayerId);
            // One on both days: if yesterday's fight were carried over, the second round would
            // find two.
            Assert.Equal(1, TakenAlong(owner));
            bot.Console($"wait {Days.Day}");
        }
        Assert.Equal(0, TakenAlong(owner));
    }

    [Fact]
    public void WhoeverLendsAnotherHeroKeepsTheCountOfTheDay()
    {
        bot.Console($"wait {ToEight + 60}");
        // The strongest possible hero is sure of the crowd's interest, so the count rises without
        // any fight of the bot.
        LendAs(bot, power: int.MaxValue);
        Assert.Equal(0, TakenAlong(bot));
        bot.Console($"wait {Days.Day + 1800}");
        var taken = TakenAlong(bot);
        // The count must not be zero here, or the comparison after the hero is offered again would
        // prove nothing.
        Assert.NotEqual(0, taken);
        bot.Do(WORLD_BOSS_HELP_HERO, new() { ["heroId"] = Hero });
        Assert.Equal(taken, TakenAlong(bot));
    }

    /// <param name="power">The crowd prefers strong heroes.</param>
    private void LendAs(Bot owner, int power)
    {
        owner.Console("level 30");
        owner.Do(CHANGE_USER_NAME, new() { ["name"] = "Owner" });
        owner.Do(WORLD_BOSS_HELP_HERO, new() { ["heroId"] = Hero });
        // The strength is written last, into the hero's record, once the hero has been offered. It
        // only steers how often the crowd takes him.
        server.Running.Change(me => Roster.Owned(me, Hero)["battleSword"] = power, owner.PlayerId);
    }

    private int TakenAlong(Bot owner) => bot.Do(WORLD_BOSS_GOOD_PERSON_RANK).Notified(NetCall.WORLD_BOSS_GOOD_PERSON).Single()["rankInfo"]
        .Find("gpId", owner.PlayerId).GetInt("assistCount");

    /// <summary>
    /// The id of the bot's first hero. LendAs looks up the same id among another owner's heroes, so
    /// both players must have him.
    /// </summary>
    private int Hero => bot.Data["heroInfo"][0].GetInt("heroId");

    /// <summary>As the screen does after each fight.</summary>
    private long AskForOtherHelpers() => bot.Do(WORLD_BOSS_UPDATE_HELP_HERO, new() { ["isFree"] = 0 }).BagChange(Diamonds);

    private static List<string> Offered(JsonValue reply) =>
        [.. reply.Notified(NetCall.WORLD_BOSS_HELP_HERO).Single().Select(row => row.GetString("gpId"))];

    private static int Chests(JsonValue reply) => reply.Notified(NetCall.WORLD_BOSS_BOX_OPEN_COUNT).Single().GetInt("availableCount");

    [Fact]
    public void WhoeverComesLateFindsWhatTheCrowdHasLeftLast()
    {
        server.Running.Change(any =>
        {
            // Leaves 27 envelopes, from 28 minutes ago to 2, each named after its age. Only the
            // three youngest are listed, the oldest of them first.
            for (var minutes = 28; minutes > 1; minutes--)
                RedEnvelopes.LeaveByCrowd(any.Turn, ($"{minutes}", 1), "The Boss", any.Now - minutes * Days.Minute);
        });
        Assert.Equal(["4", "3", "2"], Envelopes().Select(envelope => envelope.GetString("authorName")));
    }

    /// <summary>The crowd fells it every minute, and there is other news than that.</summary>
    [Fact]
    public void AVictoryOfTheCrowdIsToldWhenItLeavesAnEnvelope()
    {
        // What was pushed before does not belong to the hundred minutes that are counted.
        bot.Pushes.Clear();
        List<JsonValue> replies = [];
        for (var minute = 0; minute < 100; minute++)
        {
            server.Running.Change(any => RedEnvelopes.LeaveByCrowd(any.Turn, ("Rowan", 1), "The Boss", any.Now));
            replies.Add(bot.Console("wait 60"));
        }
        var told = bot.Pushes.Concat(replies).SelectMany(static reply => reply.Notified(NetCall.ON_SYNC_MESSAGE))
            .SelectMany(static lines => lines).Select(static line => line["message"].FirstOrDefault()?.GetString("value") ?? "")
            .Where(static text => text.Contains("The Boss")).ToList();
        // A hundred envelopes bring ten to twelve messages, so most are left without a word.
        Assert.InRange(told.Count, 10, 12);
    }

    /// <summary>Its field has other milestones than that of yesterday's, on which the heroes stand.</summary>
    [Fact]
    public void NobodyFightsTheNextDaysBossFromTheFieldOfYesterdays()
    {
        bot.Console($"wait {ToEight + 60}");
        // Only the field is loaded today. A day later neither placing the team nor starting the
        // battle may use it, though a boss is there again; loading anew makes both possible.
        bot.Do(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = "" });
        bot.Console($"wait {Days.Day}");
        var team = new JsonValue { ["team"] = JsonValue.Array(Enumerable.Repeat(0, 20)), ["index"] = -1 };
        Assert.Equal(Refused.BossAway, bot.Send(WORLD_BOSS_EMBATTLE, team).GetInt("sc"));
        Assert.Equal(Refused.BossAway, bot.Send(WORLD_BOSS_BATTLE).GetInt("sc"));
        Begin();
    }

    private JsonValue Boss() => bot.Do(WORLD_BOSS_LOAD).Notified(NetCall.WORLD_BOSS_BOSS_INFO).Single();

    private JsonValue Ranking() => bot.Do(WORLD_BOSS_HURT_RANK).Notified(NetCall.WORLD_BOSS_ALL_HURT).Single()["rankInfo"];

    private JsonValue Envelopes() => bot.Do(WORLD_BOSS_RED_BAG_LOAD).Notified(NetCall.WORLD_BOSS_RED_BAG_LOAD).Single();

    /// <summary>
    /// The order matters: the field must be loaded before a team can stand on it, and the battle
    /// needs both. An empty lender means fighting without a borrowed hero.
    /// </summary>
    private void Begin(string lender = "")
    {
        bot.Do(WORLD_BOSS_LOAD_EMTEAM, new() { ["targetId"] = lender });
        bot.Do(WORLD_BOSS_EMBATTLE, new() { ["team"] = JsonValue.Array(Hero), ["index"] = -1 });
        bot.Do(WORLD_BOSS_BATTLE);
    }

    /// <summary>
    /// The lender must be named again here, as in Begin, for a fight with a borrowed hero. The
    /// answer carries the rewards.
    /// </summary>
    private JsonValue End(long damage, string lender = "") =>
        bot.Do(WORLD_BOSS_BATTLE_OVER, new() { ["injury"] = damage, ["assistantid"] = lender });
}
