/*
 * Checks the small rules by which table rows are read: when a goal is reached, which tier, price
 * or guide step applies, how a weighted draw falls. The tests build rows by hand with just the
 * fields that matter, call the helper and compare with a worked result. They load no packaged
 * table and share no state.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Content;

public sealed class RowRuleTests
{
    /// <summary>
    /// An ordinary goal of 100 is reached from 100 upwards, a rank from 100 downwards. With rank 0
    /// the two kinds of row part: an achievement is not reached, a main quest is.
    /// </summary>
    [Theory]
    [InlineData(1, 99, false, false)]
    [InlineData(1, 100, true, true)]
    [InlineData(TaskRows.RankKind, 100, true, true)]
    [InlineData(TaskRows.RankKind, 101, false, false)]
    [InlineData(TaskRows.RankKind, 0, false, true)]
    public void RanksCountDownwards(int kind, int progress, bool achievement, bool mainLine)
    {
        Assert.Equal(achievement, new AchieveTaskEntity { TaskId = kind, Target = 100 }.IsReached(progress));
        Assert.Equal(mainLine, new MainLineTaskEntity { TaskId = kind, TargetValue = 100 }.IsReached(progress));
    }

    [Fact]
    public void AChainShowsItsFirstUnclaimedTierAndEndsOnItsLast()
    {
        AchieveTaskEntity[] chain = [new() { Id = 1 }, new() { Id = 2 }, new() { Id = 3 }];

        Assert.Equal(2, chain.CurrentTier(new HashSet<int> { 1, 3 })?.Id);
        // With every tier claimed the chain still answers with its last one, not with null.
        Assert.Equal(3, chain.CurrentTier(new HashSet<int> { 1, 2, 3 })?.Id);
    }

    [Fact]
    public void ThePubTakesTheEarlierBandAndAHeroForEachSlot()
    {
        BarTaskRefreshCostEntity[] bands = [Band(1, 5, price: 10), Band(5, 10, price: 20)];
        var task = new BarTaskEntity { Camps = { 1, 1, 3 } };

        // Both bands hold 5, and the one listed first sets the price. Past the last band, at 11,
        // there is no price at all.
        Assert.Equal([10, 20, 20, null], new[] { 5, 6, 10, 11 }.Select(count => bands.GetCostByCount(count)?.Num));
        // A hero fills one slot: camps 1, 1, 3 need two heroes of camp 1, so [1, 3, 3] fails
        // though each camp is there.
        Assert.Equal((false, true), (task.CanBeManned([1, 3, 3]), task.CanBeManned([3, 1, 2, 1])));

        static BarTaskRefreshCostEntity Band(int from, int to, int price) =>
            new() { MinCount = from, MaxCount = to, CostInfo = { new CostInfo { Num = price } } };
    }

    /// <summary>
    /// A row is drawn while the roll is not above the sum of weights so far. With 5, 0, 3 the first
    /// row takes the six rolls 0 to 5, and the last is left with 6 and 7. Roll 0 draws the first
    /// row even if its weight is 0.
    /// </summary>
    [Theory]
    [InlineData(new[] { 5, 0, 3 }, new[] { 0, 0, 0, 0, 0, 0, 2, 2 })]
    [InlineData(new[] { 0, 2 }, new[] { 0, 1 })]
    [InlineData(new[] { 0, 0 }, new[] { 0 })]
    public void AWeightedDrawFavoursItsFirstRow(int[] weights, int[] drawnByRoll)
    {
        var rows = weights.Select(weight => new HeroTrialWaveMonsterEntity { Weight = weight }).ToList();

        Assert.Equal(drawnByRoll, drawnByRoll.Select((_, roll) => rows.IndexOf(rows.DrawByWeight(row => row.Weight, _ => roll)!)));
        Assert.Null(Array.Empty<HeroTrialWaveMonsterEntity>().DrawByWeight(row => row.Weight, _ => 0));
    }

    [Fact]
    public void RowsAreFoundByTwoKeysTheLastOfAlikeOnesInTheFirstOnesPlace()
    {
        (int Kind, int Level, string Name)[] rows = [(2, 1, "a"), (1, 1, "b"), (2, 2, "c"), (2, 1, "d")];

        // Row "d" has the keys of "a" and replaces it, yet keeps its place before "c", hence "dc".
        var map = rows.Nested(row => row.Kind, row => row.Level);

        Assert.Equal("2 1: dc b", $"{string.Join(' ', map.Keys)}: {Names(2)} {Names(1)}");

        string Names(int kind) => string.Concat(map[kind].Values.Select(row => row.Name));
    }

    [Fact]
    public void AStepReadsItsLastParameterAndNonsenseAsNothing()
    {
        (string Key, string Value)[] given = [("box", "1"), ("box", " 2"), ("clear", "yes"), ("time", "soon"), ("key", "Main/Bag")];
        var step = new GuideStepEntity { StartData = { given.Select(pair => new KeyValEntity { Key = pair.Key, Value = pair.Value }) } };

        // The default, 7, serves for a key that is absent. A value that is there but is no number
        // gives 0 instead.
        Assert.Equal((2, 0, 7), (step.GetGameIntByKey("box"), step.GetGameIntByKey("clear", 7), step.GetGameIntByKey("absent", 7)));
        Assert.Equal((0, true, ""), (step.startTime, step.IsWaitUI(), step.passKey));
    }

    [Fact]
    public void AGuideTaskKeepsToItsLevelsItsMainLineAndItsLord()
    {
        var task = new GuideTaskEntity { Id = 1, Level = 3, LevelLimit = 5, Page = "mianlineId|4" };
        // The last step has another Id, so it must not reach the task; if it did, Single below
        // would throw. The step with RoleId 2000 takes the place of the common one for that lord
        // alone.
        GuideStepEntity[] steps = [new() { Id = 1, Path = "common" }, new() { Id = 1, RoleId = 2000, Path = "hers" }, new() { Step = 1 }];

        Assert.Equal([3, 4, 5], Enumerable.Range(1, 9).Where(level => task.IsLevel(level)));
        Assert.Equal((true, false), (task.IsMainLineId(4), task.IsMainLineId(5)));
        // A page without a number matches no main quest, not even 0.
        Assert.False(new GuideTaskEntity { Page = "mianlineId" }.IsMainLineId(0));
        Assert.Equal(["common", "hers"], new[] { 1000, 2000 }.Select(lord => task.StepsFor(lord, steps).Values.Single().Path));
    }
}
