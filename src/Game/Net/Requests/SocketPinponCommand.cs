namespace Sixways.Game.Net;

/// <summary>
/// A short request, which blocks behind the mask unless told otherwise. A failed exchange is repeated three times, then the player
/// is asked. Its reply goes to its callbacks only: notify items in it are not dispatched.
/// </summary>
public sealed class SocketPinponCommand(Component? owner, int code, Action<JsonValue>? success = null, Action<JsonValue>? failure = null)
    : NetCommand(owner, code, success, failure)
{
    private const int TryTimesWhenNetError = 3;

    private int tryTimes;

    public SocketPinponCommand(int code, Action<JsonValue>? success = null, Action<JsonValue>? failure = null)
        : this(null, code, success, failure)
    {
    }

    /// <summary>Where the request goes; without one it goes to the chosen game server.</summary>
    public string? Host { get; set; }

    public int Port { get; set; }

    public bool IsAddChannel { get; set; } = true;

    /// <summary>Whether it repeats and then asks, instead of failing at once. Unless told otherwise, a blocking request does.</summary>
    public bool? Insists { get; set; }

    /// <summary>The milliseconds of the last exchange; -1 when it failed.</summary>
    public int SpanTime { get; private set; }

    internal bool IsInsistent => Insists ?? BlockType != BlockType.NoBlock;

    internal string SignContent { get; private set; } = "";

    public override void Send() => SocketPinponManager.Instance.Send(this);

    public void SendToLoginServer()
    {
        (Host, Port) = (PlatformMetaData.Instance.Host, PlatformMetaData.Instance.Port);
        Send();
    }

    internal void BakeMessage() => SignContent = BakeEnvelope(IsAddChannel, withVersion: false).ToJson();

    internal void Response(NetResponse? response)
    {
        SpanTime = response?.SpanTime ?? -1;
        var reply = response?.Body ?? NoAnswer();
        var isUnanswered = reply[NetStatus.SC].Equals(StatusCode.NoAnswer);
        if (isUnanswered && !IsInvalid() && IsInsistent)
        {
            OnNetError();
            return;
        }
        End();
        if (reply.IsNull() || IsInvalid())
        {
            WQDebug.Log(reply.IsNull() ? "[SocketPinponCommand] Data is null" : "[SocketPinponCommand] SocketPinponCommand is invalid");
            return;
        }
        var status = reply[NetStatus.SC].GetInt();
        if (DoGlobalHandle && BlockType != BlockType.NoBlock)
            SocketPinponManager.Instance.GlobalHandle(status);
        RunCallback(status, reply);
    }

    private void OnNetError()
    {
        if (tryTimes < TryTimesWhenNetError)
        {
            WQDebug.LogCR($"[SocketPinponCommand Net Error - Block]: try {tryTimes}");
            tryTimes++;
            SendAgain();
            return;
        }
        // The dialog covers the button, and may be swept away with its scene without a word.
        tryTimes = 0;
        End();
        BasicWidgetFactory.Instance.CreateConfirmDlg(Resume, GiveUp, LanguageTool.GetText(ErrorStatus.ON_TIMEOUT));
    }

    private void Resume()
    {
        HoldButton();
        SendAgain();
    }

    private void GiveUp()
    {
        if (!IsInvalid())
            RunCallback(StatusCode.NoAnswer, NoAnswer());
    }

    private void SendAgain() => SocketPinponManager.Instance.SendWithoutBake(this);
}
