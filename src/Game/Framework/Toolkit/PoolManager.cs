/*
 * Stores recycled objects in one list per runtime class and notes when each arrived. Recycle
 * clears an object and adds it; the GetOrCreateInstance forms take the newest or create one, then
 * reset it with the caller's arguments. A timer periodically queues Sweep through OperationAgency
 * to delete objects kept too long. An object in the pool must stand in both dictionaries, so every
 * path that removes one updates both.
 */
namespace Sixways.Game.Framework.Quil;

/// <summary>Keeps plain objects for reuse by their exact class, the last one in first out, and drops those that wait too long.</summary>
public sealed class PoolManager : Component
{
    public bool dontDestroyOnLoad;
    public int collectFrequncyInMilliseconds = 60000;
    public int collectCheckInSeconds = 60;

    private readonly Dictionary<Type, List<IBaseSoluble>> pools = [];
    private readonly Dictionary<IBaseSoluble, double> keptSince = [];
    private SceneObject? holder;
    private Timer? sweeper;

    static PoolManager() => RunState.OnReset(() => instance = null);

    public static PoolManager? instance { get; private set; }

    /// <summary>An object under which callers may park pooled scene objects.</summary>
    public SceneObject poolParent => holder.Alive() ? holder! : holder = SceneObject.Create("Object Pool");

    /// <summary>
    /// Counts classes, not objects: three objects of one class and one of another give 2. A list
    /// emptied by taking or sweeping still counts.
    /// </summary>
    public int poolCount => pools.Count;

    public void Recycle(IBaseSoluble obj)
    {
        // A second recycle of a pooled object is ignored; otherwise two callers could be given the
        // same object.
        if (keptSince.ContainsKey(obj))
            return;
        obj.ClearData();
        pools.TryAdd(obj.GetType(), []);
        pools[obj.GetType()].Add(obj);
        keptSince[obj] = Clock.Game;
    }

    public T GetOrCreateInstance<T>(Func<T>? customInitFunc = null) where T : ISoluble => Take(customInitFunc, taken => taken.ResetData());

    public T GetOrCreateInstance<T, T1>(T1 p1, Func<T>? customInitFunc = null) where T : ISoluble<T1> =>
        Take(customInitFunc, taken => taken.ResetData(p1));

    /// <summary>This form alone answers a failure with nothing.</summary>
    public T? GetOrCreateInstance<T, T1, T2>(T1 p1, T2 p2, Func<T>? customInitFunc = null) where T : ISoluble<T1, T2>
    {
        try
        {
            return Take(customInitFunc, taken => taken.ResetData(p1, p2));
        }
        catch (Exception failure)
        {
            WQDebug.LogWarning($"[PoolManager] {failure}");
            return default;
        }
    }

    public T GetOrCreateInstance<T, T1, T2, T3>(T1 p1, T2 p2, T3 p3, Func<T>? customInitFunc = null) where T : ISoluble<T1, T2, T3> =>
        Take(customInitFunc, taken => taken.ResetData(p1, p2, p3));

    public void Clear<T>(bool isDoClearFunc) where T : IBaseSoluble
    {
        // Only the list of exactly T goes; objects of derived classes are kept under their own
        // type.
        if (!pools.Remove(typeof(T), out var pool))
            return;
        foreach (var kept in Enumerable.Reverse(pool))
            Release(kept, isDoClearFunc);
    }

    public void Remove<T>(T kept, bool isDoClearFunc) where T : IBaseSoluble
    {
        // The lookup uses the type argument, not the object's runtime class, so a call through a
        // base type or interface finds nothing.
        if (!pools.TryGetValue(typeof(T), out var pool) || !pool.Remove(kept))
            return;
        Release(kept, isDoClearFunc);
        if (pool.Count == 0)
            pools.Remove(typeof(T));
    }

    public void ClearAll()
    {
        // Objects are only forgotten here: neither ClearData nor DeleteData is called.
        pools.Clear();
        keptSince.Clear();
    }

    protected override void OnCreated()
    {
        instance?.ClearAll();
        instance = this;
        if (dontDestroyOnLoad)
            Object.SurvivesScenes = true;
        var period = collectFrequncyInMilliseconds;
        // The timer fires on a pool thread, so it only queues the sweep for the next frame.
        // Without an OperationAgency the tick does nothing.
        sweeper = new Timer(_ => OperationAgency.instance?.AddUpdateAgency(Sweep), null, period, period);
    }

    protected override void OnDestroyed() => sweeper?.Dispose();

    private void Release(IBaseSoluble kept, bool clears)
    {
        if (clears)
            kept.ClearData();
        keptSince.Remove(kept);
    }

    private T Take<T>(Func<T>? create, Action<T> reset) where T : IBaseSoluble
    {
        T taken;
        if (pools.GetValueOrDefault(typeof(T)) is [.., T last] pool)
        {
            pool.RemoveAt(pool.Count - 1);
            keptSince.Remove(taken = last);
        }
        else
        {
            // Without a factory, T needs a public parameterless constructor.
            taken = create is null ? Activator.CreateInstance<T>() : create();
        }
        reset(taken);
        return taken;
    }

    private void Sweep()
    {
        // The list is fixed first because the loop removes entries. With a limit of 60, an object
        // kept since 100 stays at 159 and may go from 160.
        foreach (var (kept, _) in keptSince.Where(entry => Clock.Game - entry.Value >= collectCheckInSeconds).ToList())
        {
            pools[kept.GetType()].Remove(kept);
            keptSince.Remove(kept);
            kept.DeleteData();
        }
    }
}
