namespace Sixways.Game.Framework;

/// <summary>A callback together with the state that it is to be called with.</summary>
public sealed class CallBack(CallBack.TaskCallback callback, object? state = null)
{
    public delegate void TaskCallback(object? state, params object[] arguments);

    public void Go(params object[] arguments) => callback(state, arguments);
}
