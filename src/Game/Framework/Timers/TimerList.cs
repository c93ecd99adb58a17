namespace Sixways.Game.Framework;

/// <summary>What every timer has: an owner, its callback in one of two forms, and the mark that drops it.</summary>
internal abstract class TimerRecord<T> : ObjectPool<T> where T : TimerRecord<T>, new()
{
    public SceneObject? Target;
    public Delegate? Callback;
    public object[] Param = [];
    public bool IsRemove;

    public bool IsLive => !IsRemove && Target.Alive();

    /// <summary>Counts one pass, and calls back when the timer is due.</summary>
    public abstract void Advance(float deltaTime);
}

/// <summary>
/// Timers from the oldest to the newest. Records only leave between passes, so callbacks may add and remove freely; what they add
/// first counts in the next pass.
/// </summary>
internal sealed class TimerList<T> where T : TimerRecord<T>, new()
{
    private readonly List<T> records = [];

    public ReadOnlySpan<T> Records => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(records);

    public T Add(SceneObject? target, Delegate? callback, object[]? param)
    {
        var record = ObjectPool<T>.createObject();
        record.Target = target;
        record.Callback = callback;
        record.Param = param ?? [];
        record.IsRemove = callback is null;
        records.Add(record);
        return record;
    }

    public void RemoveOne(SceneObject? target, Delegate callback, bool newest)
    {
        for (var step = 0; step < records.Count; step++)
        {
            var record = records[newest ? records.Count - 1 - step : step];
            if (record.IsRemove || record.Target != target || !callback.Equals(record.Callback))
                continue;
            record.IsRemove = true;
            return;
        }
    }

    public void RemoveOf(SceneObject? target)
    {
        foreach (var record in records)
            record.IsRemove |= record.Target == target;
    }

    public void RemoveAll()
    {
        foreach (var record in records)
            record.IsRemove = true;
    }

    public void Pass(float deltaTime, bool newestFirst)
    {
        DropFinished();
        var count = records.Count;
        for (var step = 0; step < count; step++)
        {
            var record = records[newestFirst ? count - 1 - step : step];
            try
            {
                if (record.IsLive)
                    record.Advance(deltaTime);
            }
            catch (Exception failure)
            {
                WQDebug.LogException(failure, $"[Timer] A timer of \"{record.Target?.Name}\" failed");
            }
        }
    }

    private void DropFinished()
    {
        var kept = 0;
        for (var place = 0; place < records.Count; place++)
        {
            var record = records[place];
            if (record.IsLive)
            {
                records[kept++] = record;
                continue;
            }
            // A waiting record must not keep a closed screen in memory.
            (record.Target, record.Callback, record.Param) = (null, null, []);
            ObjectPool<T>.reclaimObject(record);
        }
        records.RemoveRange(kept, records.Count - kept);
    }
}
