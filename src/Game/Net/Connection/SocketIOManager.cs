namespace Sixways.Game.Net;

/// <summary>Owns the persistent connection: every game command leaves through it, every reply and push comes back through it.</summary>
public sealed class SocketIOManager : Component
{
    private readonly SocketIORegistrationManager registry = new();
    private SocketIOClient? tcpClient;

    public static SocketIOManager Instance => Lasting<SocketIOManager>.Instance;

    public bool IsConnected => tcpClient is { IsConnected: true };

    /// <summary>Replaces the connection, also when it leads to the same server.</summary>
    public void Connect(string host, int port)
    {
        CloseClient();
        var client = tcpClient = new SocketIOClient(host, port, registry.Process);
        client.ConnectionTimeoutCallback += () => Run(AskToRetry(client));
        client.OpenMaskLayerCallback += LoadingController.LoadingMaskAdd;
        client.CloseMaskLayerCallback += LoadingController.LoadingMaskReduce;
        client.ImmediateCloseMaskLayerCallback += LoadingController.End;
        client.Connect();
    }

    /// <summary>Without a connection the command ends without a callback; when the queue is full it fails as unanswered.</summary>
    public void Send(SocketIOCommand command)
    {
        var message = command.BakeMessage();
        command.Begin();
        if (tcpClient is null)
        {
            WQDebug.Log($"[SocketIOManager] Not connected: command {command.GetCode()} is not sent");
            command.End();
            return;
        }
        WQDebug.Log($"[SocketIOClient] Send:{command.GetCode()} ({message})");
        registry.AddCallBack(command);
        if (!tcpClient.Send(message))
            registry.InvokeCallBack(command.OpId, NetCommand.NoAnswer());
    }

    /// <summary>Sends a ready line, for whose answer nobody waits.</summary>
    public void Send(Message message) => tcpClient?.Send(message);

    /// <summary>Starts both heartbeats, once the player is in the game.</summary>
    public void DispatchHeartbeatMessage()
    {
        tcpClient?.HeartbeatMessage = new Heartbeat();
        NetHeartBeatManager.Instance.KeepHeartBeat();
    }

    public void OnBackground(bool isPause) => tcpClient?.OnBackground(isPause);

    /// <summary>The player leaves.</summary>
    public void Close()
    {
        registry.ForgetAll();
        NetHeartBeatManager.Instance.StopHeartBeat();
        CloseClient();
    }

    protected override void OnCreated()
    {
        Loom.noop();
        NetReceiveManager.Instance.AddHandler(NetCall.SYNCHRO_TIME, NetHeartBeatManager.SynchroTime);
        Outside.Watch(() => registry.IsWaiting && tcpClient is not { ReadyState: SocketIOState.None });
    }

    protected override void OnDestroyed() => CloseClient();

    private void CloseClient()
    {
        tcpClient?.Close();
        tcpClient = null;
        registry.AbandonAll();
    }

    // Both buttons mean "try again", and so does a dialog that is swept away or buried: the commands must not wait for ever.
    private IEnumerator<Wait> AskToRetry(SocketIOClient client)
    {
        if (client != tcpClient)
            yield break;
        var dialog = BasicWidgetFactory.Instance.CreateInfoDlg(ErrorStatus.ON_TIMEOUT);
        yield return Wait.Until(() => !dialog.Alive() || dialog.IsBuried);
        if (dialog.IsBuried)
            dialog.CloseImmediately();
        client.Connect();
    }
}
