/*
 * Tests the story rules on the local server without any screen: a bot sends the requests of a
 * client and reads the status in "sc", the notifications and the changes to its bag. A fight takes
 * two requests, ON_STORY_FIGHT, which hands out a battleId, and ON_SERVER_BATTLE_CHECK, which
 * reports the health left under that id; Start, End and Fight wrap them. Tests that need something
 * to happen between the two, such as midnight, call Start and End apart. Expected numbers come
 * partly from the shipped tables, so they follow changes made there.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Story;

public sealed class StoryServerTests : IDisposable
{
    /// <summary>
    /// Unhurt lies far above the 90 that earns three stars, so a fight that names no health is won
    /// with all of them.
    /// </summary>
    private const int Joss = Roster.FirstHero, Lisbet = 70002, Unhurt = 1000;

    private static readonly StoryTables Rows = PackagedTables.Shipped.Lookup<StoryTables>();

    private readonly TestServer server = new();
    private readonly Bot bot;

    public StoryServerTests() => bot = server.NewPlayer();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The rows sit on the edges: 90 still earns three stars and 89.5 is not rounded up to it, 50
    /// still earns two, and any health above 0 earns one. Zero and less is a defeat.
    /// </summary>
    [Theory]
    [InlineData(100, 3)]
    [InlineData(90, 3)]
    [InlineData(89.5, 2)]
    [InlineData(50, 2)]
    [InlineData(0.5, 1)]
    [InlineData(0, 0)]
    [InlineData(-15, 0)]
    public void TheLordsHealthDecidesTheStars(double health, int stars)
    {
        var end = Fight(110101, health);
        var result = end.Notified(NetCall.ON_BATTLE_END_REWARD).Single();

        Assert.Equal(stars, result.GetInt("star"));
        // The chapter update is sent once for a defeat as well; the gifts and the opening of the
        // next battle depend on at least one star.
        Assert.Single(end.Notified(NetCall.ON_BATTLE_END_UPDATE_CHAPTER_INFO));
        Assert.Equal(stars > 0, result["rewardInfo"].GetLength() > 0);
        Assert.Equal(stars > 0 ? 0 : Refused.EarlierLevelsMissing, bot.Send(ON_LOAD_EMBATTLE_INFO, Wave(110102)).GetInt("sc"));
    }

    /// <summary>Most liked first, and not the same people for every battle.</summary>
    [Fact]
    public void OthersRecommendTheirLineUpsForBattlesOfTheirChoice()
    {
        // Opens the levels of all three battles asked about below.
        bot.Console("pass 1 3");
        var lists = new[] { 110101, 110102, 110201 }
            .Select(wave => bot.Do(ON_LOAD_RECOMMEND_EMBATTLE, Wave(wave)).Notified(NetCall.ON_LOAD_RECOMMEND_EMBATTLE).Single()).ToList();

        Assert.All(lists, list => Assert.Equal(list.OrderByDescending(lineUp => lineUp.GetInt("likeCount")), list));
        Assert.All(lists, list => Assert.All(list, lineUp => Assert.DoesNotContain(lineUp["embattle"], hero => hero.GetInt() == 0)));
        // Names are sorted so that the same people in another order would not pass for different
        // ones.
        var people = lists.Select(list => list.Select(lineUp => lineUp.GetString("playerName")).Order()).ToList();
        Assert.NotEqual(people[0], people[1]);
        Assert.NotEqual(people[1], people[2]);
    }

    [Fact]
    public void OnlyTheFirstVictoryBringsItsGiftsAndTheBestStarsStay()
    {
        // The second victory leaves 1 health and so earns one star, which must not replace the
        // three of the first.
        var (first, second) = (Fight(110101), Fight(110101, health: 1));

        Assert.Equal(Lisbet, first.Notified(NetCall.ON_HERO_ADD).Single().GetInt("heroId"));
        Assert.Equal((5, 400, 24),
            (first.BagChange(KnapsackType.Diamond), first.BagChange(KnapsackType.Coin), first.BagChange(KnapsackType.PlayerExp)));
        Assert.DoesNotContain(second.Notified(NetCall.ON_BATTLE_END_REWARD)[0]["rewardInfo"], item => item.GetInt("type") == Lisbet);
        Assert.Equal(3, bot.Reload()["chapterInfo"][0]["waves"][0].GetInt("star"));
        // Experience is paid for both victories, 2 x 24 = 48, whereas the hero comes with the
        // first alone.
        Assert.Equal(48, bot.Data["mainHeroInfo"].GetInt("exp"));
    }

    [Fact]
    public void ABattleEndsOnceAndOnlyAfterItsOwnStart()
    {
        // No fight has been started yet, so there is nothing to end.
        Assert.Equal(Refused.BadArguments, End(110101, Unhurt).GetInt("sc"));
        Fight(110101);
        var start = Start(110102);

        Assert.Equal(-6, start.BagChange(KnapsackType.Power));
        // Neither the wrong battle nor a wrong id uses up the running fight: the proper id still
        // succeeds after both, and a further attempt is then refused.
        Assert.Equal(Refused.BadArguments, End(110101, Unhurt).GetInt("sc"));
        Assert.Equal(Refused.BadArguments, End(110102, Unhurt, "another").GetInt("sc"));
        Assert.Equal(0, End(110102, Unhurt, BattleData(start).GetString("battleId")).GetInt("sc"));
        Assert.Equal(Refused.BadArguments, End(110102, Unhurt).GetInt("sc"));
        Assert.Equal(0, Start(110103).BagChange(KnapsackType.Power));
    }

    [Fact]
    public void TheLineUpIsCheckedAndGoesAlongTheRoad()
    {
        bot.Console("pass 1 2");
        // The refusals are for a hero not owned, the same hero twice, and a fourth place where
        // this battle has three.
        Assert.Equal(Refused.NotOwned, LineUp(110101, Lisbet, 0, 0));
        Assert.Equal(Refused.BadArguments, LineUp(110101, Joss, Joss, 0));
        Assert.Equal(Refused.BadArguments, LineUp(110101, 0, 0, 0, Joss));
        bot.Console($"give {Lisbet} 1");
        Assert.Equal(0, LineUp(110301, 0, Joss, 0, 0, Lisbet));

        // The line-up saved for 110301 is carried to the other battles and cut to their places. In
        // 110205 the fifth place comes back empty, as Lisbet does not stand there.
        Assert.Equal([0, Joss, 0], Entered(110101));
        Assert.Equal([0, Joss, 0, 0, 0], Entered(110205));
        // Sent directly instead of through Start, which would put Joss in front and overwrite the
        // line-up under test.
        var side = BattleData(bot.Do(ON_STORY_FIGHT, Wave(110301)))["attack"]["playerList"][0];
        Assert.Equal([Joss, Lisbet], side["teamHeros"].Select(hero => hero.GetInt("heroId")));
        Assert.All(side["teamHeros"], hero => Assert.NotEmpty(hero["battleProp"]));
    }

    [Fact]
    public void HeroesOfABarredCampStayHome()
    {
        foreach (var line in (string[])["level 60", "pass 6 10", "pass 6 10 2", "pass 6 10 3"])
            bot.Console(line);
        var camp = PackagedTables.Shipped.Lookup<HeroGrowth>().Heroes[Joss].Camp;
        // A camp listed in RequireCamps is one that stays out: Joss belongs to it and is refused
        // below. The first battle of the first such level is used.
        var wave = Rows.WavesOf(Rows.LevelsOn(3).First(level => level.RequireCamps.Contains(camp)).GetParentId())[0].Key;
        bot.Console($"give {Lisbet} 1");
        LineUp(110101, Joss);

        Assert.DoesNotContain(Joss, Entered(wave));
        Assert.Equal(Refused.NotOwned, LineUp(wave, Joss));
        // Whoever stands in for them there does so there alone.
        Assert.Equal(0, LineUp(wave, Lisbet));
        Assert.Equal([Lisbet, 0, 0], Entered(wave).Take(3));
        Assert.Equal([Joss, 0, 0], Entered(110101));
        // Moving Joss on the other battles must not reach the battle that has its own line-up.
        LineUp(110101, 0, Joss);
        Assert.Equal([Lisbet, 0, 0], Entered(wave).Take(3));
    }

    /// <summary>In that level a guest stands on the last milestone.</summary>
    [Fact]
    public void AGuestSendsNobodyHomeForGood()
    {
        bot.Console("pass 1 2");
        bot.Console($"give {Lisbet} 1");
        LineUp(110301, 0, Joss, 0, 0, Lisbet);
        // Saving 110205 without Lisbet moves Joss to the front everywhere, but in 110301 she must
        // keep her fifth place.
        Assert.Equal(0, LineUp(110205, Joss, 0, 0, 0, 0));
        Assert.Equal([Joss, 0, 0, 0, Lisbet], Entered(110301).Take(5));
    }

    [Fact]
    public void SweepsNeedAllStarsAndRunOutUntilAResetOrTheNextDay()
    {
        var fights = Rows.Waves[110101].FightCount;
        // A health of 60 gives two stars, too few for a sweep, yet the fight still counts against
        // the day.
        Fight(110101, health: 60);
        Assert.Equal(Refused.NeedsAllStars, Sweep(1).GetInt("sc"));
        Fight(110101);
        // Two fights are used by now. With 10 a day, 9 more are refused, while 8 go through and
        // bring 8 x 400 coins.
        Assert.Equal(Refused.NoAttemptsLeft, Sweep(fights - 1).GetInt("sc"));
        Assert.Equal(Refused.NotOpen, bot.Send(ON_GET_CHAPTER_WAVE_REWARD, Wave(110101)).GetInt("sc"));

        var swept = Sweep(fights - 2);
        Assert.Equal(400 * (fights - 2), swept.Notified(NetCall.ON_SWEEP_REWARD)[0].Find("type", KnapsackType.Coin).GetInt("num"));
        // With the day's fights spent, even loading the line-up is refused.
        Assert.Equal(Refused.NoAttemptsLeft, bot.Send(ON_LOAD_EMBATTLE_INFO, Wave(110101)).GetInt("sc"));
        Assert.True(bot.Do(ON_GET_CHAPTER_WAVE_REWARD, Wave(110101)).BagChange(KnapsackType.Coin) > 0);
        Assert.Equal(Refused.AlreadyClaimed, bot.Send(ON_GET_CHAPTER_WAVE_REWARD, Wave(110101)).GetInt("sc"));

        Assert.Equal(-20, bot.Do(ON_RESET_FIGHT_COUNT, Wave(110101)).BagChange(KnapsackType.Diamond));
        // Gives stamina first, so that the sweep of a full day tests the reset and does not fail
        // for want of stamina.
        bot.Console("give 10010 100");
        Assert.Equal(0, Sweep(fights).GetInt("sc"));
        Assert.Equal(Refused.NoResetsLeft, bot.Send(ON_RESET_FIGHT_COUNT, Wave(110101)).GetInt("sc"));
        bot.Console("mock1Day");
        Assert.Equal(0, Sweep(1).GetInt("sc"));
        bot.Console("give 10010 -9999");
        Assert.Equal(Refused.NotEnoughStamina, Sweep(1).GetInt("sc"));
    }

    /// <summary>
    /// A fight belongs to the day it was begun on, so after midnight a sweep of the whole
    /// FightCount must still be possible.
    /// </summary>
    [Fact]
    public void AFightThatMidnightOvertakesTakesNoneOfTheNewDays()
    {
        var battle = BattleData(Start(110101)).GetString("battleId");
        bot.Console("mock1Day");
        Assert.Equal(3, End(110101, Unhurt, battle).Notified(NetCall.ON_BATTLE_END_REWARD).Single().GetInt("star"));

        bot.Console("give 10010 100");
        Assert.Equal(0, Sweep(Rows.Waves[110101].FightCount).GetInt("sc"));
    }

    /// <summary>The third victory of the day was begun on it, and its end is heard on the next one.</summary>
    [Fact]
    public void AQuestThatALateVictoryCompletesIsPaidForItsOwnDay()
    {
        var quest = PackagedTables.Shipped.Load<GameConfigDailyTask>().Root.Single(quest => quest.TaskId == 4);
        bot.Console("level 14");
        // Leaves the quest one short of its target, so the late victory is what completes it.
        bot.Console($"count {quest.ContentMemo} {quest.Target - 1}");
        var battle = BattleData(Start(110101)).GetString("battleId");
        bot.Console("mock1Day");
        var gift = quest.RewardInfo.Single();
        // Read after the change of day, so that letters sent by midnight itself are not counted.
        // The comparison allows for more, as other gifts of the same type may come with the
        // victory.
        var before = InLetters(gift.Type);
        End(110101, Unhurt, battle);
        Assert.True(InLetters(gift.Type) - before >= gift.Num);
    }

    [Fact]
    public void TheRewardForAllFightsOutlastsAResetAndMidnight()
    {
        var (wave, coins) = (Rows.Waves[110101], Rows.Waves[110101].MaxCountReward.Single(gift => gift.Type == KnapsackType.Coin).Num);
        foreach (var line in (string[])["level 30", "pass 1 1", "give 10010 1000"])
            bot.Console(line);
        Sweep(wave.FightCount);
        // The reward was earned but not fetched, and the reset hands it over. Using up the fights
        // a second time on that day earns no other.
        Assert.Equal(coins, bot.Do(ON_RESET_FIGHT_COUNT, Wave(110101)).BagChange(KnapsackType.Coin));
        Sweep(wave.FightCount);
        Assert.Equal(Refused.AlreadyClaimed, bot.Send(ON_GET_CHAPTER_WAVE_REWARD, Wave(110101)).GetInt("sc"));

        bot.Console("mock1Day");
        // Leaves one fight, which is begun before midnight and ended after it. The reward it
        // completes then comes by letter, since its day is over.
        Sweep(wave.FightCount - 1);
        var battle = BattleData(Start(110101)).GetString("battleId");
        bot.Console("mock1Day");
        var before = InLetters(KnapsackType.Coin);
        End(110101, Unhurt, battle);
        Assert.Equal(coins, InLetters(KnapsackType.Coin) - before);
    }

    [Fact]
    public void ABoxOpensOnceItsStarsAreWon()
    {
        Fight(110101);

        Assert.Equal(1300, Box(1).BagChange(KnapsackType.Coin));
        // In the order of the boxes asked for: 1 is already open, 2 needs more stars than one
        // battle gives, and 4 does not exist.
        int[] answers = [Refused.StarChestOpened, Refused.TooFewStars, Refused.BadArguments];
        Assert.Equal(answers, ((int[])[1, 2, 4]).Select(box => Box(box).GetInt("sc")));
    }

    /// <summary>
    /// At exactly 72 hours, 259200 seconds, the reward is still the full 20. One second later the
    /// price of 10 is taken from it.
    /// </summary>
    [Theory]
    [InlineData(72 * 3600, 20)]
    [InlineData(72 * 3600 + 1, 20 - 10)]
    public void AllStarsWonTooLateCostTheMakeUpPrice(int seconds, int diamonds)
    {
        var level = new JsonValue { ["parentId"] = 1101 };
        Assert.Equal(Refused.TooFewStars, bot.Send(ON_GET_CHAPTER_REWARD, level).GetInt("sc"));
        bot.Console($"wait {seconds}");
        bot.Console("pass 1 1");

        Assert.Equal(diamonds, bot.Do(ON_GET_CHAPTER_REWARD, level).BagChange(KnapsackType.Diamond));
        Assert.Equal(Refused.AlreadyClaimed, bot.Send(ON_GET_CHAPTER_REWARD, level).GetInt("sc"));
    }

    [Fact]
    public void AllStarsOfAFightThatWasBegunInTimeAreFree()
    {
        var waves = Rows.WavesOf(1101);
        foreach (var wave in waves.SkipLast(1))
            Fight(wave.Key);
        // The last fight begins 60 seconds before the 72 hours are over and ends 60 seconds after.
        // Its start decides, so the full 20 are paid.
        bot.Console($"wait {72 * 3600 - 60}");
        var battle = BattleData(Start(waves[^1].Key)).GetString("battleId");
        bot.Console("wait 120");
        End(waves[^1].Key, Unhurt, battle);

        Assert.Equal(20, bot.Do(ON_GET_CHAPTER_REWARD, new() { ["parentId"] = 1101 }).BagChange(KnapsackType.Diamond));
    }

    /// <summary>
    /// Fights through road 1 and the first level of road 2 with no waiting or gifts. Without the
    /// stamina for a fight no battle would be handed out, and Single in BattleData would throw.
    /// </summary>
    [Fact]
    public void TheFirstRoadPaysForItselfWithoutAWait()
    {
        List<string> news = [];
        // In the pattern "and" binds before "or": levels 1101 to 1110, and 2101 besides. The rows
        // must come in playing order, as a battle opens after those before it.
        foreach (var wave in Rows.Waves.Values.Where(wave => wave.ParentId is >= 1101 and <= 1110 or 2101))
        {
            var lines = Fight(wave.Key).Notified(NetCall.ON_SYNC_MESSAGE).SelectMany(lines => lines);
            news.AddRange(lines.Select(line => $"{StoryKey.LevelOf(wave.Key)} {line["message"][0]["value"].GetText()}"));
        }

        // Fails also when the message comes more than once; the prefix shows that it belongs to
        // the last level of the road.
        Assert.Equal("1110 Lord has given The Crown Road its names back.", Assert.Single(news, line => line.Contains("names back")));
        var heroes = bot.Reload()["heroInfo"].Select(hero => hero.GetInt("heroId"));
        Assert.Superset(new HashSet<int> { Joss, Lisbet, 70015, 70020 }, heroes.ToHashSet());
        Assert.InRange(server.Running.Read(player => player.Level), 10, 11);
    }

    /// <summary>
    /// Adds up the gifts of one type over all letters, giving 0 when there are none. Tests compare
    /// it before and after, so older letters do not matter.
    /// </summary>
    private long InLetters(int type) => server.Running.Read(player => player[new("letters", "[]")]
        .SelectMany(letter => letter["rewardInfo"]).Where(gift => gift.GetInt("type") == type).Sum(gift => gift.GetLong("num")));

    /// <summary>
    /// Splits a key into the two fields that the requests expect: 110205 becomes level 1102 and the
    /// number of the battle within it.
    /// </summary>
    private static JsonValue Wave(int key) => new() { ["parentId"] = StoryKey.LevelOf(key), ["id"] = StoryKey.Number(key) };

    private static JsonValue BattleData(JsonValue start) => start.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();

    /// <summary>
    /// The places in order as the server offers them for this battle, with 0 for an empty one.
    /// </summary>
    private IEnumerable<int> Entered(int key) =>
        bot.Do(ON_LOAD_EMBATTLE_INFO, Wave(key)).Notified(NetCall.ON_LOAD_EMBATTLE_INFO).Single().Select(hero => hero.GetInt());

    private int LineUp(int key, params int[] team) =>
        bot.Send(ON_UPDATE_EMBATTLE_INFO, Wave(key).Add("team", JsonValue.Array(team))).GetInt("sc");

    /// <summary>
    /// Puts Joss alone in the first place and ignores the answer to that, so a line-up set earlier
    /// by the test is replaced.
    /// </summary>
    private JsonValue Start(int key)
    {
        LineUp(key, Joss);
        return bot.Do(ON_STORY_FIGHT, Wave(key));
    }

    /// <summary>
    /// Without a battleId the field is left out altogether, which is how the refusals are tested.
    /// </summary>
    private JsonValue End(int key, double health, string? battleId = null)
    {
        var fields = Wave(key).Add("remainHp", health);
        return bot.Send(ON_SERVER_BATTLE_CHECK, battleId == null ? fields : fields.Add("battleId", battleId));
    }

    private JsonValue Fight(int key, double health = Unhurt) => End(key, health, BattleData(Start(key)).GetString("battleId"));

    private JsonValue Sweep(int count) => bot.Send(ON_STORY_SWEEP, Wave(110101).Add("sweepCount", count));

    private JsonValue Box(int number) => bot.Send(ON_GET_CHAPTER_RE, new() { ["parentId"] = 1101, ["rewardNo"] = number });
}
