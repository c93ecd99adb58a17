using Sixways.LocalServer;

namespace Sixways.Game.Tests.Events;

/// <summary>
/// What has been paid is counted in points, and shown in dollars. Whoever sees a full bar has reached the step, whatever he has bought to
/// get there.
/// </summary>
public sealed class PaidStepTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverHasPaidTheDollarsOfAStepHasReachedIt()
    {
        var steps = CalendarEvent.All.Where(occasion => occasion.Kind == EventKind.Payments).SelectMany(occasion => occasion.Steps)
            .Select(step => step.Value)
            .Concat(Tables.Load<GameConfigRechargeBonus>().Root.Where(day => day.Gear > 0).Select(day => (int)day.Target))
            .Concat(Tables.Load<GameConfigGrowthFeast>().Root.Select(row => (int)row.Target))
            .Concat(Tables.Load<GameConfigPayEvent>().Root.Select(row => (int)row.Target)).Where(target => target > 0).Distinct().ToList();
        var sums = SumsUpTo(steps.Max());

        Assert.True(steps.Count > 8);
        Assert.Empty(
            from step in steps
            from sum in sums
            where sum < step && GameUtil.GetDiamonToMoney(sum) == GameUtil.GetDiamonToMoney(step)
            select $"{sum} of {step} points look like ${GameUtil.GetDiamonToMoney(step)}");
    }

    /// <summary>All that payments can add up to.</summary>
    private static List<int> SumsUpTo(int most)
    {
        var scores = Sheet.Lines("products").Select(line => line.Int("score")).Distinct().ToList();
        var isSum = new bool[most + 1];
        isSum[0] = true;
        for (var sum = 1; sum <= most; sum++)
            isSum[sum] = scores.Exists(score => score <= sum && isSum[sum - score]);
        return [.. Enumerable.Range(1, most).Where(sum => isSum[sum])];
    }
}
