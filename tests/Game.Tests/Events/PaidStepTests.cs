using Sixways.LocalServer;

namespace Sixways.Game.Tests.Events;

/// <summary>
/// What has been paid is counted in points, and shown in acorns. Whoever has paid the acorns that a step names has reached it, whatever he
/// has bought, and reads as many as he has paid.
/// </summary>
public sealed class PaidStepTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverHasPaidTheAcornsOfAStepHasReachedIt()
    {
        var steps = CalendarEvent.All.Where(occasion => occasion.Kind == EventKind.Payments).SelectMany(occasion => occasion.Steps)
            .Select(step => step.Value)
            .Concat(Tables.Load<GameConfigRechargeBonus>().Root.Where(day => day.Gear > 0).Select(day => (int)day.Target))
            .Concat(Tables.Load<GameConfigSingleRecharge>().Root.Select(row => (int)row.Target))
            .Concat(Tables.Load<GameConfigGrowthFeast>().Root.Select(row => (int)row.Target))
            .Concat(Tables.Load<GameConfigPayEvent>().Root.Select(row => (int)row.Target)).Where(target => target > 0).Distinct().ToList();
        var (fewest, most) = PointsFor(steps.Max(Acorns));

        Assert.True(steps.Count > 8);
        Assert.Empty(
            from step in steps
            where fewest[Acorns(step)] < step
            select $"{Acorns(step)} acorns may bring {fewest[Acorns(step)]} of {step} points");
        Assert.Empty(
            from paid in Enumerable.Range(1, fewest.Length - 1)
            where Acorns(fewest[paid]) != paid || Acorns(most[paid]) != paid
            select $"{paid} acorns paid read as {Acorns(fewest[paid])} to {Acorns(most[paid])}");
    }

    /// <summary>The Big Wheel names its steps in diamonds.</summary>
    [Fact]
    public void NoDiamondIsWorthLessThanAPoint() => Assert.Empty(
        Sheet.Lines("products").Where(line => line.Int("score") < line.Int("diamonds")).Select(line => line["name"]));

    private static int Acorns(int points) => int.Parse(GameUtil.GetDiamonToMoney(points));

    /// <summary>What purchases of so many acorns in all bring at least, and at most.</summary>
    private static (int[] Fewest, int[] Most) PointsFor(int acorns)
    {
        var products = Sheet.Lines("products").Select(line => (Price: line.Int("price"), Score: line.Int("score"))).Distinct().ToList();
        var (fewest, most) = (new int[acorns + 1], new int[acorns + 1]);
        for (var paid = 1; paid <= acorns; paid++)
        {
            var last = products.FindAll(product => product.Price <= paid);
            fewest[paid] = last.Min(product => fewest[paid - product.Price] + product.Score);
            most[paid] = last.Max(product => most[paid - product.Price] + product.Score);
        }
        return (fewest, most);
    }
}
