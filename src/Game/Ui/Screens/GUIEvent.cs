/*
 * Keeps listeners by event name and id, and calls those of an event with the screen when
 * TrigerEvent names it.
 */
namespace Sixways.Game.Ui;

/// <summary>The table through which other code follows the life of one screen.</summary>
public sealed class GUIEvent(SceneObject screen)
{
    public const string POST_START = "PostStart";
    public const string NEXT_FRAME = "NextFrame";
    public const string NEXT_SEC_FRAME = "NextSecFrame";
    public const string ON_RESUME = "OnResume";
    public const string END = "End";
    public const string DESTROY_IMPL = "DestroyImpl";

    /// <summary>
    /// The inner table keeps the order of adding, which is the order of calling.
    /// </summary>
    private readonly Dictionary<string, OrderedDictionary<string, Action<SceneObject>>> listeners = [];

    /// <summary>The first listener of an id wins.</summary>
    public void AddEventListener(string? eventName, Action<SceneObject> listener, string id)
    {
        if (string.IsNullOrEmpty(eventName))
            return;
        listeners.TryAdd(eventName, []);
        // A taken id keeps its old listener, so remove it first to replace it.
        listeners[eventName].TryAdd(id, listener);
    }

    public void RemoveEventListener(string eventName, string id) => listeners.GetValueOrDefault(eventName)?.Remove(id);

    public void RemoveAllListener() => listeners.Clear();

    public void TrigerEvent(string eventName)
    {
        // The copy lets listeners add or remove others while running; one removed meanwhile is
        // still called this time.
        foreach (var listener in listeners.GetValueOrDefault(eventName)?.Values.ToArray() ?? [])
            listener.Call(screen);
    }
}
