namespace Sixways.Game.Net;

/// <summary>Sends short requests, each over a connection of its own, and owns their table of status codes.</summary>
public sealed class SocketPinponManager : Component
{
    private readonly NetStatusHandler globalHandler = new();
    private ExecutionManager blocking = null!;
    private AsyncExecutionManager nonBlocking = null!;
    private string ipAddress = "";
    private int port;

    public static SocketPinponManager Instance => Lasting<SocketPinponManager>.Instance;

    /// <summary>Sets the chosen game server, to which the requests without a host of their own go.</summary>
    public void SetIPAddress(string ip, int port) => (ipAddress, this.port) = (ip, port);

    public string GetIPAddress() => ipAddress;

    public int GetPort() => port;

    public void Send(SocketPinponCommand command)
    {
        command.BakeMessage();
        command.Begin();
        SendWithoutBake(command);
    }

    /// <summary>Fails every open request, which sends those again that have tries left, and takes the mask down.</summary>
    public void Clear()
    {
        ClearExecutors();
        LoadingController.End();
    }

    public void OnEnterBackground() => Clear();

    public void OnRecoveryFromBackground() => ClearExecutors();

    internal bool GlobalHandle(int status) => globalHandler.Response(status);

    internal void SendWithoutBake(SocketPinponCommand command)
    {
        var isAsync = command.BlockType == BlockType.NoBlock;
        var isMasked = command.BlockType == BlockType.BlockAndMask;
        var (host, hostPort) = command.Host is null ? (ipAddress, port) : (command.Host, command.Port);
        if (isMasked)
            LoadingController.LoadingMaskAdd();
        RequestExecutor executor = isAsync ? nonBlocking : blocking;
        var exchange = new NetCallable(host, hostPort, command.GetCode(), command.SignContent, isAsync) { Knocks = command.IsInsistent };
        executor.SubmitAndManage(exchange, response =>
        {
            // The mask is lowered last, so that it stays up without a blink when the reply leads to the next request.
            try
            {
                command.Response(response);
            }
            finally
            {
                if (isMasked)
                    LoadingController.LoadingMaskReduce();
            }
        });
    }

    protected override void OnCreated()
    {
        blocking = Object.GetOrAdd<ExecutionManager>();
        nonBlocking = Object.GetOrAdd<AsyncExecutionManager>();
        globalHandler.AddItemHandler(new(StatusCode.Maintenance, NetStatusHandler.Logout));
        globalHandler.AddItemHandler(new(StatusCode.ContactSupport));
        // At the gate nobody else would say why the way in is closed.
        globalHandler.AddItemHandler(new(Refused.SaveDamaged));
        globalHandler.AddItemHandler(new(Refused.NotSaved));
    }

    private void ClearExecutors()
    {
        blocking.Clear();
        nonBlocking.Clear();
    }
}
