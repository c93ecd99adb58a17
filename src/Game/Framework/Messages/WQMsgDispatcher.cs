/*
 * Delivers named messages with an argument array to registered callbacks. RegisterMsg and FireMsg
 * find the name's Listeners object, which holds the callbacks in slots and runs them from the last
 * slot to the first. Slots are compacted only while no fire of that name is running, so callbacks
 * may register, remove or fire again from inside a fire.
 */
using static Sixways.Game.Framework.SystemDelegate;

namespace Sixways.Game.Framework;

/// <summary>
/// The message bus of the main thread. The listener registered last runs first, each at most once a fire; one that fails stops
/// nobody else, and one whose component has been destroyed is dropped.
/// </summary>
public static class WQMsgDispatcher
{
    private static readonly Dictionary<string, Listeners> ByName = [];

    static WQMsgDispatcher() => RunState.OnReset(Clear);

    public static void RegisterMsg(string? eventName, WithParams? callback)
    {
        if (string.IsNullOrEmpty(eventName))
            WQDebug.LogCR("RegisterMsg:" + eventName + " is Null or Empty");
        else if (callback is null)
            WQDebug.LogCR("RegisterMsg:" + eventName + " callback is Null");
        else if (!ListenersOf(eventName).Add(callback))
            WQDebug.LogCR("RegisterMsg:" + eventName + " ayready Register");
    }

    public static void RemoveMsg(string? eventName, WithParams? callback)
    {
        if (string.IsNullOrEmpty(eventName))
            WQDebug.LogCR("SendMsg is Null or Empty");
        else if (ByName.TryGetValue(eventName, out var listeners))
            listeners.Remove(callback);
    }

    public static void FireMsg(string? eventName, params object[] paramList)
    {
        if (eventName is not null && ByName.TryGetValue(eventName, out var listeners))
            listeners.Fire(eventName, paramList);
    }

    /// <summary>
    /// Drops the lists without touching their slots, so a fire already under way still runs to its
    /// end.
    /// </summary>
    public static void Clear() => ByName.Clear();

    private static Listeners ListenersOf(string eventName) =>
        ByName.TryGetValue(eventName, out var listeners) ? listeners : ByName[eventName] = new Listeners();

    /// <summary>While a fire runs, a removed listener leaves an empty slot, so that no position shifts under it.</summary>
    private sealed class Listeners
    {
        private readonly List<WithParams?> slots = [];
        /// <summary>
        /// A count, not a flag, since a listener may fire the same name again: the inner fire goes
        /// from 2 back to 1, and the outer one still blocks tidying.
        /// </summary>
        private int runningFires;

        public bool Add(WithParams listener)
        {
            Tidy();
            if (slots.Contains(listener))
                return false;
            // Lands above the slot a running fire has reached, so that fire does not call it, even
            // if it was removed and added again meanwhile.
            slots.Add(listener);
            return true;
        }

        public void Remove(WithParams? listener)
        {
            if (slots.IndexOf(listener) is >= 0 and var slot)
                slots[slot] = null;
            Tidy();
        }

        public void Fire(string eventName, object[] arguments)
        {
            var hasGaps = false;
            runningFires++;
            for (var slot = slots.Count - 1; slot >= 0; slot--)
            {
                if (slots[slot] is { } listener && listener.Alive())
                    Tell(listener, eventName, arguments);
                else
                    hasGaps = true;
            }
            runningFires--;
            // A slot emptied after the loop has passed it goes unnoticed here and waits for a
            // later Add, Remove or Fire.
            if (hasGaps)
                Tidy();
        }

        private static void Tell(WithParams listener, string eventName, object[] arguments)
        {
            try
            {
                listener(arguments);
            }
            catch (Exception failure)
            {
                // Catching here lets the loop go on to the other listeners and on to lowering
                // runningFires.
                WQDebug.LogException(failure, $"[WQMsgDispatcher] A listener of \"{eventName}\" failed");
            }
        }

        private void Tidy()
        {
            // Removes emptied slots and destroyed listeners alike, as neither counts as alive.
            if (runningFires == 0)
                slots.RemoveAll(static listener => !listener.Alive());
        }
    }
}
