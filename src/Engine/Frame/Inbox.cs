using System.Diagnostics.CodeAnalysis;

namespace Sixways.Engine;

/// <summary>Hands results to the main thread: what any thread puts in during one frame comes out in the next.</summary>
public sealed class Inbox<T>
{
    private readonly Queue<(long Frame, T Item)> items = [];
    private readonly Lock gate = new();

    public int Count
    {
        get
        {
            lock (gate)
                return items.Count;
        }
    }

    public void Put(T item)
    {
        lock (gate)
            items.Enqueue((FrameLoop.FramesEver, item));
        Outside.Arrived();
    }

    /// <summary>Gives the oldest item of an earlier frame: <c>while (inbox.Take(out var item))</c>.</summary>
    public bool Take([MaybeNullWhen(false)] out T item)
    {
        lock (gate)
        {
            var due = items.TryPeek(out var first) && first.Frame < FrameLoop.FramesEver;
            item = due ? items.Dequeue().Item : default;
            return due;
        }
    }

    public void Clear()
    {
        lock (gate)
            items.Clear();
    }
}
