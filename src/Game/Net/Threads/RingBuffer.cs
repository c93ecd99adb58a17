using System.Diagnostics.CodeAnalysis;

namespace Sixways.Game.Net;

/// <summary>A bounded queue without locks, for one thread that appends and one that takes. Neither ever waits.</summary>
public sealed class RingBuffer<T>(int capacity) where T : class
{
    private readonly T?[] entries = new T?[BitOperations.RoundUpToPowerOf2((uint)Math.Max(2, capacity))];
    private long appended;
    private long taken;

    public int Capacity => entries.Length;

    public int Count => (int)(Volatile.Read(ref appended) - Volatile.Read(ref taken));

    /// <summary>False when the ring is full.</summary>
    public bool TryEnqueue(T item)
    {
        if (Count == Capacity)
            return false;
        Slot(appended) = item;
        Volatile.Write(ref appended, appended + 1);
        return true;
    }

    public bool TryDequeue([NotNullWhen(true)] out T? item)
    {
        item = Count == 0 ? null : Interlocked.Exchange(ref Slot(taken), null);
        if (item is null)
            return false;
        Volatile.Write(ref taken, taken + 1);
        return true;
    }

    private ref T? Slot(long sequence) => ref entries[sequence & (Capacity - 1)];
}
