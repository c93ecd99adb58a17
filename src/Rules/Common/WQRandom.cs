using System.Numerics;

namespace Sixways.Rules;

/// <summary>A 48-bit linear congruential generator. Client and server draw the same numbers from the same seed, bit for bit.</summary>
public sealed class WQRandom
{
    private const ulong Multiplier = 0x5DEECE66D;
    private const ulong Increment = 0xB;
    private const int StateBits = 48;
    private const ulong StateMask = (1UL << StateBits) - 1;

    private ulong state;

    public WQRandom(ulong seed) => Init(seed);

    /// <summary>Draws since seeding. Those with a power of two as their bound are not counted.</summary>
    public int Count { get; set; }

    /// <summary>Hears a line for every counted draw. Without a listener no text is built.</summary>
    public Action<string>? Trace { get; set; }

    public void Init(ulong seed)
    {
        state = (seed ^ Multiplier) & StateMask;
        Count = 0;
    }

    /// <summary>A number from 0 to below <paramref name="n"/>.</summary>
    public int NextInt(int n)
    {
        if (n <= 0)
            throw new ArgumentException("n must be positive");
        if (BitOperations.IsPow2(n))
            return (int)((long)n * Next(31) >> 31);

        int bits, value;
        do
        {
            bits = Next(31);
            value = bits % n;
        }
        // The sum overflows in the last, incomplete block of n values, which would favour the small ones.
        while (unchecked(bits - value + (n - 1)) < 0);
        Count++;
        Trace?.Invoke($"count :{Count}    val:{value}");
        return value;
    }

    /// <summary>A number from 0 to below 1.</summary>
    public double NextDouble()
    {
        var value = (((long)Next(26) << 27) + Next(27)) / (double)(1L << 53);
        Count++;
        Trace?.Invoke($"count :{Count}    ret:{value}");
        return value;
    }

    private int Next(int bits)
    {
        state = unchecked(state * Multiplier + Increment) & StateMask;
        return (int)(state >> (StateBits - bits));
    }
}
