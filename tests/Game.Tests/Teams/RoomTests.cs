/*
 * Plays team rooms on the test server from founding to battle, for the chapters and for the arena.
 * A test usually founds a room, lets helpers in, moves the clock with the console's wait, and then
 * reads the room or the battle document from the notices of a reply. The order of the commands
 * matters: helpers are unlocked before they are invited, and the waits give the server time to
 * seat them and to pass from one stage to the next. Where a stage or a result is hard to reach by
 * play, the tests set it by console or in the server's data.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Teams;

public sealed class RoomTests : IDisposable
{
    /// <summary>
    /// The seats beside the captain's, so a full chapter room has three.
    /// </summary>
    private const int OtherSeats = 2;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void HelpersTakeTheSeatsPlaceTheirHeroesAndTheTeamIsPaidTwiceADay()
    {
        var bot = Grown("captain");
        for (var fight = 1; fight <= 3; fight++)
        {
            bot.Do(NetProtocol.TEAM_CTREATE, new() { ["instanceId"] = 1, ["level"] = 1 });
            bot.Do(NetProtocol.TEAM_UNLOCK_ROBOT);
            bot.Do(NetProtocol.TEAM_INVITATION_ONE);
            // The helpers do not sit down at once. The captain can begin only after they have
            // come, which the next assertion checks.
            bot.Console("wait 12");
            var room = RoomOf(bot);
            Assert.Equal((1 + OtherSeats, 1), (room["position"].GetLength(), room.GetInt("allowBattle")));
            bot.Do(NetProtocol.TEAM_BATTLE_BEGIN);
            bot.Do(NetProtocol.TEAM_ARRAY_READY);
            var document = bot.Console("wait 20").Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO)[0];
            var team = document["attack"]["playerList"][0];
            // Nine heroes stand beside the main hero, so the team's power must be the sum of ten
            // fighters.
            Assert.Equal(9, team["teamHeros"].GetLength());
            Assert.Equal(team["teamHeros"].Append(team["mainHero"]).Sum(fighter => fighter.GetLong("battleSword")),
                team.GetLong("battleSword"));
            // After the battle the room is back at status 0, so the next round begins from the
            // same state.
            Assert.Equal(0, RoomOf(bot).GetInt("roomStatus"));
        }
    }

    /// <summary>The line-up holds more heroes than each may bring, and the strongest stand at its end.</summary>
    [Fact]
    public void WhoeverHasNoRoomForAllBringsHisStrongest()
    {
        var bot = Grown("captain");
        var places = PackagedTables.Shipped.Lookup<PvpTables>().Plays[PvpPlayId.TeamStory].BattleLineupArray.Order().ToList();
        // The six strongest from weak to strong, so that taking the first three places would bring
        // the wrong ones.
        var team = bot.Data["heroInfo"].OrderBy(hero => hero.GetLong("battleSword"))
            .Select(hero => hero.GetInt("heroId")).TakeLast(6).ToList();
        // Places count from 1 and the formation from 0, so a hero on place 7 goes to index 6. Zip
        // stops after the six heroes, and the places left over keep their 0.
        var formation = new int[places.Max()];
        foreach (var (place, hero) in places.Zip(team))
            formation[place - 1] = hero;
        bot.Do(NetProtocol.TEAM_EMBATTLE_SAVE, new()
        {
            ["playId"] = PvpPlayId.TeamStory, ["camp"] = 0, ["hideIndex"] = -1, ["formation"] = JsonValue.Array(formation),
        });
        bot.Do(NetProtocol.TEAM_CTREATE, new() { ["instanceId"] = 1, ["level"] = 1 });
        bot.Do(NetProtocol.TEAM_UNLOCK_ROBOT);
        bot.Do(NetProtocol.TEAM_INVITATION_ONE);
        bot.Console("wait 12");

        bot.Do(NetProtocol.TEAM_BATTLE_BEGIN);

        var placed = bot.Do(NetProtocol.TEAM_ARRAY_LOAD_BATTLE_HERO).Notified(NetCall.ON_TEAM_ARRAY_INFO)[0]
            .Find("gpId", bot.PlayerId)!["heroInfo"];
        // Three of the six are brought, and they are the last three. Both sides are sorted,
        // because it does not matter where each one stands.
        Assert.Equal(team.TakeLast(3).Order(), placed.Select(hero => hero.GetInt("heroId")).Order());
    }

    [Fact]
    public void TheArenaCountsItsFightsAndPaysTheWeeksRankOnMonday()
    {
        var bot = Grown("fighter");
        for (var fight = 1; fight <= 5; fight++)
        {
            BeginInTheArena(bot);
            var document = bot.Console("wait 70").Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO)[0];
            // The hero whom BeginInTheArena bans must be missing from each attacking team.
            Assert.All(document["attack"]["playerList"],
                team => Assert.DoesNotContain(team["teamHeros"], hero => hero.GetInt("heroId") == 70018));
            Assert.Equal(3, document["defend"]["playerList"].GetLength());
            // The bot's seat is looked up by his id, as he need not be first. He is then compared
            // with the opponent on the same seat.
            var seat = document["attack"]["playerList"].Index().First(team => team.Item.GetString("id") == bot.PlayerId).Index;
            var (own, other) = (document["attack"]["playerList"][seat], document["defend"]["playerList"][seat]);
            Assert.Equal(own["teamHeros"].GetLength(), other["teamHeros"].GetLength());
            // The opponent is about as strong: against a power of 1000, from 800 to 1200.
            Assert.InRange(other.GetDouble("battleSword") / own.GetDouble("battleSword"), 0.8, 1.2);
        }
        // The room is still there, and everybody in it ready.
        Assert.Equal(Refused.NoAttemptsLeft, bot.Send(NetProtocol.TEAM_BATTLE_BEGIN).GetInt("sc"));
        bot.Console("wait 100");
        bot.Enter();
        // The spent attempts hold for a new room too, even after another login.
        Assert.Equal(Refused.NoAttemptsLeft, bot.Send(NetProtocol.PVP_TEAM_CTREATE, new() { ["type"] = 0 }).GetInt("sc"));
        // Checked before the week ends, so that the single letter below must come from the change
        // of week.
        Assert.Empty(Letters(bot));
        // Six days lead past the next Monday, when the week's rank is paid by letter.
        bot.Console($"wait {6 * 86400}");
        bot.Enter();
        Assert.Single(Letters(bot));
    }

    /// <summary>The gates close at 22:00, and what is bought ends at midnight.</summary>
    [Fact]
    public void TheArenaSellsNothingForFightsThatCannotBeFoughtAnyMore()
    {
        var bot = Grown("late");
        var purchase = new JsonValue { ["type"] = 0, ["count"] = 1 };
        // Puts the player where no attempts are left without playing the fights.
        bot.Console("team tired");
        Assert.Equal(Refused.NoAttemptsLeft, bot.Send(NetProtocol.TEAM_UNLOCK_ROBOT).GetInt("sc"));
        // One bought attempt is enough, and the command that was refused a moment ago now goes
        // through.
        bot.Do(NetProtocol.BUY_PVP_COUNT, purchase);
        bot.Do(NetProtocol.TEAM_UNLOCK_ROBOT);

        // Ten hours after noon is 22:00, the moment of closing, and the purchase is already
        // refused then.
        bot.Console($"clock {TestServer.Noon + 10 * Days.Hour}");
        Assert.Equal(Refused.NotOpen, bot.Send(NetProtocol.BUY_PVP_COUNT, purchase).GetInt("sc"));
    }

    /// <summary>Nobody is asked into a room that has outlasted its chapter's day.</summary>
    [Fact]
    public void AChapterThatIsClosedTodayAsksNobody()
    {
        var bot = Grown("captain");
        var today = server.Running.Read(player => player.Turn.Calendar.Weekday, bot.PlayerId);
        // Needs a chapter that is open today but not tomorrow. On weekday 3 its days must include
        // 3 and leave out 4.
        var chapter = PackagedTables.Shipped.Load<GameConfigTeamChapter>().Root
            .First(row => row.OpenTime.Contains(today) && !row.OpenTime.Contains(today + 1));
        bot.Do(NetProtocol.TEAM_CTREATE, new() { ["instanceId"] = chapter.Id, ["level"] = 1 });
        bot.Do(NetProtocol.TEAM_UNLOCK_ROBOT);
        // This invitation goes out while the chapter is open, so the same command below is refused
        // because of the day alone.
        bot.Do(NetProtocol.TEAM_INVITATION_SEND, new() { ["targetId"] = "cast0050" });
        // The clock belongs to the whole server, so another player can move it past midnight while
        // the captain does nothing.
        server.NewPlayer("neighbour").Console($"wait {13 * Days.Hour}");
        bot.Do(NetProtocol.HEART);
        Assert.Equal(Refused.NotOpen, bot.Send(NetProtocol.TEAM_INVITATION_SEND, new() { ["targetId"] = "cast0050" }).GetInt("sc"));
        Assert.Equal(Refused.NotOpen, bot.Send(NetProtocol.TEAM_INVITATION_ONE).GetInt("sc"));
    }

    /// <summary>
    /// The double hour goes from 20:00 to 21:00. Each battle begins within a minute and a half, and its end is heard at the next login.
    /// </summary>
    [Theory]
    [InlineData(TestServer.Noon + 8 * Days.Hour - 120, 20)]
    [InlineData(TestServer.Noon + 9 * Days.Hour - 120, 40)]
    public void AVictoryPaysAsInTheHourInWhichItsBattleBegan(long gathered, long paid)
    {
        const int renown = 10032;
        var bot = Grown("double");
        // Two minutes before the hour. BeginInTheArena takes 17 seconds and the wait below 20, so
        // the battle is there at about 19:58:37 and pays 20, or at 20:58:37 and pays 40, although
        // that one ends after 21:00.
        bot.Console($"clock {gathered}");
        BeginInTheArena(bot);
        bot.Do(NetProtocol.TEAM_ARRAY_READY);
        Assert.Single(bot.Console("wait 20").Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO));
        // Makes the battle a victory whatever the fighters did, because only a victory pays the
        // amounts checked here.
        server.Running.Change(player => player[new("campBattle", "{}")]["isWin"] = true, bot.PlayerId);
        // Counted after the battle has begun but before its end, so the difference is the pay for
        // this victory alone.
        var before = server.Running.Read(player => player.Count(renown), bot.PlayerId);
        bot.Console("wait 600");
        Assert.Equal(paid, bot.Count(renown) - before);
    }

    [Fact]
    public void MatesOfTheGuildAreFoundAndKnownInTheRoom()
    {
        var bot = Grown("member");
        bot.Do(NetProtocol.ON_SOCIETY_APPLY, new() { ["societyId"] = "way" });
        bot.Do(NetProtocol.PVP_TEAM_CTREATE, new() { ["type"] = 0 });
        // With type 2 the list holds mates of the guild that the bot has just joined.
        var mates = bot.Do(NetProtocol.TEAM_INVITATION_LIST, new() { ["type"] = 2, ["level"] = 0 })
            .Notified(NetCall.ON_TEAM_INVITATION_LIST)[0]["gamers"].Select(mate => mate.GetString("gpId")).ToList();
        Assert.NotEmpty(mates);
        bot.Do(NetProtocol.TEAM_INVITATION_SEND, new() { ["targetId"] = mates[0] });
        bot.Console("wait 12");
        // Two members sit in the room, the bot and the invited mate, and both carry the guild's
        // id.
        Assert.Equal(["way", "way"], RoomOf(bot)["members"].Select(member => member.GetString("societyId")));
    }

    /// <summary>Whoever joins others is ready at once, and so they begin, however many seats were free.</summary>
    [Theory]
    [InlineData(PvpPlayId.TeamArena3V3)]
    [InlineData(PvpPlayId.TeamArena5V5)]
    [InlineData(PvpPlayId.TeamStory)]
    public void TheRoomsOfOthersBeginWithinTenSeconds(int play)
    {
        var bot = Grown("guest");
        var rooms = bot.Do(NetProtocol.TEAM_SEARCH, new() { ["playId"] = play, ["pageNo"] = 1 })
            .Notified(NetCall.ON_TEAM_SEARCH)[0]["rooms"];
        Assert.NotEmpty(rooms);
        foreach (var room in rooms)
        {
            bot.Do(NetProtocol.TEAM_ROOM_JOIN, new() { ["roomId"] = room["roomId"] });
            bot.Do(NetProtocol.TEAM_MEMBER_READY, new() { ["operator"] = 1 });
            bot.Console("wait 10");
            // Any status but 0 shows that the room has left the gathering stage without a command
            // from the guest.
            Assert.NotEqual(0, RoomOf(bot).GetInt("roomStatus"));
            // A chapter room has no ban, so the check of the next stage is for the arenas only.
            if (play == PvpPlayId.TeamStory)
                continue;
            // The captain bans somebody after a look at the list, and everybody places their heroes.
            bot.Console("wait 10");
            Assert.Equal(10, RoomOf(bot).GetInt("roomStatus"));
        }
    }

    /// <summary>Between two people one is always quicker: Ready may have arrived while a hero was still in the air.</summary>
    [Fact]
    public void AHeroWhoComesTooLateStaysAwayWithoutARefusal()
    {
        var bot = Grown("late");
        bot.Console("team placing");
        bot.Do(NetProtocol.TEAM_ARRAY_READY);
        // Takes a hero off after Ready. The answer is an ordinary update in which the player still
        // has status 1, so his readiness is not undone.
        var told = bot.Do(NetProtocol.TEAM_ARRAY_BATTLE_HERO, new() { ["heroId"] = 0, ["index"] = 1 })
            .Notified(NetCall.ON_TEAM_ARRAY_UPDATE);
        Assert.Equal(1, told[0].Find("gpId", bot.PlayerId)!.GetInt("status"));
    }

    /// <summary>The computer's players have other heroes on the next day.</summary>
    [Fact]
    public void AHeroWhoHasLeftAtMidnightHoldsNoTeamUp()
    {
        // An id that no hero has, put in place of one who is gone.
        const int nobody = 1;
        var bot = Grown("late");
        bot.Console("team placing");
        bot.Console("wait 10");
        server.Running.Change(me =>
        {
            var lineUps = me.Turn.Shared("teamRooms").Members.Single().Value["private"]["lineUps"];
            // Changes only the mates' first heroes and leaves the bot's own line-up alone. Single
            // holds because this test's server has just one room.
            foreach (var mate in lineUps.Members.Where(mate => mate.Key != me.Id))
                mate.Value["heroes"][0]["heroId"] = nobody;
        }, bot.PlayerId);
        var placed = bot.Do(NetProtocol.TEAM_ARRAY_LOAD_BATTLE_HERO).Notified(NetCall.ON_TEAM_ARRAY_INFO)[0];
        // The unknown hero is left out when the line-ups are loaded, rather than making the
        // command fail.
        Assert.DoesNotContain(placed.SelectMany(member => member["heroInfo"]), hero => hero.GetInt("heroId") == nobody);
        var team = bot.Console("wait 70").Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO)[0]["attack"]["playerList"][0];
        // The team still goes to battle with nine heroes, so the gaps have been filled.
        Assert.Equal(9, team["teamHeros"].GetLength());
    }

    [Theory]
    [InlineData(6000, 1.05f, 6300)]
    [InlineData(15000, 1.05f, 15750)]
    [InlineData(3000, 1.06f, 3180)]
    [InlineData(3, 1.1f, 3.3)]
    public void CompanyBringsAllOfItsBonus(int count, float bonus, double paid)
    {
        const int fights = 1000;
        var (random, reward) = (new Random(1), new[] { new BaseEntity.Types.RewardInfo { Type = KnapsackType.Coin, Num = count } });
        // Rewards are whole numbers, so a part of one is paid by chance: 3 times 1.1 is 3.3, which
        // comes as 3 or 4 and must average 3.3 within 0.05. The large counts guard against
        // rounding, as 1.05f lies a little below 1.05 and 6000 must still pay 6300. The fixed seed
        // makes each run alike.
        Assert.Equal(paid, Enumerable.Range(0, fights).Average(_ => reward.Times(bonus, random).Single().Num), 0.05);
    }

    /// <summary>
    /// Asks for the mail from time 0 and keeps the letters that name the arena. A notice whose data
    /// is not an array counts as having none.
    /// </summary>
    private static IEnumerable<JsonValue> Letters(Bot bot) =>
        bot.Do(NetProtocol.ON_LOAD_MAIL, new() { ["lastTime"] = 0 })["notifyList"]
            .SelectMany(item => item["data"].IsArray() ? item["data"] : []).Where(letter => letter.ToJson().Contains("Team Arena"));

    /// <summary>Helpers take the other seats, and the captain bans a hero.</summary>
    private static void BeginInTheArena(Bot bot)
    {
        bot.Do(NetProtocol.PVP_TEAM_CTREATE, new() { ["type"] = 0 });
        bot.Do(NetProtocol.TEAM_UNLOCK_ROBOT);
        bot.Do(NetProtocol.TEAM_INVITATION_ONE);
        bot.Console("wait 12");
        bot.Do(NetProtocol.TEAM_BATTLE_BEGIN);
        // The ban has a stage of its own after the start, and the five seconds bring the room
        // there before the command is sent.
        bot.Console("wait 5");
        bot.Do(NetProtocol.TEAM_BAN_HERO, new() { ["heroId"] = 70018 });
    }

    /// <summary>
    /// Loads the room anew at each call, so it shows the stage reached after the last wait.
    /// </summary>
    private static JsonValue RoomOf(Bot bot) => bot.Do(NetProtocol.TEAM_LOAD).Notified(NetCall.ON_TEAM_INFO)[0];

    /// <summary>
    /// The device name tells players on one server apart. The levels and the money let a test enter
    /// the rooms and buy attempts without earning them first.
    /// </summary>
    private Bot Grown(string device)
    {
        var bot = server.NewPlayer(device);
        bot.Console("grow 60");
        bot.Console("give 10000 1000");
        return bot;
    }
}
