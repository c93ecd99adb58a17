/*
 * Stores entries in one slot array and chains those that share a bucket through their Next links.
 * Reads go through Find; the indexer's setter, which Add also uses, calls Insert when Find comes
 * back empty. Removed slots form a free list that Insert uses up before it touches a new slot.
 * Growth rebuilds the chains but leaves entries in their slots, so a cursor keeps its place. Each
 * change raises the generation, which enumerators check.
 */
using System.Diagnostics.CodeAnalysis;

namespace Sixways.Game.Framework.Quil;

/// <summary>A hash map with a cursor of its own. Entries come out in slot order: a new one takes the slot that was freed last.</summary>
public sealed partial class Map<TKey, TValue> : IReadOnlyCollection<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    /// <summary>
    /// HashFlag is the sign bit, set in every stored hash so that none is 0, the mark of a free
    /// slot.
    /// </summary>
    private const int InitialSize = 10, NoSlot = -1, HashFlag = int.MinValue;
    private const float LoadFactor = 0.9f;

    private int[] buckets = [];
    private Slot[] slots = [];
    /// <summary>
    /// Slots from touchedSlots on have not been used since the last clearing; those below it are
    /// occupied or on the free list.
    /// </summary>
    private int touchedSlots, generation, emptySlot = NoSlot, cursor = NoSlot;
    private bool isWalking;

    public Map(int capacity = InitialSize, IEqualityComparer<TKey>? comparer = null)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(capacity);
        Comparer = comparer ?? EqualityComparer<TKey>.Default;
        // Leaves room for the load factor: a capacity of 10 gives 12 slots, of which 10 may fill
        // before the map grows.
        Resize((int)(capacity / LoadFactor) + 1);
    }

    public Map(IEqualityComparer<TKey>? comparer) : this(InitialSize, comparer)
    {
    }

    public Map(IReadOnlyCollection<KeyValuePair<TKey, TValue>> mapContainer, IEqualityComparer<TKey>? comparer = null)
        : this(mapContainer?.Count ?? throw new ArgumentNullException(nameof(mapContainer)), comparer)
    {
        // Add throws if two keys of the source are equal under this map's comparer.
        foreach (var (key, value) in mapContainer)
            Add(key, value);
    }

    public Map(IReadOnlyList<TKey> keyList, IReadOnlyList<TValue> valList) : this(keyList.Count)
    {
        if (keyList.Count != valList.Count)
            throw new ArgumentException("Key of the number not equal to value of the number");
        foreach (var (key, value) in keyList.Zip(valList))
            Add(key, value);
    }

    public IEqualityComparer<TKey> Comparer { get; }

    public int Count { get; private set; }

    public int TableSize => slots.Length;

    public TKey Key => UnderCursor(nameof(Key)).Key;

    public TValue Value => UnderCursor(nameof(Value)).Value;

    public TValue this[TKey key]
    {
        get => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException();
        set
        {
            // The slot is settled before the array is indexed, because Insert may put a larger
            // array in its place. A key already present keeps its stored instance.
            var slot = Find(key) is not NoSlot and var present ? present : Insert(key);
            slots[slot].Value = value;
            generation++;
        }
    }

    /// <summary>
    /// The right side is evaluated before the setter runs, so a duplicate throws with the map
    /// unchanged.
    /// </summary>
    public void Add(TKey key, TValue value) =>
        this[key] = ContainsKey(key) ? throw new ArgumentException("The key is in the map already.", nameof(key)) : value;

    public bool ContainsKey(TKey key) => Find(key) != NoSlot;

    public bool ContainsValue(TValue value) => Values.Contains(value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var slot = Find(key);
        value = slot == NoSlot ? default : slots[slot].Value;
        return slot != NoSlot;
    }

    public bool Remove(TKey key)
    {
        var slot = Find(key);
        if (slot == NoSlot)
            return false;
        // The reference points at the bucket's head or at the Next of the slot before, so one
        // assignment unlinks the entry in either case.
        ref var link = ref BucketOf(slots[slot].Hash);
        while (link != slot)
            link = ref slots[link].Next;
        link = slots[slot].Next;
        // Wiping the slot lets go of key and value and sets the hash to 0. It must follow the
        // unlinking, which still reads the old Next. After slots 2 and 5 are freed in turn, 5 is
        // reused first.
        slots[slot] = new Slot { Next = emptySlot };
        emptySlot = slot;
        Count--;
        generation++;
        return true;
    }

    public void Clear()
    {
        Array.Fill(buckets, NoSlot);
        Array.Clear(slots);
        (Count, touchedSlots, emptySlot) = (0, 0, NoSlot);
        generation++;
    }

    /// <summary>Empties the map and gives it exactly so many slots.</summary>
    public void Reset(int size)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(size);
        Clear();
        // Resizing to fewer slots would cut entries off, so the map is cleared first.
        Resize(Math.Max(size, 1));
    }

    /// <summary>Starts a walk with the cursor. Unlike an enumerator, it lets the map change on the way.</summary>
    public void Begin() => (isWalking, cursor) = (true, NoSlot);

    public bool Next()
    {
        // Goes by slot number, so an entry added during the walk is met only if its slot lies
        // ahead of the cursor.
        cursor = OccupiedAfter(cursor);
        // Once the walk has run out, Key and Value throw until Begin is called again.
        isWalking &= cursor != NoSlot;
        return cursor != NoSlot;
    }

    private Slot UnderCursor(string member) =>
        !isWalking ? throw new InvalidOperationException($"{member} must access in iterator")
        : cursor < 0 || cursor >= touchedSlots ? throw new IndexOutOfRangeException("iterator invalid")
        : slots[cursor];

    private int OccupiedAfter(int slot)
    {
        while (++slot < touchedSlots)
        {
            if (slots[slot].Hash != 0)
                return slot;
        }
        return NoSlot;
    }

    private int HashOf(TKey key) => Comparer.GetHashCode(key ?? throw new ArgumentNullException(nameof(key))) | HashFlag;

    /// <summary>
    /// The sign bit is taken off so that the remainder cannot be negative.
    /// </summary>
    private ref int BucketOf(int hash) => ref buckets[(hash & int.MaxValue) % buckets.Length];

    private int Find(TKey key)
    {
        var hash = HashOf(key);
        var slot = BucketOf(hash);
        // Comparing the stored hashes first spares most calls to the comparer.
        while (slot != NoSlot && !(slots[slot].Hash == hash && Comparer.Equals(slots[slot].Key, key)))
            slot = slots[slot].Next;
        return slot;
    }

    private int Insert(TKey key)
    {
        // Counts the new entry before checking the limit: the 11th entry in 12 slots asks for at
        // least 25 and gets 37.
        if (++Count > Math.Max(1, (int)(TableSize * LoadFactor)))
            Resize(HashPrimeNumbers.ToPrime(2 * TableSize + 1));
        var slot = emptySlot;
        if (slot == NoSlot)
            slot = touchedSlots++;
        else
            emptySlot = slots[slot].Next;
        slots[slot] = new Slot { Hash = HashOf(key), Key = key };
        Chain(slot);
        return slot;
    }

    private void Chain(int slot)
    {
        // The new entry becomes the head of its chain.
        ref var first = ref BucketOf(slots[slot].Hash);
        slots[slot].Next = first;
        first = slot;
    }

    private void Resize(int size)
    {
        Array.Resize(ref slots, size);
        buckets = new int[size];
        Array.Fill(buckets, NoSlot);
        // Only occupied slots are chained anew, since free ones use Next for the free list, which
        // thus survives the growth.
        for (var slot = OccupiedAfter(NoSlot); slot != NoSlot; slot = OccupiedAfter(slot))
            Chain(slot);
    }

    /// <summary>A free slot has the hash 0, and its link leads on through the free list.</summary>
    private struct Slot
    {
        public int Hash, Next;
        public TKey Key;
        public TValue Value;
    }
}
