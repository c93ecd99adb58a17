/*
 * Keeps one listener list per id, created when the first listener registers. The indexer gives
 * null for an id that nobody has registered, and a reset drops the lists themselves.
 */
namespace Sixways.Game.Framework;

/// <summary>Listener lists by id, emptied when the game starts anew.</summary>
internal sealed class EventRegistry<TId, TList, TListener>
    where TId : notnull
    where TList : EventList<TListener>, new()
    where TListener : Delegate
{
    private readonly Dictionary<TId, TList> lists = [];

    public EventRegistry() => RunState.OnReset(lists.Clear);

    public TList? this[TId id] => lists.GetValueOrDefault(id);

    public void Register(TId id, TListener? listener)
    {
        // A list stays in place after its last listener leaves, so an id once registered is found
        // until the next reset.
        if (listener is null)
            Log.Warn($"The event {id} was given no callback.");
        else
            (this[id] ?? (lists[id] = new TList())).AddEvent(listener);
    }
}
