/*
 * Checks the rules of the mines with bots on one test server: who holds a mine, when its chests
 * open, what a shift pays and how other players interfere. The clock belongs to the server, so a
 * "wait" by one bot moves time for all, including those who are offline. Most requests go through
 * Place, which fixes area 1 and page 2, and Send, Status and Fight use index 4 there. Pay arrives
 * as letters, which LastParcel reads back from the player's record.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Mines;

/// <summary>
/// The mines on the server: whose a chest is, what a shift brings home, and what others do. They come with the first player who looks at a
/// page.
/// </summary>
public sealed class MineServerTests : IDisposable
{
    /// <summary>
    /// A quarter of a shift, and the time until the first chest is ready. Four of them make the
    /// twelve hours.
    /// </summary>
    private const int Step = 3 * Days.Hour;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public MineServerTests()
    {
        bot = server.NewPlayer();
        Prepare(bot, "Wayfarer");
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void AShiftBringsHomeWhatWasDugAndTheChestsThatNobodyOpened()
    {
        // From half past one in the afternoon to half past one at night.
        bot.Console("wait 81000");
        // Nobody is digging yet, so there is no chest to open.
        Assert.NotEqual(0, Status(bot, NetProtocol.GET_BOX_REWARD, box: 1));
        // The mine is empty, so the request takes it at once, without a battle.
        var mine = Send(bot, NetProtocol.MINE_FIGHT);
        Assert.Equal((bot.PlayerId, 4 * Step), (Holder(mine), mine.GetLong("occupyEndTime") - mine.GetLong("occupyStartTime")));
        Assert.Equal(0, Status(bot, NetProtocol.UPGRADE_MINE));

        // The edge is exact: after three hours to the second the chest is still shut, one second
        // later it opens, and only once.
        bot.Console($"wait {Step}");
        Assert.NotEqual(0, Status(bot, NetProtocol.GET_BOX_REWARD, box: 1));
        bot.Console("wait 1");
        Assert.Equal(0, Status(bot, NetProtocol.GET_BOX_REWARD, box: 1));
        Assert.NotEqual(0, Status(bot, NetProtocol.GET_BOX_REWARD, box: 1));
        // Three steps and one second have now passed, and box 3 still gives nothing.
        bot.Console($"wait {2 * Step}");
        Assert.NotEqual(0, Status(bot, NetProtocol.GET_BOX_REWARD, box: 3));
        // This brings the shift to exactly four steps. The record is reloaded just before it ends,
        // so the end must also work from what was saved.
        bot.Console($"wait {Step - 1}");
        bot.Reload();
        // However many chests he has opened today, his own come home.
        server.Running.Change(player => player[new("minePlunderCount", "0")] = 8, bot.PlayerId);
        bot.Console("wait 1");

        Assert.Empty(Own(bot));
        var row = PackagedTables.Shipped.Load<GameConfigMine>().Root.First(row => row.Id == 1);
        // Chest 1 was opened on the way, so only the second comes home, together with the row's
        // output. A chest with 100 coins and an output of 500 would make 600; GetValueOrDefault
        // covers a chest without coins.
        var second = row.Boxs[1].RewardInfo.ToDictionary(gain => gain.Type, gain => (long)gain.Num);
        second[KnapsackType.Coin] = second.GetValueOrDefault(KnapsackType.Coin) + row.Output;
        Assert.Equal(second, LastParcel(bot));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    public void AShiftPaysForTwelveHoursHoweverLongTheServerWasOff(int days)
    {
        bot.Console("mine 1 2 4");
        bot.Console($"wait {days * Days.Day}");
        // The map names the kind of mine at each index of a page, and that id leads to the row
        // with its output.
        var mine = PackagedTables.Shipped.Load<GameConfigMineMap>().Root.First(map => map is { Area: 1, Page: 2 }).Map[4];
        var row = PackagedTables.Shipped.Load<GameConfigMine>().Root.First(row => row.Id == mine);
        var letters = server.Running.Read(player => player[new Section("letters", "[]")].DeepCopy(), bot.PlayerId);
        // Adds up the coins of every such letter, so that a shift paid more than once would show.
        // The same bounds hold for 1 day and for 100.
        var coins = letters.Where(letter => letter["title"].GetText() == "A Cart at the Door")
            .SelectMany(letter => letter["rewardInfo"]).Where(item => item.GetInt("type") == KnapsackType.Coin)
            .Sum(item => item.GetLong("num"));
        // The chests hold some, too.
        Assert.InRange(coins, row.Output, 2 * row.Output);
    }

    /// <summary>Yesterday's quest is done and paid when a shift begins that ends before the player comes back.</summary>
    [Fact]
    public void AShiftThatEndsOvernightCountsForTheDayOnWhichThePlayerComes()
    {
        Section progress = new("dailyTaskInfo", "[]");
        // Five hours on, in the evening, so that a shift of twelve hours ends on the next morning.
        bot.Console("wait 18000");
        // Completes today's quest 14 without a mine, so that its reward can be fetched. A count
        // found later can then only be the new day's.
        bot.Console("count 40 1");
        Assert.Equal(0, bot.Send(NetProtocol.GET_DAILY_TASK_REWARD, new() { ["taskId"] = 14 }).GetInt("sc"));
        bot.Console("mine 1 2 4");
        bot.Dispose();
        // The bot is offline, so another player moves the clock: fifteen hours, three more than
        // the shift needs.
        server.NewPlayer("neighbour").Console($"wait {15 * Days.Hour}");
        bot.Enter();
        // The shift that ended this morning counts once, and yesterday's finished quest has not
        // swallowed it.
        Assert.Equal(1, server.Running.Read(player => player[progress].Find("taskId", 14).GetInt("taskValue"), bot.PlayerId));
    }

    /// <summary>It has done a quest on a day between two visits, and that is all that such a day brings.</summary>
    [Fact]
    public void AShiftThatEndsOnADayWithoutThePlayerCountsForThatDay()
    {
        // A second player with the same preparation but no mine. Whatever differs between the two
        // letters comes from the shift.
        var other = server.NewPlayer("other");
        Prepare(other, "Idler");
        bot.Console("wait 18000");
        bot.Console("mine 1 2 4");
        // The same VIP score for both keeps the rest of their letters equal.
        server.Running.Change(player => player[Profile.VipScore] = 1000, bot.PlayerId);
        server.Running.Change(player => player[Profile.VipScore] = 1000, other.PlayerId);
        bot.Dispose();
        other.Dispose();
        // Begun in the evening, the shift ends the next morning, and the players return a day
        // after that. The day in between has no visit at all.
        server.NewPlayer("neighbour").Console($"wait {2 * Days.Day}");

        var quest = PackagedTables.Shipped.Load<GameConfigDailyTask>().Root.Single(quest => quest.TaskId == 14).RewardInfo.Single();
        var (left, usual) = (Left(bot), Left(other));
        // The player with the mine gets what the other gets, plus the reward of quest 14 and
        // nothing else.
        usual[quest.Type] = usual.GetValueOrDefault(quest.Type) + quest.Num;
        Assert.Equal(usual, left);

        Dictionary<int, long> Left(Bot bot)
        {
            // Entering makes the server write the letter on what was missed, so it must come
            // before the reading. Single also fails if there are two such letters.
            bot.Enter();
            var letters = server.Running.Read(player => player[new("letters", "[]")].DeepCopy(), bot.PlayerId);
            return letters.Single(letter => letter["title"].GetText() == "Left on the Counter")["rewardInfo"]
                .ToDictionary(gift => gift.GetInt("type"), gift => gift.GetLong("num"));
        }
    }

    [Fact]
    public void WhoeverComesFirstOpensTheChestAndWhoeverWinsHasTheMine()
    {
        var rival = server.NewPlayer("rival");
        Prepare(rival, "Rival");
        bot.Console("mine 1 2 4");
        bot.Console($"wait {Step + 1}");

        // A chest can be opened by anybody, not only by the holder. Once the rival has it, the
        // holder is refused.
        Assert.Equal(0, Status(rival, NetProtocol.GET_BOX_REWARD, box: 1));
        Assert.NotEqual(0, Status(bot, NetProtocol.GET_BOX_REWARD, box: 1));
        // Makes the rival strong enough to win; the next line relies on it.
        rival.Console("grow 60");
        Assert.True(Fight(rival));

        var mine = Send(bot, NetProtocol.LOAD_MINE_INFO);
        Assert.Equal(rival.PlayerId, Holder(mine));
        var page = bot.Do(NetProtocol.LOAD_MINE_PAGE, new() { ["area"] = 1, ["page"] = 2 }).Notified(NetCall.LOAD_MINE_PAGE).Single();
        // The single record and the page's entry must be equal in full, since clients take the
        // mine from either.
        Assert.Equal(mine, page.First(other => other.GetInt("index") == 4));
        Assert.Empty(Own(bot));
        var enemy = bot.Do(NetProtocol.LOAD_MINE_ENEMY).Notified(NetCall.LOAD_MINE_ENEMY).Single().Single();
        Assert.Equal((rival.PlayerId, 2), (Holder(enemy), enemy.GetInt("type")));
        Assert.Equal(4, enemy["mine"].Single().GetInt("index"));
        // With lastLoadTime 0 the whole log is sent. Both events are there, and their order is
        // part of the check.
        Assert.Equal([3, 2], bot.Do(NetProtocol.LOAD_MINE_LOG, new() { ["lastLoadTime"] = 0 })
            .Notified(NetCall.UPDATE_MINE_LOG).Single().Select(line => line.GetInt("type")));
        // Three hours of digging are paid, the chests are not.
        Assert.Equal([KnapsackType.Coin], LastParcel(bot).Keys);
    }

    /// <summary>The page promises as much to both. Whoever joins the other is alone when the shift ends.</summary>
    [Fact]
    public void GuildMatesDigMoreTogetherWhoeverCameFirst()
    {
        var mate = server.NewPlayer("mate");
        Prepare(mate, "Mate");
        foreach (var member in new[] { bot, mate })
            server.Running.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player), member.PlayerId);
        mate.Console("mine 1 2 4");
        // The mate digs an hour alone at first, and the bot an hour alone at the end. Both are
        // paid the same all the same.
        bot.Console($"wait {Days.Hour}");
        bot.Console("mine 1 2 1");
        bot.Console($"wait {4 * Step}");
        var (first, second) = (LastParcel(mate), LastParcel(bot));
        // The mate's shift is over, so the bot now digs without company, in the same mine and for
        // as long.
        bot.Console("mine 1 2 1");
        bot.Console($"wait {4 * Step}");

        Assert.Equal(first, second);
        // Carts that nobody has unloaded stand together.
        var alone = LastParcel(bot)[KnapsackType.Coin] - second[KnapsackType.Coin];
        Assert.InRange(alone, 1, second[KnapsackType.Coin] - 1);
    }

    [Fact]
    public void AMineShowsThePowerOfTheTeamThatDefendsIt()
    {
        var rival = server.NewPlayer("rival");
        Prepare(rival, "Rival");
        bot.Console("grow 60");
        bot.Console("mine 1 2 4");
        var strongest = AssertShown();
        var hero = server.Running.Read(player => player[Roster.Heroes][0].GetInt("heroId"), bot.PlayerId);
        // Leaves one hero and fourteen empty places to defend, which must lower the power shown to
        // others.
        bot.Do(NetProtocol.TEAM_EMBATTLE_SAVE, new()
        {
            ["playId"] = PvpPlayId.Mine, ["camp"] = 0, ["formation"] = JsonValue.Array([hero, .. new int[14]]), ["hideIndex"] = -1,
        });
        Assert.True(AssertShown() < strongest);

        long AssertShown()
        {
            var shown = Send(rival, NetProtocol.LOAD_MINE_INFO)["profileInfo"].GetLong("battleSword");
            // The battle is begun but not fought out, so the holder stays and this can be called
            // again. Its data carry the real strength of the defenders, with which the shown
            // number is compared.
            var fight = rival.Do(NetProtocol.MINE_FIGHT, Place(4)).Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();
            Assert.Equal(fight["defend"]["playerList"][0].GetLong("battleSword"), shown);
            return shown;
        }
    }

    /// <summary>Two attack the same holder, and the slower one has not fought whoever digs there by then.</summary>
    [Fact]
    public void AMineIsOnlyWonFromWhomeverOneHasFought()
    {
        var (slow, quick) = (server.NewPlayer("slow"), server.NewPlayer("quick"));
        bot.Console("mine 1 2 4");
        foreach (var (rival, name) in new[] { (slow, "Slow"), (quick, "Quick") })
        {
            Prepare(rival, name);
            rival.Console("grow 60");
        }
        // The battle is opened against the first holder and left pending while the quick one takes
        // the mine.
        var begun = slow.Do(NetProtocol.MINE_FIGHT, Place(4));
        Assert.True(Fight(quick));
        // The slow one wins his battle, but against somebody who no longer holds the mine, so it
        // stays with the quick one.
        Assert.True(slow.FightOut(begun));
        Assert.Equal(quick.PlayerId, Holder(Send(slow, NetProtocol.LOAD_MINE_INFO)));
    }

    [Fact]
    public void NobodyDigsInTwoMinesOfOneArea()
    {
        // One mine in each of the two areas. Taking index 5 in area 1 then gives up index 4 there,
        // while the one in area 2 stays: 5 and 0, sorted by area.
        bot.Console("mine 1 2 4");
        bot.Console("mine 2 1 0");
        var told = bot.Do(NetProtocol.MINE_FIGHT, Place(5)).Notified(NetCall.UPDATE_MY_MINE).Last();
        Assert.Equal(Own(bot), told);
        Assert.Equal([5, 0], Own(bot).OrderBy(mine => mine.GetInt("area")).Select(mine => mine.GetInt("index")));
    }

    [Fact]
    public void TheOthersMoveInFightAndRobByTheClock()
    {
        bot.Console("arena 300");
        // The first look at a page brings the other players into the mines, so it must come before
        // they are counted.
        bot.Do(NetProtocol.LOAD_MINE_PAGE, new() { ["area"] = 1, ["page"] = 1 });
        var (before, strength) = Everybody();
        Assert.InRange(before.Count, 30, 75);
        Assert.True(strength > 0);

        bot.Console($"wait {3 * Days.Day}");

        var (after, _) = Everybody();
        Assert.InRange(after.Count, 30, 78);
        // An entry holds the place and its holder, so a place that changed hands counts as gone
        // even if it is still occupied.
        Assert.True(before.Except(after).Count() > 20);
        var news = bot.Do(NetProtocol.LOAD_MINE_LOG, new() { ["lastLoadTime"] = 0 }).Notified(NetCall.UPDATE_MINE_LOG).Single();
        // Distinct, because only the kinds of news matter here and not how often each occurred.
        Assert.Equal([2, 3], news.Select(line => line.GetInt("type")).Distinct().Order());
    }

    /// <summary>
    /// Gives a player a name, level 40 and a purse, so that he can dig and fight. Bots that only
    /// move the clock do without it.
    /// </summary>
    private static void Prepare(Bot player, string name)
    {
        player.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = name });
        player.Console("level 40");
        player.Console("give 10001 90000");
    }

    private static string Holder(JsonValue record) => record["profileInfo"].GetString("gpId");

    private static JsonValue Own(Bot player) => player.Do(NetProtocol.LOAD_MY_MINE).Notified(NetCall.UPDATE_MY_MINE).Single();

    /// <summary>
    /// Expects exactly one record of the mine in the reply, so it suits loading a mine or taking an
    /// empty one. A held mine needs Fight.
    /// </summary>
    private static JsonValue Send(Bot player, int command) => player.Do(command, Place(4)).Notified(NetCall.UPDATE_CUR_MINE).Single();

    /// <summary>
    /// Returns the status without demanding success, for requests that should be refused; 0 means
    /// done. The chest's id goes along with every command, also where none is meant.
    /// </summary>
    private static int Status(Bot player, int command, int box = 0) =>
        player.Send(command, Place(4).Add("boxId", box)).GetInt("sc");

    private static JsonValue Place(int index) => new() { ["area"] = 1, ["page"] = 2, ["index"] = index };

    private static bool Fight(Bot player) => player.FightOut(player.Do(NetProtocol.MINE_FIGHT, Place(4)));

    /// <summary>
    /// Turns each held mine into a text such as "1 2 4" and its holder, so that two moments can be
    /// compared by value. Everything is gathered inside Read, while the server's data are at hand.
    /// </summary>
    private (List<string> Holders, long Power) Everybody() => server.Running.Read(player =>
    {
        var held = Mine.Held(player.Turn);
        return (held.ConvertAll(mine => $"{mine.Area} {mine.Page} {mine.Index} {mine.Holder}"),
            held.Sum(mine => mine.Shift["profileInfo"].GetLong("battleSword")));
    }, bot.PlayerId);

    /// <summary>
    /// Takes the newest letter with either title as gains by type. ToDictionary throws on a type
    /// that occurs twice, so a letter must already have its gains added up.
    /// </summary>
    private Dictionary<int, long> LastParcel(Bot player) => server.Running.Read(
        reader => reader[new("letters", "[]")]
            .Last(letter => letter["title"].GetText() is "A Cart at the Door" or "Greetings From Your Mine")["rewardInfo"]
            .ToDictionary(gain => gain.GetInt("type"), gain => gain.GetLong("num")), player.PlayerId);
}
