namespace Sixways.Game.Tests.Bosses;

/// <summary>Real fights beside what the server lets others do who are as strong. <c>scripts/balance modes</c> shows more.</summary>
public sealed class CrowdTests : IDisposable
{
    /// <summary>One battle has more luck than another: so much is left of it in a day's, and in the few against one boss.</summary>
    private const double LuckOfADay = 1.25, LuckOfABoss = 1.35;

    private static readonly int[] days = [1, 2, 3, 30, 180];

    private readonly TestGame game = new TestGame().Enter();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverIsAsStrongAsAMateHurtsEachGuildBossAsMuchOnAnyDay() => Compare("guildboss");

    [Fact]
    public void TheSameHoldsForWildBosses() => Compare("wildboss");

    [Fact]
    public void AndForTheWorldBossOfEachWeekday() => Compare("worldboss");

    private void Compare(string kind)
    {
        var fights = new ModeFights(game);
        var found = new List<(int Day, int Boss, double Ratio)>();
        foreach (var player in DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .Where(player => player.Who == "keen" && days.Contains(player.Day)))
        {
            player.Take(game);
            var others = fights.DamageOfOthers(kind);
            foreach (var (boss, ratio) in ModeFights.CrowdRatios(kind))
            {
                var plan = ModeFights.PlanOfBoss(kind, boss, others);
                var damage = fights.Try(plan, fights.Hardest(player, plan), Casting.Automatic, seed: 1).Damage;
                found.Add((player.Day, boss, damage / others / ratio));
            }
        }
        AssertEven(found.ToLookup(fight => $"{kind} on day {fight.Day}", fight => fight.Ratio), LuckOfADay);
        AssertEven(found.ToLookup(fight => $"{kind} {fight.Boss}", fight => fight.Ratio), LuckOfABoss);
    }

    private static void AssertEven(ILookup<string, double> ratios, double luck) => Assert.All(ratios, fights =>
    {
        var ratio = Math.Exp(fights.Average(Math.Log));
        Assert.True(ratio > 1 / luck && ratio < luck, $"{fights.Key}: {ratio:0.00} times what the others do");
    });
}
