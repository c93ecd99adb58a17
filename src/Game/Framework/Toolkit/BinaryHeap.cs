/*
 * Keeps a binary tree in a list, where the children of position p stand at 2p and 2p + 1 and no
 * parent outweighs its child. A dictionary from element to position runs alongside, and Swap
 * updates both together.
 */
namespace Sixways.Game.Framework.Quil;

/// <summary>A priority queue that gives the lightest element first. An element stands in it once; positions count from 1.</summary>
public sealed class BinaryHeap<T> where T : notnull
{
    private readonly List<(T Element, int Weight)> entries = [];
    private readonly Dictionary<T, int> positions = [];

    public int length => entries.Count;

    public bool IsEmpty() => length == 0;

    public void Clear()
    {
        entries.Clear();
        positions.Clear();
    }

    public void Add(T data, int weight)
    {
        // Comes first because it throws on a duplicate, before the list has changed.
        positions.Add(data, length + 1);
        entries.Add((data, weight));
        SiftUp(length);
    }

    public T Pop()
    {
        var lightest = entries[0].Element;
        // The last entry takes the root's place, then sinks below lighter children. Popping an
        // empty heap has already thrown above.
        Swap(1, length);
        entries.RemoveAt(length - 1);
        positions.Remove(lightest);
        for (int position = 1, child = 2; child <= length; position = child, child *= 2)
        {
            if (child < length && WeightAt(child + 1) < WeightAt(child))
                child++;
            if (WeightAt(position) <= WeightAt(child))
                break;
            Swap(position, child);
        }
        return lightest;
    }

    public void Retaxis(T element) => SiftUp(positions[element]);

    public void Retaxis(int index) => SiftUp(index);

    private void SiftUp(int position)
    {
        // Halving finds the parent: from 5 the way up is 2, then 1.
        for (; position > 1 && WeightAt(position) < WeightAt(position / 2); position /= 2)
            Swap(position, position / 2);
    }

    private int WeightAt(int position) => entries[position - 1].Weight;

    private void Swap(int a, int b)
    {
        (entries[a - 1], entries[b - 1]) = (entries[b - 1], entries[a - 1]);
        positions[entries[a - 1].Element] = a;
        positions[entries[b - 1].Element] = b;
    }
}
