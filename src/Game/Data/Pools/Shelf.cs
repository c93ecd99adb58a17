namespace Sixways.Game.Data;

/// <summary>Hidden objects that wait to be used again, the oldest first.</summary>
internal sealed class Shelf
{
    private readonly Queue<SceneObject> waiting = [];

    public int Count => waiting.Count;

    public bool Holds(SceneObject item) => !item.Active && waiting.Contains(item);

    /// <summary>Hides the object and keeps it; one that is here already is not kept twice.</summary>
    public void Put(SceneObject item)
    {
        if (!Holds(item))
            waiting.Enqueue(item);
        item.Active = false;
    }

    /// <summary>Passes over what was destroyed while it waited, with its parent or its scene.</summary>
    public SceneObject? Take()
    {
        while (waiting.TryDequeue(out var item))
        {
            if (item.Alive())
                return item;
        }
        return null;
    }
}
