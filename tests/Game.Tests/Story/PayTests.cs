namespace Sixways.Game.Tests.Story;

/// <summary>What the story's battles pay for what they cost.</summary>
public sealed class PayTests
{
    private static readonly ILookup<int, StoryChapterWaveEntity> Roads = PackagedTables.Shipped.Lookup<StoryTables>().Waves.Values
        .Where(wave => wave.RewardInfo.Count > 0).OrderBy(wave => wave.Key).ToLookup(wave => wave.GetDifficult());

    /// <summary>Whoever has tickets left takes them to the hardest road that he can win.</summary>
    [Theory]
    [InlineData(KnapsackType.Coin)]
    [InlineData(KnapsackType.HeroExp)]
    [InlineData(KnapsackType.PlayerExp)]
    [InlineData(KnapsackType.SuzerainExp)]
    public void EachBattlePaysAtLeastAsWellForATicketAsAnyEasierOne(int treasure)
    {
        var pays = Roads.Where(road => road.Key > 1).SelectMany(road => road)
            .Select(wave => (wave.Key, Pay: (double)Amount(wave, treasure) / Tickets(wave))).ToList();

        Assert.All(pays.Zip(pays.Skip(1)), pair => Assert.True(pair.First.Pay <= pair.Second.Pay * 1.001, $"{pair}"));
    }

    /// <summary>Tickets buy something: strays of the same level pay less where none are asked for.</summary>
    [Fact]
    public void ABattleThatCostsTicketsPaysMoreThanAFreeOneAgainstSuchStrays()
    {
        var free = Roads[1].ToList();
        foreach (var wave in Roads.Where(road => road.Key > 1).SelectMany(road => road))
        {
            var alike = free.Last(other => other.LevelRatio <= wave.LevelRatio);
            Assert.True(Amount(wave, KnapsackType.Coin) > Amount(alike, KnapsackType.Coin), $"{wave.Key} pays less than {alike.Key}.");
        }
    }

    private static int Amount(StoryChapterWaveEntity wave, int item) => wave.RewardInfo.Single(reward => reward.Type == item).Num;

    private static int Tickets(StoryChapterWaveEntity wave) => wave.CostInfo.Single(cost => cost.Type != KnapsackType.Power).Num;
}
