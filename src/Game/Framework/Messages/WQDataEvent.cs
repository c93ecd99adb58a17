/*
 * Lets game code register for, leave and fire events by id, through two separate registries. JSON
 * events are keyed by text, and their number overloads convert the id first; data events are keyed
 * by the number and carry an argument array. A listener in one registry does not hear a fire in
 * the other, even under the same number. Firing an id without a list does nothing.
 */
using static Sixways.Game.Framework.SystemDelegate;

namespace Sixways.Game.Framework;

/// <summary>Events by id. A number and its decimal text name the same JSON event. The "Async" forms, too, fire at once.</summary>
public static class WQDataEvent
{
    private static readonly EventRegistry<string, WQEventBase, NetDelegate> JsonEvents = new();
    private static readonly EventRegistry<int, EventData, EventData.GameEventCallback> DataEvents = new();

    public static WQEventBase? GetWQEventBase(string id) => JsonEvents[id];
    /// <summary>
    /// Looks among the data events, unlike the text overload; the JSON event 10000 is found only as
    /// "10000".
    /// </summary>
    public static EventData? GetWQEventBase(int id) => DataEvents[id];
    /// <summary>
    /// Tells whether a list exists, which stays true after its last listener has been removed.
    /// </summary>
    public static bool ContainsKey(string id) => JsonEvents[id] is not null;
    public static bool ContainsKeyData(int id) => DataEvents[id] is not null;

    public static void RegisterEvent(string id, NetDelegate? fun) => JsonEvents.Register(id, fun);
    public static void RegisterEvent(int id, NetDelegate? fun) => RegisterEvent(id.ToString(), fun);
    /// <summary>
    /// Delegates match by target and method, so pass the same method of the same object that was
    /// registered.
    /// </summary>
    public static void RemoveEvent(string id, NetDelegate fun) => JsonEvents[id]?.RemoveEvent(fun);
    public static void RemoveEvent(int id, NetDelegate fun) => RemoveEvent(id.ToString(), fun);

    public static void FireEvent(string id, JsonValue json) => JsonEvents[id]?.FireEvents(json);
    public static void FireEvent(int id, JsonValue json) => FireEvent(id.ToString(), json);
    /// <summary>
    /// Packs the values into one JSON array, so listeners receive a single value even for one
    /// argument.
    /// </summary>
    public static void FireEventParas(string id, params JsonValue[] arguments) => FireEvent(id, JsonValue.Array(arguments));
    public static void FireEventParas(int id, params JsonValue[] arguments) => FireEventParas(id.ToString(), arguments);
    public static void FireEventAsync(string id, JsonValue json) => FireEvent(id, json);
    public static void FireEventAsync(int id, JsonValue json) => FireEvent(id, json);
    public static void FireEventAsyncParas(string id, params JsonValue[] arguments) => FireEventParas(id, arguments);
    public static void FireEventAsyncParas(int id, params JsonValue[] arguments) => FireEventParas(id, arguments);

    public static void RegisterEventData(int id, EventData.GameEventCallback? fun) => DataEvents.Register(id, fun);
    public static void RemoveEventData(int id, EventData.GameEventCallback fun) => DataEvents[id]?.RemoveEvent(fun);
    /// <summary>
    /// The listeners are handed the same array one after another; a change that one makes to it is
    /// seen by those after it.
    /// </summary>
    public static void FireEventData(int id, params object[] arguments) => DataEvents[id]?.FireEvents(arguments);
    public static void FireEventAsyncData(int id, params object[] arguments) => FireEventData(id, arguments);
}

/// <summary>The ids of <see cref="WQDataEvent"/>.</summary>
public static class DataEvent
{
    /// <summary>
    /// The number does not tell which registry an event uses; registering and firing must go
    /// through the same family of methods.
    /// </summary>
    public const int ON_EVENT_HIT = 10000;
    public const int ON_CREAT_ANGER = 10001;
    public const int ON_FAIL = 20000;
    public const int ON_VICTORY = 20001;
    public const int ON_ADD_ANGER = 20002;
    public const int ON_FULLSCREEN_ATTACK_SHOW = 20003;
    public const int ON_OPEN_SHADECAMERA = 30000;
    public const int ON_PLAYERLV_CHANGE = 80001;
}
