namespace Sixways.Game.Framework;

/// <summary>Listeners that run in the order of their adding; one that is added during a fire still hears it.</summary>
public abstract class EventList<TListener> where TListener : Delegate
{
    private readonly List<TListener> listeners = [];

    public void AddEvent(TListener listener)
    {
        if (listeners.Contains(listener))
            WQDebug.LogError($"事件{listener}重复注册。");
        else
            listeners.Add(listener);
    }

    public void RemoveEvent(TListener listener) => listeners.Remove(listener);

    public List<TListener> GetLst() => listeners;

    protected void Fire<TArgument>(TArgument argument, Action<TListener, TArgument> call)
    {
        for (var place = 0; place < listeners.Count; place++)
        {
            if (listeners[place].Alive())
                call(listeners[place], argument);
        }
    }
}

/// <summary>Listeners that hear a JSON value.</summary>
public sealed class WQEventBase : EventList<SystemDelegate.NetDelegate>
{
    public void FireEvents(JsonValue json) => Fire(json, static (listener, value) => listener(value));
}

/// <summary>Listeners that hear a list of arguments.</summary>
public sealed class EventData : EventList<EventData.GameEventCallback>
{
    public delegate void GameEventCallback(params object[] arguments);

    public void FireEvents(params object[] arguments) => Fire(arguments, static (listener, value) => listener(value));
}
