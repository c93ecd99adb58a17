/*
 * Plays the guild rules through a real local server, with a bot as the client that sends commands
 * and reads what it is told. Each test founds or joins a guild, sets up a state by commands or by
 * writing to the guild's record inside the server, moves time on, and then checks replies,
 * notifications, letters or records. Time matters to most of it: daily limits, chests, studies and
 * the visits of other members all hang on the clock. The helpers at the end need the bot to be in
 * a guild, save those that found one, list guilds, read letters, move the clock or look up chests.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Guild;

/// <summary>A guild on the server: who may do what in it, and what the others do by themselves.</summary>
public sealed class GuildServerTests : IDisposable
{
    /// <summary>
    /// Day is in seconds, the unit of the server's clock and of the console's wait. The other two
    /// are item types, as used in bags and gifts.
    /// </summary>
    private const int Day = 86400, Diamonds = 10000, GuildCoins = 10007;
    private const string Stranger = "cast0001", Member = "cast0002";

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so server, clock and guilds are
    /// never shared between cases.
    /// </summary>
    private readonly TestServer server = new();
    private readonly Bot bot;

    public GuildServerTests()
    {
        bot = server.NewPlayer();
        // Item 10000 is Diamonds, so the bot can afford the sign-in that costs 50 of them.
        foreach (var line in (string[])["level 20", "give 10000 900", "give 10001 200000", "give 10003 90000"])
            bot.Console(line);
    }

    /// <summary>
    /// Each entry becomes one case of the refusal test. A new command that needs a duty belongs
    /// here, and its fields belong in the request built there.
    /// </summary>
    public static TheoryData<int> OfficersCommands =>
    [
        ON_SOCIETY_APPLY_OK, ON_SOCIETY_APPLY_NO, ON_SOCIETY_APPLY_ALL_OK, ON_SOCIETY_APPLY_ALL_NOT, ON_SOCIETY_CHANGE,
        CHANGE_SOCIETY_NAME, ON_SOCIETY_DUTY_UP, ON_SOCIETY_DUTY_DOWN, ON_SOCIETY_TRANSFER_LORD, ON_SOCIETY_MEMBER_OUT,
        ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME, ON_SOCIETY_STORY_SET_BOSS_LEVEL, ON_SOCIETY_STORY_CLEAR_BOSS_DAMAGE_RANK,
        ON_SOCIETY_STORY_ALLOT_TO_MENBER,
    ];

    /// <summary>
    /// The player must be in a guild, as the missing one is not checked for here. The type is
    /// written with its namespace because this method and the test's own namespace carry the same
    /// name.
    /// </summary>
    private LocalServer.Guild Guild(LocalServer.Player player) => LocalServer.Guild.Of(player)!;

    public void Dispose() => server.Dispose();

    /// <summary>Somebody comes soon after the founding, and says so.</summary>
    [Fact]
    public void TheFirstMemberOfANewGuildIntroducesHimself()
    {
        Found(joinStatus: 0);
        bot.Console($"wait {GuildLife.FirstVisit}");
        // Only what arrives in these last 15 seconds is searched, after the time of the first
        // visit has passed.
        var said = bot.Console("wait 15").Notified(NetCall.ON_SYNC_MESSAGE).SelectMany(lines => lines)
            .Where(line => line.GetInt("type") == (int)ChatType.Society);
        // Single on both sides makes the test fail if nobody or more than one has joined, or if
        // the greeting is said twice.
        Assert.Equal(server.Running.Read(player => Guild(player).Members.GetKeys().Single(member => member != player.Id)),
            said.Single().GetString("gpId"));
    }

    /// <summary>A search shows the first one only, and larger guilds may have the name within theirs.</summary>
    [Fact]
    public void AGuildIsFoundByItsWholeName()
    {
        Found(name: "Navy");
        // The search is in lower case while the guild is not, so case must not matter. The order
        // is checked too: the whole match has to stand before the guild that merely contains the
        // name.
        var found = bot.Do(ON_SOCIETY_LIST, new() { ["name"] = "navy" }).Notified(NetCall.ON_LOAD_SOCIETY_LIST).Single();
        Assert.Equal(["Navy", "Half a Navy"], found.Select(guild => guild["name"].GetText()));
    }

    [Theory]
    [MemberData(nameof(OfficersCommands))]
    public void ADutyIsRefusedToWhoeverLacksIt(int command)
    {
        Found();
        server.Running.Change(player =>
        {
            var guild = Guild(player);
            // Applicant and member are both put in place so that each command has a real target,
            // and a missing one cannot be the cause of the refusal.
            guild.Applicants[Stranger] = player.Now;
            guild.Members[Member] = new JsonValue { ["joinTime"] = player.Now, ["counts"] = JsonValue.Object() };
            guild.Record["viceLord"].Add(Member);
            // The founder begins as lord. Handing the lead to another id, with somebody else as
            // vice lord, leaves the bot a member without a duty.
            guild.Record["lord"] = "cast0003";
        });
        var isAboutApplicant = command is ON_SOCIETY_APPLY_OK or ON_SOCIETY_APPLY_NO;
        // One set of fields serves every command in the list.
        var fields = new JsonValue
        {
            ["targetGpId"] = isAboutApplicant ? Stranger : Member,
            ["name"] = "Early Lunch",
            ["joinStatus"] = 0,
            ["levelLimit"] = 1,
            ["swordLimit"] = 0,
            ["beginHour"] = 18,
            ["level"] = 1,
        };
        Assert.Equal(Refused.NotInYourRole, bot.Send(command, fields).GetInt("sc"));
    }

    [Fact]
    public void AGuildOfOnePlayerComesToLifeWithinThreeDays()
    {
        Found(joinStatus: 0);
        bot.Console("wait 120");
        Assert.Equal(2, Load()["members"].GetLength());
        bot.Console($"wait {3 * Day}");

        var (guild, gifts) = (Load(), bot.Do(ON_SOCIETY_GIFE_LOAD).Notified(NetCall.ON_SOCIETY_GIFE_LOAD).Single());
        // The others act by themselves, so growth is checked as a range and not as an exact
        // number.
        Assert.InRange(guild["members"].GetLength(), 8, 20);
        Assert.True(guild["bagInfo"][0].GetInt("num") > 300);
        Assert.Contains(guild["members"], member => member.GetInt("contribution") > 0);
        Assert.NotEqual(0, gifts["giftList"].GetLength());
        var log = bot.Do(ON_SOCIETY_LOG, new() { ["lastLoadTime"] = 0 }).Notified(NetCall.ON_SOCIETY_LOG).Single();
        Assert.Contains(log, line => line.GetInt("type") == (int)SocietyLogType.SignIn);
    }

    /// <summary>In that time there are more sign-ins than the log has lines.</summary>
    [Fact]
    public void AfterTwoWeeksTheLogStillTellsWhoHasJoined()
    {
        Found(joinStatus: 0);
        for (var day = 0; day < 14; day++)
            bot.Console($"wait {Day}");
        // Lines are counted page by page. The sign-in page stands exactly at its limit, while the
        // founder's line is still on the events page, so a flood of sign-ins must not push out the
        // events.
        var told = Log().ToLookup(line => ((SocietyLogType)line.GetInt("type")).Page());
        Assert.Contains(told[GuildLogPage.Events], line => line["logInfo"].GetString("gpId") == bot.PlayerId);
        Assert.Equal(GuildLogPages.MostLines, told[GuildLogPage.SignIns].Count());
    }

    [Fact]
    public void OneSignsInOnceADayAndTheGuildRises()
    {
        Found();
        var reply = bot.Do(ON_SOCIETY_SIGN_IN, new() { ["status"] = 3 });
        Assert.Equal((-50, 200), (reply.BagChange(Diamonds), reply.BagChange(GuildCoins)));
        // The second try has another status and is still refused, so the limit is one sign-in a
        // day over all kinds and not one of each.
        Assert.Equal(Refused.NoneLeftToday, bot.Send(ON_SOCIETY_SIGN_IN, new() { ["status"] = 1 }).GetInt("sc"));
        // These are the gains of one sign-in, 80 and 40. The refused one must have added nothing.
        Assert.Equal((80, 40), (Load()["bagInfo"][0].GetInt("num"), Load().GetInt("societyActiveValue")));
        bot.Console($"wait {Day}");
        Assert.Equal(0, Load().GetInt("societyActiveValue") % 5);
        bot.Do(ON_SOCIETY_SIGN_IN, new() { ["status"] = 1 });
    }

    [Fact]
    public void OneJoinsAnOpenGuildLeavesItAndWaitsBeforeTheNext()
    {
        // An empty societyId means that the player has no guild.
        Assert.Equal("", bot.Data.GetString("societyId"));
        bot.Do(ON_SOCIETY_APPLY, new() { ["societyId"] = "navy" });
        Assert.Equal("navy", bot.Reload().GetString("societyId"));
        Assert.Equal(1, Letters().Single(letter => letter["title"].GetText() == "So You Have Friends").GetInt("times"));
        Assert.Equal(Refused.HasGuild, bot.Send(ON_SOCIETY_APPLY, new() { ["societyId"] = "owls" }).GetInt("sc"));
        bot.Do(ON_SOCIETY_WITHDRAW);
        Assert.Equal("", bot.Reload().GetString("societyId"));
        // Leaving starts a wait before the next guild, and one day is enough to end it.
        Assert.Equal(Refused.JustLeftGuild, bot.Send(ON_SOCIETY_APPLY, new() { ["societyId"] = "owls" }).GetInt("sc"));
        bot.Console($"wait {Day}");
        // This one asks its lord, who answers within the hour when here.
        bot.Do(ON_SOCIETY_APPLY, new() { ["societyId"] = "fees" });
        Assert.Equal("", bot.Reload().GetString("societyId"));
        bot.Console($"wait {Day}");
        Assert.Equal("fees", bot.Reload().GetString("societyId"));
    }

    /// <summary>Whether midnight comes in the middle of the game, or the member goes before it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheChestsThatAGuildHasFilledComeToWhoeverWasThere(bool leaves)
    {
        Found();
        // Just before midnight of a day on which nothing else looks at the guilds.
        MoveClock(player => player.Turn.StartOfDay(player.Now) + 20 * Day - 1);
        // The load lets the guild begin this day before 95 is written, or the start of the day
        // could wipe the value.
        bot.Do(ON_SOCIETY_LOAD);
        server.Running.Change(player => Guild(player).Record["activity"] = 95, bot.PlayerId);
        if (leaves)
            bot.Do(ON_SOCIETY_WITHDRAW);
        MoveClock(player => player.Now + 1);
        bot.Do(HEART);

        // Gifts are summed by type over all letters. Other letters may hold the same types, hence
        // at least the chests' amount is asked for and not exactly that.
        var sent = Letters().SelectMany(letter => letter["rewardInfo"]).ToLookup(gift => gift.GetInt("type"), gift => gift.GetInt("num"));
        Assert.All(ChestsUpTo(95).SelectMany(chest => chest.RewardInfo).Heaped(),
            gift => Assert.True(sent[gift.Type].Sum() >= gift.Num, $"{gift}"));
    }

    /// <summary>The new day of the guild begins with whichever member comes first.</summary>
    [Fact]
    public void AnOpenedChestIsPaidOnceAndFillsAgainAlthoughAMateHasBegunTheDay()
    {
        Found(joinStatus: 0);
        var (mate, guild) = (server.NewPlayer("mate"), bot.Reload().GetString("societyId"));
        // The mate is entered directly, without an application, and the change runs under the
        // mate's id, since two players are now on the server.
        server.Running.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, guild)!, player), mate.PlayerId);
        MoveClock(player => player.Turn.StartOfDay(player.Now) + 20 * Day - 1);
        bot.Do(ON_SOCIETY_LOAD);
        OpenAll();

        MoveClock(player => player.Now + 1);
        // The mate has to come first after midnight, so that the guild's day has already begun
        // when the bot's own turn comes.
        mate.Do(ON_SOCIETY_LOAD);
        bot.Do(HEART);

        // Every chest used here gives guild coins, as OpenAll checks, so a letter with such coins
        // would mean that an opened chest was paid a second time.
        Assert.DoesNotContain(Letters().SelectMany(letter => letter["rewardInfo"]), gift => gift.GetInt("type") == GuildCoins);
        OpenAll();

        void OpenAll()
        {
            server.Running.Change(player => Guild(player).Record["activity"] = 95, bot.PlayerId);
            Assert.All(ChestsUpTo(95), chest =>
                Assert.True(bot.Do(SOCIETY_BOX_REWARD, new() { ["boxId"] = chest.Id }).BagChange(GuildCoins) > 0));
        }
    }

    [Fact]
    public void AGuildMayWriteItsNameInAnotherWayButNotTakeAnothers()
    {
        Found(name: "late lunch");
        // The first call changes only the case of the guild's own name and gives 0. The second
        // repeats the name it has by then and is refused, so the order of the two matters.
        Assert.Equal([0, Refused.GuildNameTaken], ((string[])["Late Lunch", "Late Lunch"]).Select(Rename));
        var other = List().Select(guild => guild["name"].GetText()).First(name => name != "Late Lunch");
        Assert.Equal(Refused.GuildNameTaken, Rename(other.ToUpperInvariant()));

        int Rename(string name) => bot.Send(CHANGE_SOCIETY_NAME, new() { ["name"] = name }).GetInt("sc");
    }

    [Fact]
    public void TheLordStaysUntilSomebodyElseLeadsAndTheLastOneEndsTheGuild()
    {
        Found(joinStatus: 0);
        bot.Console("wait 120");
        var other = Load()["members"].Single(member => member.GetString("gpId") != bot.PlayerId).GetString("gpId");
        // A lord cannot leave while another member is there. The lead is passed on below before
        // the same command is sent again.
        Assert.Equal(Refused.LeaderMustStay, bot.Send(ON_SOCIETY_WITHDRAW).GetInt("sc"));
        bot.Do(ON_SOCIETY_DUTY_UP, new() { ["targetGpId"] = other });
        bot.Do(ON_SOCIETY_TRANSFER_LORD, new() { ["targetGpId"] = other });
        Assert.Equal((other, 0), (Load().GetString("lord"), bot.Reload().GetInt("societyDuty")));
        bot.Do(ON_SOCIETY_WITHDRAW);
        Assert.Equal(8, List().Count);

        bot.Console($"wait {Day}");
        Found(name: "Second Try");
        // The second guild keeps the default join status and has its founder alone, so the count
        // goes from 8 to 9 and back to 8 when he leaves.
        Assert.Equal(9, List().Count);
        bot.Do(ON_SOCIETY_WITHDRAW);
        Assert.Equal(8, List().Count);
    }

    [Fact]
    public void AStudyTakesItsTimeAndHelpShortensIt()
    {
        Found();
        // The guild's exp decides how many studies may run at once: at 2500 a second one is
        // refused.
        server.Running.Change(player => Guild(player).Record["exp"] = 2500);
        bot.Do(ON_SOCIETY_TECHONLOGY_STUDY, new() { ["techId"] = 21, ["level"] = 1 });
        Assert.NotEqual(0, bot.Send(ON_SOCIETY_TECHONLOGY_STUDY, new() { ["techId"] = 22, ["level"] = 1 }).GetInt("sc"));
        server.Running.Change(player => Guild(player).Record["exp"] = 20000);
        // There is room for a second study, but not for the same one.
        Assert.NotEqual(0, bot.Send(ON_SOCIETY_TECHONLOGY_STUDY, new() { ["techId"] = 21, ["level"] = 1 }).GetInt("sc"));
        Assert.Equal(0, Bonus());
        bot.Console("wait 300");
        var told = bot.Do(ON_SOCIETY_TECHONLOGY_ACCELERATE, new() { ["techId"] = 21, ["type"] = 1 })
            .Notified(NetCall.ON_SOCIETY_TECHNOLOGY_UPDATE);
        // The help ends the study at once: the end time told is 0, and the bonus, still 0 while
        // the study ran, is now 2.
        Assert.Equal((2, 0), (Bonus(), told.Single().GetLong("developEndTime")));
        bot.Console("wait 1");
        Assert.Contains(Log(), line => line.GetInt("type") == (int)SocietyLogType.TechUpLevel);

        float Bonus() => server.Running.Read(player => GuildStudies.Bonus(player, societyTechnologyProp.endlessAttack));
    }

    [Fact]
    public void EveryLevelOfAStudyAddsAtLeastOne()
    {
        Found();
        var gains = Enumerable.Range(0, 3).Select(GainAt).ToList();
        // From 18 coins, level 0 adds nothing and level 1 gives 19. Level 2 gives 19 as well, so
        // the least gain of one is counted from the base and not from the level before.
        Assert.Equal([18, 19, 19], gains);

        int GainAt(int level) => server.Running.Read(player =>
        {
            var rows = player.Tables.Lookup<GuildRows>();
            // The study is looked up by what it raises, so the test does not depend on its id.
            // Exactly one must match.
            var study = rows.Technologies.Keys.Single(id =>
                rows.TechnologyLevel(id, 1)?.Prop == (int)societyTechnologyProp.societyBattleCoin);
            Guild(player).Record["technologies"][$"{study}"] = new JsonValue { ["level"] = level, ["end"] = 0 };
            return GuildStudies.Raise(player, societyTechnologyProp.societyBattleCoin, [new() { Type = GuildCoins, Num = 18 }])[0].Num;
        });
    }

    /// <summary>
    /// The default join status suits tests in which the founder stays alone. Those that wait for
    /// others to come pass 0.
    /// </summary>
    private void Found(int joinStatus = 2, string name = "Late Lunch") => bot.Do(ON_SOCIETY_CREATE, new()
    {
        ["name"] = name,
        ["icon"] = 3,
        ["iconBg"] = 1,
        ["frame"] = 1,
        ["frameBg"] = 2,
        ["joinStatus"] = joinStatus,
        ["swordLimit"] = 0,
        ["levelLimit"] = 1,
        ["notice"] = "",
        ["inNotice"] = "",
    });

    /// <summary>
    /// The chests come from the shipped tables, so expectations follow the data. A chest whose
    /// target equals the activity is included.
    /// </summary>
    private static IEnumerable<TaskScoreBoxEntity> ChestsUpTo(int activity) => PackagedTables.Shipped.Load<GameConfigTaskScoreBox>().Root
        .Where(chest => chest.Type == ScoreBoxType.GuildActivity && chest.TargetScore <= activity);

    private void MoveClock(Func<LocalServer.Player, long> to) =>
        server.Running.Change(player => player.Turn.MoveClock(to(player)), bot.PlayerId);

    /// <summary>
    /// The copy lets the letters be read after the server's state has been left.
    /// </summary>
    private JsonValue Letters() => server.Running.Read(player => player[new("letters", "[]")].DeepCopy(), bot.PlayerId);

    private JsonValue Load() => bot.Do(ON_SOCIETY_LOAD).Notified(NetCall.ON_LOAD_SOCIETY_INFO).Single();

    private JsonValue Log() => bot.Do(ON_SOCIETY_LOG, new() { ["lastLoadTime"] = 0 }).Notified(NetCall.ON_SOCIETY_LOG).Single();

    /// <summary>
    /// A page of 20 holds all the guilds these tests count, at most 9.
    /// </summary>
    private List<JsonValue> List() =>
        [.. bot.Do(ON_SOCIETY_LIST, new() { ["page"] = 1, ["pageNum"] = 20 }).Notified(NetCall.ON_LOAD_SOCIETY_LIST).Single()];
}
