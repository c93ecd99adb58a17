namespace Sixways.Game.Net;

/// <summary>Hands the notify items of every reply and push to the handlers of their codes, then tells the player of its status.</summary>
public sealed class NetReceiveManager : Component
{
    private readonly Dictionary<int, Action<JsonValue>> netDict = [];
    private readonly List<(int Code, Action<JsonValue> Handler)> screens = [];
    private readonly NetStatusHandler globalHandler = new();

    public static NetReceiveManager Instance => Lasting<NetReceiveManager>.Instance;

    /// <summary>
    /// Counts the replies and pushes that have changed something: who draws from the managers draws again when this has moved.
    /// </summary>
    public static int Changes { get; private set; }

    /// <summary>The command whose reply is being handled; 0 for what comes unasked.</summary>
    public static int Answered { get; private set; }

    /// <summary>What the server has sent by itself is being handled.</summary>
    public static bool IsTelling { get; private set; }

    /// <summary>The reply's first notify item of that code, or none.</summary>
    public static JsonValue? ExtractCommand(int code, JsonValue? reply) =>
        reply?[NetStatus.NOTIFY_LIST].FirstOrDefault(item => item[NetStatus.RES_CMD].GetInt() == code);

    /// <summary>For what may come inside a notify item, or bare.</summary>
    public static JsonValue DataOf(JsonValue item) => item.IsObject() && item.HasKey(NetStatus.DATA) ? item[NetStatus.DATA] : item;

    /// <summary>Replaces the code's handler. Screens use <see cref="Listen"/>, and managers <see cref="PushAttribute"/>.</summary>
    public void AddHandler(int code, Action<JsonValue> handler) => netDict[code] = handler;

    /// <summary>Runs the handler after those that the code already has.</summary>
    public void AddHandlerOther(int code, Action<JsonValue> handler) => netDict[code] = netDict.GetValueOrDefault(code) + handler;

    public void RemoveHandler(int code) => netDict.Remove(code);

    /// <summary>
    /// For a screen while it is open. A link may open another of its kind upon it: then that one hears, and afterwards the lower one again.
    /// </summary>
    public void Listen(int code, Action<JsonValue> handler)
    {
        screens.Add((code, handler));
        AddHandler(code, handler);
    }

    public void StopListening(int code, Action<JsonValue> handler)
    {
        screens.Remove((code, handler));
        if (screens.FindLast(screen => screen.Code == code).Handler is { } below)
            AddHandler(code, below);
        else
            RemoveHandler(code);
    }

    public void HandleNormalCommand(JsonValue reply, bool isGlobalHandler, int command = 0)
    {
        var status = reply[NetStatus.SC].GetInt();
        (Answered, IsTelling) = (command, command == 0);
        ServerClock.CatchUp(reply.GetLong(NetStatus.TIME));
        Array.ForEach(reply[NetStatus.NOTIFY_LIST].ToArray(), DoHandler);
        (Answered, IsTelling) = (0, false);
        Changes++;
        if (isGlobalHandler)
            GlobalHandler(status);
    }

    protected override void OnCreated()
    {
        // The connection is closed by then, so neither button may leave the player in the game.
        globalHandler.AddItemHandler(new(StatusCode.Maintenance, NetStatusHandler.Logout, NetStatusHandler.Logout));
        for (var status = StatusCode.FirstLogout; status <= StatusCode.LastLogout; status++)
            globalHandler.AddItemHandler(new(status, NetStatusHandler.Logout, NetStatusHandler.Logout));
    }

    private void DoHandler(JsonValue item)
    {
        try
        {
            netDict.GetValueOrDefault(item[NetStatus.RES_CMD].GetInt()).Call(item);
        }
        catch (Exception failure)
        {
            Log.Error($"[NetReceiveManager] DoHandler ERROR:{failure}");
        }
    }

    private void GlobalHandler(int status)
    {
        if (status is StatusCode.LoggedInElsewhere or StatusCode.MustLogInAgain or StatusCode.Maintenance)
            SocketIOManager.Instance.Close();
        if (status is not (StatusCode.Success or StatusCode.Silent) && !globalHandler.Response(status))
            BasicWidgetFactory.Instance.CreateWeakTip(ErrorStatus.GetText(status));
    }
}
