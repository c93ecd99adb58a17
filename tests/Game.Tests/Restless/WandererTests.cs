/*
 * Lets one wanderer per seed play the game, or plays again the script that FIND names, and fails
 * with a shortened script of what was found.
 */
namespace Sixways.Game.Tests.Restless;

/// <summary>What a wanderer finds lies in out/finds, as a short script. FIND=out/finds/7.txt ./test Restless plays it again.</summary>
public sealed class WandererTests
{
    private const int UsualPlayers = 4, UsualSteps = 250, LongSteps = 600;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private static string? Script => Environment.GetEnvironmentVariable("FIND");

    /// <summary>
    /// With a script there is a single case, and its seed 0 goes unused.
    /// </summary>
    public static TheoryData<int> Players => Script == null ? Seeds.Usually(UsualPlayers) : [0];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingThatCanBeDoneIsBroken(int seed)
    {
        var find = Script != null ? Find.Read(Script) : new Wanderer(seed).Wander(Seeds.AreMany ? LongSteps : UsualSteps);
        // The test passes when nothing was found, and also when Shortened gives null.
        if (find?.Shortened(Patience) is { } shortened)
            Assert.Fail(
                $"\n{shortened}\n\nTo play it again, and shorten it further: FIND={shortened.Save(Script ?? $"{seed}")} ./test Restless");
    }
}
