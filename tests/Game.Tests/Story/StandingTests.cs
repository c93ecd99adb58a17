/*
 * The rules of progress on the story's roads are checked without a running game, along with some
 * properties of the shipped tables. After builds a new StoryStanding and feeds it one message from
 * Progress for each level written in the test's short notation, and the test then asks it what is
 * passed, open, free or rewarded. The tables are shared by all tests and only read.
 */
using static BaseEntity.Types;
using static Sixways.Rules.StoryLimitStartRewardType;

namespace Sixways.Game.Tests.Story;

public sealed class StandingTests
{
    /// <summary>
    /// High enough that the player's level is not what keeps a battle closed in
    /// PassedNextAndOpenAgree.
    /// </summary>
    private const int TopLevel = 60;

    private static readonly StoryTables Rows = PackagedTables.Shipped.Lookup<StoryTables>();
    private static readonly GameSettings Settings = PackagedTables.Shipped.Settings;

    /// <summary>Levels are written as "1101:3,3,0": the key, then the stars of its waves from the first on.</summary>
    [Theory]
    [InlineData("", 1, 0, 110101, 110101)]
    [InlineData("1101:", 1, 0, 110101, 110101)]
    [InlineData("1101:1", 1, 110101, 110102, 110102)]
    [InlineData("1102:3,3,0", 1, 110202, 110203, 110203)]
    [InlineData("1101:3,3,1", 1, 110103, 110201, 110201)]
    [InlineData("1102: 1101:3,3,3", 1, 110103, 110201, 110201)]
    [InlineData("1101:3,3,0", 1, 110102, 110103, 110201)]
    [InlineData("1110:3,3,3", 1, 111003, 210101, 210101)]
    [InlineData("6110:3,3,3", 1, 611003, 611003, 611003)]
    [InlineData("1104:3,3,3", 2, 0, 120101, 0)]
    [InlineData("1105:1", 2, 0, 120101, 120101)]
    [InlineData("1105:1 1204:3,3,3", 2, 120403, 120501, 120403)]
    [InlineData("1105:1,1,1 1204:3,3,3", 2, 120403, 120501, 120501)]
    [InlineData("6110:3 1205:", 3, 0, 130101, 0)]
    public void PassedNextAndOpenAgree(string levels, int difficulty, int lastPassed, int next, int lastOpen)
    {
        var standing = After(levels);
        var waves = Rows.Waves.Values.Where(wave => wave.GetDifficult() == difficulty).Select(wave => wave.Key).ToList();

        // Passed and open battles must each be an unbroken run from the start of the road, so one
        // key describes the whole set, and 0 means none. After "1101:3,3,0" the third battle is
        // not passed and is still the next, yet 110201 is already open. At the end of a road
        // NextWave stays on the last battle.
        Assert.Equal(waves.Where(key => key <= lastPassed), waves.Where(standing.IsPassed));
        Assert.Equal(waves.Where(key => key <= lastOpen), waves.Where(key => standing.IsOpen(key, TopLevel, Settings)));
        Assert.Equal(next, standing.NextWave(difficulty)!.Key);
    }

    [Fact]
    public void NoBattleLooksLikeTheOneBeforeIt()
    {
        var looks = Rows.Waves.Values.ToDictionary(wave => wave.Key, wave => (wave.MapName, wave.MainHeroBirthPos[0], wave.Hour));
        // Compares within a level only: for 110201 the key before is 110200, which does not exist,
        // and the default look equals no real one.
        Assert.DoesNotContain(looks, look => looks.GetValueOrDefault(look.Key - 1) == look.Value);
    }

    /// <summary>What has won one battle should not win the next one, too.</summary>
    [Fact]
    public void NoStrayEndsTwoBattlesInARowOrThreeOfFive()
    {
        const int Near = 5, Often = 3;
        foreach (var road in Rows.Waves.Values.GroupBy(wave => wave.GetDifficult()))
        {
            var ends = road.OrderBy(wave => wave.Key).Select(wave => (wave.Key, Stray: LastOf(wave))).ToList();
            Assert.DoesNotContain(ends.Zip(ends.Skip(1)), pair => pair.First.Stray == pair.Second.Stray);
            // Looks at five battles from each one on; near the end of the road there are fewer. A,
            // B, A, C, A would fail, though no two neighbours are alike.
            Assert.DoesNotContain(ends.Index(), first =>
                ends.Skip(first.Index).Take(Near).Count(end => end.Stray == first.Item.Stray) >= Often);
        }
    }

