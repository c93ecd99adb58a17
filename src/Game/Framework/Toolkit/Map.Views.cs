/*
 * Exposes the map's entries, keys and values by walking its slots. Enumerators remember the map's
 * generation and throw once it has moved on, while the key and value views hold no copy and read
 * the map afresh on each call.
 */
using System.Collections;

namespace Sixways.Game.Framework.Quil;

public sealed partial class Map<TKey, TValue>
{
    public ICollection<TKey> Keys => new View<TKey>(this, pair => pair.Key, ContainsKey);

    /// <summary>
    /// Looks through the entries one by one, whereas the key view uses the hash lookup.
    /// </summary>
    public ICollection<TValue> Values => new View<TValue>(this, pair => pair.Value, value => this.Any(pair => Equals(pair.Value, value)));

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => new Enumerator(this);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int index) => this.ToList().CopyTo(array, index);

    private sealed class Enumerator(Map<TKey, TValue> map) : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        /// <summary>
        /// Setting the value of an existing key also raises the map's generation, so even that ends
        /// a running foreach with an exception.
        /// </summary>
        private readonly int generation = map.generation;
        private int slot = NoSlot;
        private bool hasEnded;

        /// <summary>
        /// Checks for changes first, then for a position, so it throws before the first MoveNext
        /// and after the last.
        /// </summary>
        public KeyValuePair<TKey, TValue> Current => Unchanged.touchedSlots > 0 && slot != NoSlot
            ? new(map.slots[slot].Key, map.slots[slot].Value)
            : throw new InvalidOperationException("The enumerator stands on no entry.");

        object IEnumerator.Current => Current;

        private Map<TKey, TValue> Unchanged => generation == map.generation ? map : throw new InvalidOperationException("out of sync");

        public bool MoveNext()
        {
            // After the end the slot is NoSlot again, which would restart the walk; beginning at
            // touchedSlots instead keeps further calls returning false.
            slot = Unchanged.OccupiedAfter(hasEnded ? map.touchedSlots : slot);
            hasEnded = slot == NoSlot;
            return !hasEnded;
        }

        public void Reset()
        {
            _ = Unchanged;
            (slot, hasEnded) = (NoSlot, false);
        }

        public void Dispose()
        {
        }
    }

    private sealed class View<T>(Map<TKey, TValue> map, Func<KeyValuePair<TKey, TValue>, T> part, Func<T, bool> contains) : ICollection<T>
    {
        public int Count => map.Count;
        public bool IsReadOnly => true;

        public bool Contains(T item) => contains(item);
        /// <summary>
        /// Lists the map's entries and not the view itself, since ToList on a collection calls its
        /// CopyTo and would recurse without end.
        /// </summary>
        public void CopyTo(T[] array, int arrayIndex) => map.Select(part).ToList().CopyTo(array, arrayIndex);
        public IEnumerator<T> GetEnumerator() => map.Select(part).GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
        public void Add(T item) => throw new NotSupportedException();
        public bool Remove(T item) => throw new NotSupportedException();
        public void Clear() => throw new NotSupportedException();
    }
}
