/*
 * Plays the arena against a local test server and checks ranks, challenges, logs, shared stars and
 * letters. Requests go through the bot as a client would send them, console commands set the scene
 * or move the clock, and server.Running reads or changes state that no answer shows. xUnit builds
 * a new instance for each test case, so each starts with its own server and a freshly grown
 * player. Most tests load the arena first, because a challenge names somebody from the list that
 * Load returns, and Fight then plays the battle to its end.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Arena;

/// <summary>The arena's ladder on the server: who stands where, what a fight changes, and what it pays.</summary>
public sealed class ArenaServerTests : IDisposable
{
    /// <summary>
    /// Searched for as text in a letter's JSON, so the digits count wherever they stand in it.
    /// </summary>
    private const int ArenaCoins = 10006;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public ArenaServerTests()
    {
        bot = server.NewPlayer();
        bot.Console("grow 20");
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void WhoeverIsBeatenChangesPlacesWithThePlayer()
    {
        bot.Console("grow 60");
        var data = Load();
        Assert.Equal(4, data["ranks"].GetLength());
        Assert.Equal(5, data.GetInt("battleTimes"));
        // Has to be read before the fight, since it is compared with the loser's new place and
        // with the log.
        var before = bot.Reload().GetInt("currentArenaRank");
        var target = data["ranks"][3];

        Assert.True(Fight(target.GetString("gpId")));

        var after = bot.Reload();
        Assert.Equal(target.GetInt("rank"), after.GetInt("currentArenaRank"));
        // The player's own data shows only one half of the exchange, so the ladder is asked for
        // the other. A player at 50 who beats 40 must stand at 40 and leave the loser at 50.
        server.Running.Change(player => Assert.Equal(before, Ladder.RankOf(player.Turn, target.GetString("gpId"))), bot.PlayerId);
        var fight = Load()["arenaLogs"].Single();
        // The log keeps the places from before the fight: the example above is logged as (1, 50,
        // 40).
        Assert.Equal((1, before, target.GetInt("rank")), (fight.GetInt("isWin"), fight.GetInt("battleRank"), fight.GetInt("targetRank")));
        Assert.Equal(4, Load().GetInt("battleTimes"));

        // Nobody pays twice for the same climb.
        var diamonds = bot.Count(KnapsackType.Diamond);
        bot.Do(NetProtocol.ON_ARENA_HISTORY_RANK);
        Assert.True(bot.Count(KnapsackType.Diamond) > diamonds);
        Assert.NotEqual(0, bot.Send(NetProtocol.ON_ARENA_HISTORY_RANK).GetInt("sc"));
    }

    [Fact]
    public void TheDefendersGoAlongWithTheAttackersUntilTheyAreChosen()
    {
        Load();
        var heroes = bot.Reload()["heroInfo"].Select(hero => hero.GetInt("heroId")).ToList();
        // With no defence chosen, saving the attack fills both line-ups. The second save sets only
        // the defence, and from then on the third changes the attack and leaves heroes[1]
        // defending.
        Assert.Equal((heroes[0], heroes[0]), Save(heroes[0], defends: false));
        Assert.Equal((heroes[0], heroes[1]), Save(heroes[1], defends: true));
        Assert.Equal((heroes[2], heroes[1]), Save(heroes[2], defends: false));

        (int Attacker, int Defender) Save(int hero, bool defends)
        {
            // Fifteen pits are sent with the hero in the first and zeros in the rest, which lets
            // the reading below find him as the only pit that isn't zero.
            bot.Do(NetProtocol.TEAM_EMBATTLE_SAVE, new()
            {
                ["playId"] = PvpPlayId.Arena, ["camp"] = defends,
                ["formation"] = JsonValue.Array([hero, .. new int[14]]), ["hideIndex"] = -1,
            });
            // Sorting by camp puts the attackers first, as they are saved with camp false.
            var saved = bot.Reload()["battleFormationInfo"].Where(lineUp => lineUp.GetInt("playId") == PvpPlayId.Arena)
                .OrderBy(lineUp => lineUp.GetInt("camp"));
            // Anything but two line-ups gives (0, 0), which fails the comparison, while a line-up
            // without exactly one hero makes Single throw.
            return saved.Select(lineUp => lineUp["formation"].Single(pit => pit.GetInt() != 0).GetInt())
                .ToList() is [var attacker, var defender]
                ? (attacker, defender)
                : default;
        }
    }

    [Fact]
    public void AFriendsStarReplacesNothingEarnedAndAsksOnlyForHeroesOneHas()
    {
        // Nine wins finish this star. It blocks a friend's star both before its reward is taken
        // and afterwards.
        HaveStar(wins: 9);
        Assert.Equal(Refused.StarFinished, Accept(51));
        var diamonds = bot.Count(KnapsackType.Diamond);
        bot.Do(NetProtocol.ON_STARS_TASK_SHARE_REWARD);
        Assert.True(bot.Count(KnapsackType.Diamond) > diamonds);
        Assert.Equal(Refused.StarFinished, Accept(51));

        var camps = PackagedTables.Shipped.Lookup<HeroGrowth>().Heroes;
        // Heroes owned per camp, with the camp looked up in the packaged table by hero id.
        var owned = bot.Reload()["heroInfo"].CountBy(hero => camps[hero.GetInt("heroId")].Camp).ToDictionary();
        var answers = new HashSet<int>();
        for (var friend = 1; friend <= 60; friend++)
        {
            // Puts the unfinished star back each round, so that a star accepted from one friend
            // can't influence the answer about the next.
            HaveStar(wins: 0);
            answers.Add(Accept(friend));
            var star = bot.Reload()["starBuffInfo"];
            // The player's own star is still there, so this friend's was refused and there is
            // nothing to compare.
            if (star.GetString("buffId") == "own")
                continue;
            var row = PackagedTables.Shipped.Load<GameConfigStarBuff>().Root
                .Single(row => row.Camp == star.GetInt("camp") && row.Quality == star.GetInt("quality"));
            Assert.True(owned[row.Camp] >= row.HeroCount);
        }
        // Both answers must have come up among the sixty friends, or the loop would have tested
        // only one side of the rule.
        Assert.Equal([0, Refused.StarLacksHeroes], answers.Order());

        // A task is named by friend and current day, so friend 7 becomes cast0007 followed by a
        // dot and today's number. HaveStar must run first, as it makes these sixty the player's
        // friends.
        int Accept(int friend) => bot.Send(NetProtocol.ON_STARS_TASK_SHARE_ACCEPT, new()
        {
            ["taskId"] = $"cast{friend:0000}.{server.Running.Read(player => player.Turn.Today, bot.PlayerId)}",
        }).GetInt("sc");

        void HaveStar(int wins) => server.Running.Change(player =>
        {
            player[new("friends", "[]")] = JsonValue.Array(Enumerable.Range(1, 60).Select(friend => (JsonValue)$"cast{friend:0000}"));
            player[new("starBuffInfo", "{}")] = new JsonValue
            {
                ["buffId"] = "own", ["camp"] = 1, ["quality"] = 1, ["schedule"] = wins, ["rewardPlayers"] = JsonValue.Array(),
            };
        }, bot.PlayerId);
    }

    /// <summary>
    /// The victory that finishes it was begun on the star's own day: a Sunday, with which the week of score matches ends, too.
    /// </summary>
    [Fact]
    public void AStarThatIsFinishedPastMidnightIsPaidByLetter()
    {
        bot.Console("grow 60");
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Late Lord" });
        // One minute before the week ends.
        server.Running.Change(player => player.Turn.MoveClock(player.Turn.Calendar.WeekStart(player.Now) + 7 * Days.Day - Days.Minute),
            bot.PlayerId);
        // Only begins the battle; FightOut ends it after midnight.
        var begun = bot.Do(NetProtocol.ON_ARENA_BATTLE, new() { ["targetGpId"] = Load()["ranks"][3]["gpId"] });
        var team = begun.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single()["attack"]["playerList"][0]["teamHeros"];
        // The star has to suit the team that is already fighting, so one is picked whose camp has
        // enough heroes in it.
        var star = PackagedTables.Shipped.Load<GameConfigStarBuff>().Root
            .First(row => team.Count(hero => hero.GetInt("camp") == row.Camp) >= row.HeroCount);
        // One win short of finished, so this single victory completes it.
        server.Running.Change(player => player[new("starBuffInfo", "{}")] = new JsonValue
        {
            ["buffId"] = "own", ["camp"] = star.Camp, ["quality"] = star.Quality, ["schedule"] = star.WinCount - 1,
            ["rewardPlayers"] = JsonValue.Array(),
        }, bot.PlayerId);
        // Two minutes from 23:59 lead one minute into the new week. Letters are counted only after
        // that, which keeps whatever midnight itself sends out of the difference.
        bot.Console($"wait {2 * Days.Minute}");
        var before = Sent();
        Assert.True(bot.FightOut(begun));
        Assert.Equal(before + star.RewardInfo[0].Num, Sent());

        long Sent() => server.Running.Read(player => player[new("letters", "[]")].SelectMany(letter => letter["rewardInfo"])
            .Where(gift => gift.GetInt("type") == star.RewardInfo[0].Type).Sum(gift => gift.GetLong("num")), bot.PlayerId);
    }

    [Fact]
    public void OnlyThoseWhoWereOfferedCanBeChallengedAndOnlyFiveTimes()
    {
        Load();
        Assert.NotEqual(0, bot.Send(NetProtocol.ON_ARENA_BATTLE, new() { ["targetGpId"] = "lord77" }).GetInt("sc"));
        // The results are ignored, because a lost fight uses up an attempt just as a won one does.
        for (var fight = 0; fight < 5; fight++)
            Fight(Load()["ranks"][3].GetString("gpId"));
        // Loaded once and used twice: the refusal for want of attempts leaves the offer standing
        // for the fight that is bought.
        var target = Load()["ranks"][0].GetString("gpId");
        Assert.Equal(Refused.NoFightsLeft, bot.Send(NetProtocol.ON_ARENA_BATTLE, new() { ["targetGpId"] = target }).GetInt("sc"));

        bot.Console("give 10000 100");
        Assert.Equal(1, bot.Do(NetProtocol.ON_BUY_ARENA_COUNT).Notified(NetCall.ON_ARENA_DATA).Single().GetInt("battleTimes"));
        Fight(target);
    }

    [Fact]
    public void AKeenPlayerClimbsForMonthsAndNobodyOvertakesAnother()
    {
        foreach (var (day, best, worst) in new[] { (1, 1000, 3500), (7, 500, 1000), (30, 200, 500), (60, 50,
            200), (90, 5, 50), (160, 1, 1) })
        {
            // Computed from the tables of strength alone, without the bot. Someone who has played
            // on each day is placed behind the lords whose strength is worth more days: with 600
            // of them ahead on day 7 he is 601st, within 500 to 1000.
            var days = Enumerable.Range(1, Ladder.Lords).Select(rank => Strength.Of(day - 1, "arena", rank).Day).ToList();
            // Neighbours may be equal, but nobody may be stronger than the one above him.
            Assert.Equal(days.OrderDescending(), days);
            Assert.InRange(1 + days.Count(other => other > day), best, worst);
        }
    }

    /// <summary>
    /// Four are offered in each case. Rank 2 has a single place above it, so three come from below;
    /// rank 1 has none, so all four do; and the last lord has nobody below him.
    /// </summary>
    [Theory]
    [InlineData(2000, 0, 1), InlineData(15, 0, 1), InlineData(2, 0, 3), InlineData(1, 0, 4)]
    [InlineData(Ladder.Lords, 0, 0), InlineData(Ladder.Lords, 1, 0), InlineData(Ladder.Lords + 1, 1, 0)]
    public void ThreeFromHigherUpAndOneFromFurtherDownAreOffered(int rank, int isGuided, int furtherDown)
    {
        // The row beyond the last lord leaves the newcomer where he started.
        if (rank <= Ladder.Lords)
            bot.Console($"arena {rank}");
        // Repeated, as a single look could meet the rule by luck.
        for (var look = 0; look < 50; look++)
        {
            var places = Load(isGuided)["ranks"].Select(lord => lord.GetInt("rank")).ToList();
            // Four offers and the player's own place make five only if no offer is repeated and
            // none is the player himself.
            Assert.Equal(5, places.Append(rank).Distinct().Count());
            Assert.Equal(furtherDown, places.Count(place => place > rank));
        }
    }

    /// <summary>The client lists those who apply when one does, and forgets them with its list.</summary>
    [Fact]
    public void AFriendWhoWasNotAnsweredAppliesForTheStarAgain()
    {
        bot.Console("friend 30");
        Load();
        for (var hour = 0; hour < 2; hour++)
        {
            // Otherwise the first hour's application would be counted again in the second.
            bot.Pushes.Clear();
            bot.Do(NetProtocol.ON_STARS_TASK_SHARE);
            // The message may come as a push or with the command's own answer, so both are
            // searched. Append is lazy, and the pushes are read only once the wait is over.
            Assert.Single(Applications(bot.Pushes.Append(bot.Console("wait 50"))));
            Assert.Single(bot.Do(NetProtocol.ON_STARS_TASK_SHARE_APPLY_MEMBER_LOAD).Notified(NetCall.ON_STARS_SHEAR_LOAD_MEMBER).Single());
            bot.Console("wait 3600");
        }
    }

    /// <summary>They need half a minute to decide, and the player may have closed the game by then.</summary>
    [Fact]
    public void WhoeverWasAwayHearsWhichFriendsWantToShareTheStar()
    {
        bot.Console("friend 30");
        Load();
        bot.Do(NetProtocol.ON_STARS_TASK_SHARE);
        bot.Dispose();
        // The server must have noticed it, or it tells a line that is dying.
        Assert.True(SpinWait.SpinUntil(() => server.Running.Read(player => !player.Turn.Online.Any()), 30_000));
        // The bot's line is closed, so the clock is moved on the server itself.
        server.Running.Console("wait 50");
        bot.Pushes.Clear();
        bot.Reload();
        // The news may arrive by push or with either heartbeat, and must turn up once in all of
        // them together.
        JsonValue[] answers = [bot.Do(NetProtocol.HEART), bot.Do(NetProtocol.HEART)];
        Assert.Single(Applications([.. bot.Pushes, .. answers]));
    }

    [Fact]
    public void TheStarHelpsTheDefenceUntilMidnight()
    {
        Load();
        var plain = Defence();
        server.Running.Change(player => player[new("starBuffInfo", "{}")] = new JsonValue
        {
            ["buffId"] = "own", ["camp"] = 5, ["quality"] = 5, ["schedule"] = 9, ["rewardPlayers"] = JsonValue.Array(),
        }, bot.PlayerId);
        Assert.True(Defence() > plain);
        bot.Dispose();
        // A neighbour moves the clock while the owner is away, so the star must lose its effect
        // without his coming back.
        server.NewPlayer("neighbour").Console($"wait {Days.Day}");
        Assert.Equal(plain, Defence());

        // Adds up the properties of the first hero in the team that others would meet, which works
        // whether or not its owner is online.
        double Defence() => server.Running.Read(any =>
            Ladder.FindTeam(any.Turn, bot.PlayerId)!["teamHeros"][0]["battleProp"].Sum(one => one.GetDouble("value")));
    }

    [Fact]
    public void ALostDefenceIsReadInTheLogAndShownAgain()
    {
        // Gives the two sides different VIP levels, so that the log can't mix them up unnoticed.
        server.Running.Change(player => player[Profile.VipScore] = 100, bot.PlayerId);
        bot.Console("arena 40");
        bot.Console("attack");

        var data = bot.Reload();
        Assert.True(data.GetInt("currentArenaRank") > 40);
        Assert.Equal(1, data.GetInt("arenaRankDecRedPoint"));
        var fight = Load()["arenaLogs"].Single();
        // A win is told from the attacker's side: it is 1 here although the player, as the target,
        // has lost.
        Assert.Equal((1, bot.PlayerId), (fight.GetInt("isWin"), fight.GetString("targetGpId")));
        Assert.Equal((0, 1), (fight.GetInt("battleVip"), fight.GetInt("targetVip")));
        var replay = bot.Do(NetProtocol.ON_GET_ARENA_RECORD, new() { ["id"] = fight["id"] }).Notified(NetCall.ON_ARENA_LOG).Single();
        Assert.Equal(fight.GetString("battleGpId"), replay["attack"]["playerList"][0].GetString("id"));

        bot.Do(NetProtocol.ON_ARENA_BATTLE_RED_CANCEL);
        Assert.Equal(0, bot.Reload().GetInt("arenaRankDecRedPoint"));
    }

    [Fact]
    public void TheEveningPaysTheRankByLetter()
    {
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Wayfarer" });
        bot.Console("arena 300");
        var letters = Letters();
        bot.Console("wait 86400");
        Assert.Equal(letters + 1, Letters());

        int Letters() => server.Running.Read(
            player => player[new("letters", "[]")].Count(letter => letter.ToJson().Contains($"{ArenaCoins}")), bot.PlayerId);
    }

    [Fact]
    public void TheLordsFightOvernightAndEachHoldsOnePlace()
    {
        bot.Console("wait 43200");
        server.Running.Change(player =>
        {
            var holders = Enumerable.Range(1, Ladder.Lords).Select(rank => Ladder.HolderOf(player.Turn, rank)).ToList();
            Assert.Equal(Ladder.Lords, holders.Distinct().Count());
            // Without at least one place that has left its first holder, the check for duplicates
            // would prove little. Index counts from 0 and ranks from 1.
            Assert.Contains(holders.Index(), place => place.Item != Opponents.IdAt(place.Index + 1));
        }, bot.PlayerId);
    }

    /// <summary>
    /// Single also requires that the request is answered with exactly one set of arena data.
    /// </summary>
    private JsonValue Load(int isGuided = 0) => bot.Do(NetProtocol.ON_GET_ARENA_DATA, new() { ["isGuide"] = isGuided, ["lastLogTime"] = 0 })
        .Notified(NetCall.ON_ARENA_DATA).Single();

    /// <summary>Fights as the client does, which reports at once.</summary>
    private static IEnumerable<JsonValue> Applications(IEnumerable<JsonValue> lines) =>
        lines.SelectMany(line => line.Notified(NetCall.ON_SYNC_MESSAGE)).SelectMany(messages => messages)
            .Where(message => message.GetInt("type") == (int)SyncMessageType.StarShareTask);

    private bool Fight(string target) => bot.FightOut(bot.Do(NetProtocol.ON_ARENA_BATTLE, new() { ["targetGpId"] = target }));
}
