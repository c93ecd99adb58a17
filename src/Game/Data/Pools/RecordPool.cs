namespace Sixways.Game.Data;

/// <summary>The free records of one class, reused oldest first. They come back as they were given: the taker sets every field.</summary>
public abstract class ObjectPool<T> where T : new()
{
    private static readonly Queue<T> Free = [];

    public static T createObject()
    {
        lock (Free)
            return Free.TryDequeue(out var record) ? record : new T();
    }

    public static void reclaimObject(T item)
    {
        lock (Free)
            Free.Enqueue(item);
    }
}
