/*
 * Passes registration, removal and firing on to one static registry keyed by event number. A
 * number without an entry looks up as null, so removing or firing it does nothing.
 */
using static Sixways.Game.Framework.SystemDelegate;

namespace Sixways.Game.Framework;

/// <summary>JSON events by number.</summary>
public static class WQNetEvent
{
    private static readonly EventRegistry<int, WQEventBase, NetDelegate> Events = new();

    public static WQEventBase? GetWQEventBase(int id) => Events[id];
    public static bool ContainsKey(int id) => Events[id] is not null;
    public static void RegisterEvent(int id, NetDelegate? fun) => Events.Register(id, fun);
    public static void RemoveEvent(int id, NetDelegate fun) => Events[id]?.RemoveEvent(fun);
    public static void FireEvent(int id, JsonValue json) => Events[id]?.FireEvents(json);
    /// <summary>
    /// Calls FireEvent directly on the caller's thread; nothing is queued or awaited here.
    /// </summary>
    public static void FireEventAsync(int id, JsonValue json) => FireEvent(id, json);
}
