/*
 * Lets a seeded Wanderer roam the trial screens for 250 steps, once for each seed and group of
 * modes. Nothing is asserted here, so a run fails by what the Wanderer throws.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Trials;

/// <summary>Players who press everything on the screens of the trials, win, lose, leave and come back.</summary>
public sealed class RestlessTrialistTests
{
    private const int Steps = 250;

    /// <summary>
    /// Seed 1 runs even when none are asked for; asking for 3 gives seeds 1, 2 and 3.
    /// </summary>
    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void WhereCampsFight(int seed) => Wander(seed, WndType.MagicTower, WndType.Mirror, WndType.TimeTemple);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void WhereStraysCome(int seed) => Wander(
        seed, WndType.TrialStory, WndType.LostCloister, WndType.HeroTrial, WndType.RandomCheckpoint, WndType.StarBattlefield, WndType.ChaosStory);

    private static void Wander(int seed, params WndType[] modes)
    {
        using var wanderer = new Wanderer(seed, advanced: true, [.. modes.Select(mode => (int)mode)]);
        wanderer.Wander(Steps);
    }
}
