/*
 * Holds WQRandom to known sequences for fixed seeds, so that a seed gives the same draws in the
 * game as on the server.
 */
namespace Sixways.Game.Tests.Framework;

public sealed class RandomTests
{
    [Theory]
    [InlineData(0ul, 100, new[] { 60, 48, 29, 47, 15 }, 5)]
    [InlineData(0ul, 16, new[] { 11, 13, 3, 9, 10 }, 0)]
    [InlineData(0xFFFF_0000_0000_002Aul, 100, new[] { 30, 63, 48, 84, 70 }, 5)]
    public void ASeedGivesTheDrawsOfTheServer(ulong seed, int bound, int[] draws, int counted)
    {
        var random = new WQRandom(seed);
        // A bound of 0 throws without using up a draw: the sequence and Count after it are those
        // of a fresh start.
        Assert.Throws<ArgumentException>(() => random.NextInt(0));
        Assert.Equal(draws, draws.Select(_ => random.NextInt(bound)).ToArray());
        // Five draws below 100 count as 5, five below 16 as 0.
        Assert.Equal(counted, random.Count);
    }

    [Fact]
    public void FractionsToo()
    {
        var random = new WQRandom(0);
        Assert.Equal((0.730967787376657, 0.24053641567148587), (random.NextDouble(), random.NextDouble()));
    }
}
