namespace Sixways.Game.Net;

/// <summary>
/// A command for the persistent connection, which blocks without a mask unless told otherwise:
/// <c>new SocketIOCommand(this, NetProtocol.BUY_SHOP_ITEM, OnBought) { ["goodId"] = id, ["count"] = 1 }.Send();</c>
/// </summary>
public sealed class SocketIOCommand : NetCommand
{
    /// <summary>What buttons have ordered and has no answer yet.</summary>
    private static readonly Dictionary<string, WaitingButton> Orders = [];

    private static SocketIOCommand? leading;

    /// <summary>The end of the day that the player saw while ordering this.</summary>
    private readonly long day = PlayerInfo.Instance.GetNextResetTime();

    private string order = "";

    static SocketIOCommand() => RunState.OnReset(() =>
    {
        Orders.Clear();
        leading = null;
    });

    public SocketIOCommand(int code, Action<JsonValue>? success = null, Action<JsonValue>? failure = null)
        : this(null, code, success, failure)
    {
    }

    public SocketIOCommand(Component? screen, int code, Action<JsonValue>? success = null, Action<JsonValue>? failure = null)
        : base(screen, code, success, failure) => BlockType = BlockType.BlockNoMask;

    private static bool IsOnTheWay => SVSceneManager.GetInstance() is var scenes && scenes.IsLoadingScene() && scenes.IsBattleScene();

    /// <summary>
    /// A mask is for what leads to another scene. Whoever is on his way into a battle does not set out for a second, nor while the first
    /// has no answer. The same can often be ordered on two screens: the second order is not sent while the first one has no answer, since
    /// that may have taken what both are after.
    /// </summary>
    public override void Send()
    {
        var (button, wanted) = (WaitingButton.Sender, $"{GetCode()} {FieldMap}");
        if (button != null && Orders.GetValueOrDefault(wanted, button) != button)
        {
            Lasting<RoutineHost>.Instance.After(0, () => RunCallback(StatusCode.NoAnswer, NoAnswer()));
            return;
        }
        if (BlockType == BlockType.BlockAndMask)
        {
            if (IsOnTheWay || leading is { HasEnded: false })
                return;
            leading = this;
            // At once: the connection's own mask comes a frame later, and a press in between would open what the way back leads to.
            LoadingController.LoadingMaskAdd();
        }
        if (button != null)
            (order, Orders[wanted]) = (wanted, button);
        SocketIOManager.Instance.Send(this);
    }

    protected override void Ended()
    {
        Orders.Remove(order);
        if (BlockType == BlockType.BlockAndMask)
            LoadingController.LoadingMaskReduce();
    }

    public JSONMessage BakeMessage() => new(BakeEnvelope(withChannel: true, withVersion: true))
    {
        IsZip = true,
        IsBlock = BlockType != BlockType.NoBlock,
        IsOpenMaskLayer = BlockType == BlockType.BlockAndMask,
    };

    /// <summary>Handles the reply: its notify items, then its status, then "RESPONSE_EVENT", then the callback.</summary>
    internal void Response(JsonValue reply)
    {
        End();
        if (day != PlayerInfo.Instance.GetNextResetTime())
            reply[NetStatus.SC] = StatusCode.OnYesterdaysPage(reply[NetStatus.SC].GetInt());
        var status = reply[NetStatus.SC].GetInt();
        NetReceiveManager.Instance.HandleNormalCommand(reply, DoGlobalHandle, GetCode());
        WQMsgDispatcher.FireMsg(NetEvent.RESPONSE_EVENT, GetCode(), reply);
        if (IsInvalid())
            WQDebug.Log("[SocketIOCommand] SocketIOCommand is invalid");
        else
            RunCallback(status, reply);
    }
}
