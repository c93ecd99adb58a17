/*
 * Checks the ranking of a world boss as the client keeps it, and the rules for a wild boss's
 * chests. A full ranking from the server is the base, and single blows reported afterwards are
 * added to it until the next full one replaces it. The chest rules are plain functions of
 * settings, which small helpers build from strings, as they do the server's answers. No server
 * runs here.
 */
namespace Sixways.Game.Tests.Bosses;

public sealed class RankingTests : HeadlessTest
{
    [Fact]
    public void BlowsBetweenTwoLoadsMoveTheRankingOnceEach()
    {
        PlayerInfo.Instance.NetLoadInfo(new JsonValue { ["gpId"] = "me", ["createdAt"] = 0 });
        var ranking = new WorldBossHurtRank();
        // Without a loaded ranking there is nothing to add to, so this blow leaves no row.
        ranking.Add([Blow("me", 5, at: 99)]);
        Assert.Empty(ranking.Rows);
        ranking.Load(Told(0, 0, Row("a", 500), Row("b", 900), Row("me", 700)), now: 100);
        Assert.Equal(["b", "me", "a"], ranking.Rows.Select(row => row.gpId));

        // The ranking was loaded at 100, so the blow at 100 is already in it and only later ones
        // count: a rises from 500 to 800, and c enters with 750.
        ranking.Add([Blow("a", 1000, at: 100), Blow("a", 300, at: 101), Blow("c", 750, at: 101)]);
        // The blow of a at 101 comes a second time and must not count again. With 700 + 200 the
        // player draws level with b, who stays ahead.
        ranking.Add([Blow("a", 300, at: 101), Blow("me", 200, at: 102)]);

        Assert.Equal([("b", 900), ("me", 900), ("a", 800), ("c", 750)], ranking.Rows.Select(row => (row.gpId, row.injury)));
        Assert.Equal((2, 900), (ranking.MyRank, ranking.MyDamage));
        // The player is not among these rows, so place and damage come from the answer's own
        // fields. The next blow builds on them: 400 + 700 = 1100 passes a's 1000.
        ranking.Load(Told(70, 400, Row("a", 1000)), now: 200);
        Assert.Equal((70, 400), (ranking.MyRank, ranking.MyDamage));
        ranking.Add([Blow("me", 700, at: 201)]);
        Assert.Equal((1, 1100), (ranking.MyRank, ranking.MyDamage));
        ranking.Load(Told(0, 0), now: 300);
        Assert.Equal((0, 0), (ranking.Rows.Count, ranking.MyRank));
    }

    // Up to three members go by the list; of twenty, the first tenth and the first half are paid.
    [Theory]
    [InlineData(2, 3, 2)]
    [InlineData(3, 3, 0)]
    [InlineData(0, 3, 0)]
    [InlineData(2, 20, 5)]
    [InlineData(3, 20, 3)]
    [InlineData(10, 20, 3)]
    [InlineData(11, 20, 0)]
    public void ChestsGoByRank(int rank, int members, int chests) => Assert.Equal(chests, WildBossShare.ChestsFor(
        Settings(("wildBossRewardBoxTopPlayers", "3"), ("wildBossTop3Reward", "[3,2]"),
            ("wildBossRewardRange", """[{"start":0,"end":0.1,"boxCount":5},{"start":0.1,"end":0.5,"boxCount":3}]""")),
        rank, members));

    /// <summary>
    /// Begun minutes count: 3001 seconds are 51 minutes, and 51 × 100 / 60 is 85; for 59 seconds
    /// 1.67 becomes 1. The row of 1250 seconds pins the rounding, as 21 × 120 / 40 is 63 on paper
    /// and 62 is expected. A rest of zero costs nothing.
    /// </summary>
    [Theory]
    [InlineData(3001, 60, 100, 85)]
    [InlineData(59, 60, 100, 1)]
    [InlineData(3600, 60, 100, 100)]
    [InlineData(0, 60, 100, 0)]
    [InlineData(1250, 40, 120, 62)]
    [InlineData(1250, 0, 120, 0)]
    public void AChestThatIsOpenedEarlyCostsByTheMinute(int seconds, int rest, int most, int price) =>
        Assert.Equal(price, WildBossShare.PriceOfHaste(
            Settings(("wildBossOpenBoxCdTime", $"{rest}"), ("wildBossOpenBoxMaxCost", $"{most}")), seconds));

    private static GameSettings Settings(params (string Key, string Value)[] values) => new(new SettingValues(new GameConfigValues
    {
        Root = { values.Select(value => new ValuesEntity { Key = value.Key, Value = value.Value }) },
    }));

    private static JsonValue Told(int rank, long injury, params JsonValue[] rows) =>
        new() { ["myRank"] = rank, ["myInjury"] = injury, ["rankInfo"] = JsonValue.Array(rows) };

    private static JsonValue Row(string id, long injury) => new() { ["gpId"] = id, ["name"] = id, ["injury"] = injury };

    private static WorldBossHurtInfo Blow(string id, long injury, long at) => new(id, id, injury, at);
}
