namespace Sixways.Game.Tests.Bosses;

/// <summary>Real fights beside what the server lets others do who are as strong. <c>scripts/balance modes</c> shows more.</summary>
public sealed class CrowdTests : IDisposable
{
    /// <summary>One battle has more luck than another.</summary>
    private const double Luck = 1.7;

    private readonly TestGame game = new TestGame().Enter();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoeverIsAsStrongAsAMateHurtsEachGuildBossAsMuch() => Compare("guildboss",
        Tables.Load<GameConfigSocietyBoss>().Root.ToDictionary(row => row.Id, row => (double)row.CrowdRatio));

    [Fact]
    public void TheSameHoldsForWildBosses() => Compare("wildboss",
        Tables.Load<GameConfigWildBoss>().Root.ToDictionary(row => row.Id, row => (double)row.CrowdRatio));

    [Fact]
    public void AndForTheWorldBossOfEachDay() => Compare("worldboss",
        Tables.Load<GameConfigWorldBoss>().Root.Where(row => row.Level == 1).ToDictionary(row => row.Id, row => (double)row.CrowdRatio));

    private void Compare(string kind, Dictionary<int, double> ratios)
    {
        const int day = 14;
        var player = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == "keen" && player.Day == day);
        player.Take(game);
        var fights = new ModeFights(game);
        var others = fights.DamageOfOthers();
        Assert.All(ratios, boss =>
        {
            var plan = ModeFights.PlanOfBoss(kind, boss.Key, others);
            var damage = fights.Try(plan, ModeFights.Strongest(player, plan.Towers.Count), Casting.Automatic, seed: 1).Damage;
            Assert.InRange(damage / others / boss.Value, 1 / Luck, Luck);
        });
    }
}
