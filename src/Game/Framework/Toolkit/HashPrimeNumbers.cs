/*
 * Picks the first listed size that is large enough, so 25 gives 37, and past the end of the list
 * searches upward by trial division.
 */
namespace Sixways.Game.Framework.Quil;

/// <summary>The sizes that a <see cref="Map{TKey, TValue}"/> grows through.</summary>
public static class HashPrimeNumbers
{
    private static readonly int[] Primes =
    [
        11, 19, 37, 73, 109, 163, 251, 367, 557, 823, 1237, 1861, 2777, 4177, 6247, 9371, 14057, 21089, 31627, 47431, 71143, 106721,
        160073, 240101, 360163, 540217, 810343, 1215497, 1823231, 2734867, 4102283, 6153409, 9230113, 13845163,
    ];

    public static int ToPrime(int atLeast) =>
        atLeast <= Primes[^1] ? Primes.First(prime => prime >= atLeast) : Enumerable.Range(atLeast, int.MaxValue - atLeast).First(IsPrime);

    /// <summary>
    /// The range runs from 2 up to the whole part of the root, as a larger divisor would have a
    /// smaller partner.
    /// </summary>
    private static bool IsPrime(int number) => Enumerable.Range(2, (int)Math.Sqrt(number) - 1).All(divisor => number % divisor != 0);
}
