namespace Sixways.Game.Tests.Story.Road;

/// <summary>Real fights of the player whom the road has made. <c>scripts/balance</c> shows all of them.</summary>
public sealed class BalanceTests : IDisposable
{
    private const float ThreeStars = 0.9f;

    private static readonly int[] Tight = [110503, 111003, 210503, 211003, 310503, 311003];

    private readonly TestGame game = new TestGame().Enter();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ThreeRoadsPayForThemselvesAndOnlyTheirTightBattlesCostStars()
    {
        var walk = new RoadWalk(game);

        var bosses = walk.Battles(lastRoad: 3).Where(wave => wave.ImBoss())
            .ToDictionary(wave => wave.Key, wave => walk.Try(wave, Casting.Automatic));

        Assert.Equal((0, 0, 25), (walk.Sweeps, walk.HoursWaited, PlayerInfo.Instance.Level));
        Assert.All(bosses.Values, health => Assert.True(health > 0));
        // One lucky blow may decide a single battle, so a few may fall either way.
        Assert.InRange(Tight.Count(key => bosses[key] < ThreeStars), Tight.Length - 2, Tight.Length);
        Assert.InRange(bosses.Keys.Except(Tight).Count(key => bosses[key] < ThreeStars), 0, 3);
    }

    [Fact]
    public void SirNobodyStopsWhoeverHasRaisedNobodyAndCastingSavesStarsBefore()
    {
        var walk = new RoadWalk(game, raises: false);

        var fights = walk.Battles(lastRoad: 1).TakeWhile(wave => wave.Key <= Tight[0])
            .Select(wave => (Idle: walk.Try(wave, Casting.Nobody), Casting: walk.Try(wave, Casting.ByHand))).ToList();

        Assert.Equal((0, 0), fights[^1]);
        Assert.All(fights.SkipLast(1), fight => Assert.True(fight.Casting > 0));
        Assert.True(fights.Count(fight => fight.Casting >= ThreeStars) >= 2 * fights.Count(fight => fight.Idle >= ThreeStars));
    }
}