    /// <summary>
    /// The progress is enough for the second difficulty, so there the level decides, with 15 as the
    /// first that will do. Numbers outside the known difficulties are closed even at the top level.
    /// </summary>
    [Theory]
    [InlineData(0, TopLevel, false)]
    [InlineData(1, 1, true)]
    [InlineData(2, 14, false)]
    [InlineData(2, 15, true)]
    [InlineData(5, TopLevel, false)]
    public void ADifficultyWaitsForThePlayersLevel(int difficulty, int level, bool isOpen) =>
        Assert.Equal(isOpen, After("1105:1").IsDifficultyOpen(difficulty, level, Settings));

    [Fact]
    public void AWaveThatIsSentAloneDoesNotTakeProgressBack()
    {
        var standing = After("1102:1,1,1,1");
        standing.Apply(JsonValue.Parse("""{"chapterId":1102,"waves":[{"id":2,"star":3}]}"""));

        // The message replaces one wave and keeps the others: 1 + 3 + 1 + 1 = 6 stars, and the
        // fifth battle is still next.
        Assert.Equal((110205, 6), (standing.NextWave(1)!.Key, standing.Stars(1102)));
    }

    [Fact]
    public void OnlyABossIsFreeAndOnlyUntilItIsBeaten()
    {
        Assert.True(After("1101:3").Costs(Rows.Waves[110102]));
        Assert.False(After("1101:3,3").Costs(Rows.Waves[110103]));
        // A single star is enough for the boss to count as beaten and to cost something again.
        Assert.True(After("1101:3,3,1").Costs(Rows.Waves[110103]));
    }

    /// <summary>The times count from the deadline.</summary>
    [Theory]
    [InlineData("3,3,2", 0, -1, 0, None)]
    [InlineData("3,3,2", 0, 0, 0, Time)]
    [InlineData("3,3,3", 0, 500, 0, Get)]
    [InlineData("3,3,3", 1, 500, 0, Supply)]
    [InlineData("3,3,2", 0, 500, 1, Got)]
    public void TheTimedRewardFollowsStarsAndDeadline(string stars, long fullAt, long now, int taken, StoryLimitStartRewardType state)
    {
        // The deadline is 259,200 seconds, or three days, after the opening. The deadline itself
        // is already too late for missing stars, but stars completed in that very second still
        // earn the full reward, even if it is fetched later. One second more leaves only Supply,
        // and a reward that was taken stays Got whatever the stars.
        const long Opened = 1_700_000_000, Deadline = 1_700_259_200;
        var standing = new StoryStanding(Rows);
        standing.Apply(Progress($"1101:{stars}").Add("openTime", Opened).Add("fullStartTime", Deadline + fullAt).Add("recvChapter", taken));

        Assert.Equal(state, standing.RewardState(Rows.Levels[1101], Deadline + now));
    }

    /// <summary>The boss who sets out last, or the stray of whom the lord has most to fear in the last seconds.</summary>
    private static int LastOf(StoryChapterWaveEntity wave)
    {
        const float Last = 8;
        // Only if the round with the latest start consists of the wave's boss is the answer
        // settled here.
        if (wave.Waves.MaxBy(static round => round.ConditionParam)!.MonsterId is var last && last == wave.IsBoss)
            return last;
        // Strays of a round follow each other at its interval: a start at 30 with an interval of 2
        // sends three of them at 30, 32 and 34.
        var sent = wave.Waves.SelectMany(round => Enumerable.Range(0, round.MonsterNum)
            .Select(number => (Stray: round.MonsterId, At: round.ConditionParam + number * round.IntervalTime))).ToList();
        // Of those sent in the last 8 seconds, number times attack decides: five with 10 make 50
        // and outweigh two with 20.
        return sent.Where(next => next.At >= sent.Max(last => last.At) - Last).GroupBy(next => next.Stray)
            .MaxBy(strays => strays.Count() * HarmOf(strays.Key))!.Key;
    }

    private static float HarmOf(int stray) => PackagedTables.Shipped.Load<GameConfigMonster>().Root.First(row => row.Id == stray)
        .BaseBattleProp.First(prop => prop.Attr == AttributeType.Attack).Value;

    /// <summary>
    /// Levels are applied in the order written, and an empty text gives the standing of a new
    /// player.
    /// </summary>
    private static StoryStanding After(string levels)
    {
        var standing = new StoryStanding(Rows);
        foreach (var level in levels.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            standing.Apply(Progress(level));
        return standing;
    }

    private static JsonValue Progress(string level)
    {
        // "1101:3,3,0" becomes 1101, 3, 3, 0: the level, then stars for the waves 1, 2 and 3.
        // Empty parts are dropped, so "1101:" is a level without any waves.
        var numbers = level.Split([':', ','], StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToList();
        var waves = numbers.Skip(1).Select((stars, index) => new JsonValue { ["id"] = index + 1, ["star"] = stars });
        return new() { ["chapterId"] = numbers[0], ["waves"] = JsonValue.Array(waves) };
    }
}
