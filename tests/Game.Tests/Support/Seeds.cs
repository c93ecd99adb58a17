namespace Sixways.Game.Tests.Support;

/// <summary>
/// The luck of tests that play by chance. RESTLESS=20 lets each of them play twenty times and for long, RESTLESS=100-140 with just these
/// seeds.
/// </summary>
public static class Seeds
{
    private static readonly int[] Asked =
        [.. (Environment.GetEnvironmentVariable("RESTLESS") ?? "").Split('-', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    public static bool AreMany => Asked.Length > 0;

    /// <param name="first">The first seed.</param>
    public static TheoryData<int> Usually(int count, int first = 1) => Asked switch
    {
        [var lowest, var highest] => [.. Enumerable.Range(lowest, highest - lowest + 1)],
        [var many] => [.. Enumerable.Range(first, many)],
        _ => [.. Enumerable.Range(first, count)],
    };
}
