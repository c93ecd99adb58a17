using System.Collections.Concurrent;

namespace Sixways.Game.Net;

/// <summary>The commands that wait for their reply, by operation id, and the first stop of every received line.</summary>
internal sealed class SocketIORegistrationManager
{
    private readonly ConcurrentDictionary<string, SocketIOCommand> callBackRegistry = [];

    public bool IsWaiting => !callBackRegistry.IsEmpty;

    public void AddCallBack(SocketIOCommand command) => callBackRegistry[command.OpId] = command;

    /// <summary>Runs on the connection's reading thread; documents reach the main thread in the order in which they came.</summary>
    public void Process(Message message)
    {
        switch (message)
        {
            case JSONMessage reply when callBackRegistry.ContainsKey(reply.OpId):
                InvokeCallBack(reply.OpId, reply.JsonData);
                break;
            case JSONMessage push:
                Loom.QueueOnMainThread(() => NetReceiveManager.Instance.HandleNormalCommand(push.JsonData, isGlobalHandler: true));
                break;
            case TimeMessage time:
                Loom.QueueOnMainThread(() => PlayerInfo.Instance.SetOnlineTime(time.OnlineTime));
                break;
            case BattleMessage:
                WQDebug.Log($"[SocketIOManager] HandleBattle : {message}");
                break;
        }
    }

    /// <summary>The entry goes before the reply is handled: whatever the handlers do, they run once.</summary>
    public void InvokeCallBack(string opId, JsonValue reply) => Loom.QueueOnMainThread(() => Take(opId)?.Response(reply));

    /// <summary>Ends, without a callback, the commands that now wait; replies that have already come are handled first.</summary>
    public void AbandonAll()
    {
        foreach (var opId in callBackRegistry.Keys)
            Loom.QueueOnMainThread(() => Take(opId)?.End());
    }

    /// <summary>Ends them at once. A reply that has already come was for somebody who has left, and finds nobody.</summary>
    public void ForgetAll()
    {
        foreach (var opId in callBackRegistry.Keys)
            Take(opId)?.End();
    }

    private SocketIOCommand? Take(string opId) => callBackRegistry.TryRemove(opId, out var command) ? command : null;
}
