/*
 * Checks the mission limits against the balance plan: on each planned day, the missions a player's
 * heroes may try, summed over the heroes, must reach the planned number. Players and plan come
 * from two tab-separated tables and are joined by day; the missions come from the shipped config.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Trials;

public sealed class MirrorConditionTests
{
    private const int TwoMonths = 60, StepsInStar = 5;

    private static readonly string balance = Path.Combine(ProjectTables.Root!, "tests/Balance");

    /// <summary>A reflection may be too strong, but nobody's heroes should lack the stars to try what the plan expects of them.</summary>
    [Theory]
    [InlineData("halfhour")]
    [InlineData("keen")]
    public void HeroesMayTryAllMissionsThatThePlanExpects(string who)
    {
        var missions = PackagedTables.Shipped.Load<GameConfigMirrorTrial>().Root;
        var players = DayPlayer.Load(Path.Combine(balance, "players.tsv")).Where(player => player.Who == who && player.Day <= TwoMonths)
            .ToDictionary(player => player.Day);
        var sheet = File.ReadLines(Path.Combine(balance, "plan.tsv")).Select(line => line.Split('\t')).ToList();
        // Pairs the row of days with this player's row column by column, then drops the two label
        // columns, blank cells and days without a player.
        var plan = sheet.First(line => line[0] == "row").Zip(sheet.First(line => line[0] == "mirror: missions" && line[1] == who)).Skip(2)
            .Where(cell => cell.Second != "" && players.ContainsKey(int.Parse(cell.First))).ToList();

        // Assert.All passes on an empty list, so without this a plan that matches no day would
        // prove nothing.
        Assert.NotEmpty(plan);
        Assert.All(plan, cell => Assert.InRange(MayTry(players[int.Parse(cell.First)]), int.Parse(cell.Second), int.MaxValue));

        // Counting stops at the first mission a hero may not try. Star steps divide as integers:
        // 14 steps give star level 2.
        int MayTry(DayPlayer player) => player.Heroes.Sum(hero => missions
            .TakeWhile(mission =>
                MirrorTrial.MayTry(new() { ["starLevel"] = hero.StarSteps / StepsInStar, ["level"] = player.Level }, mission)).Count());
    }
}
