/*
 * Collects the methods marked with PushAttribute and SyncMessageAttribute into two static tables,
 * built once per process. InitCmd copies the push table into NetReceiveManager, which then calls
 * the handlers by code. One push, ON_SYNC_MESSAGE, carries a list, and HandleMessage routes its
 * entries through the second table by their "type".
 */
namespace Sixways.Game.Net;

/// <summary>Binds the push table for as long as a player is logged in, and takes the server's list of messages apart.</summary>
public sealed class NetCmdManager : ISingletonManager<NetCmdManager>
{
    private static readonly Dictionary<int, Action<JsonValue>> PushHandlers = NetHandlers.ByNumber(Catalogue.Marked<PushAttribute>());
    private static readonly Dictionary<int, Action<JsonValue>> MessageHandlers =
        NetHandlers.ByNumber(Catalogue.Marked<SyncMessageAttribute>());

    /// <summary>Called right before the persistent connection opens.</summary>
    public void InitCmd()
    {
        Clear();
        var receiver = NetReceiveManager.Instance;
        // Clear spares the codes in KeptAtLogout, so this pass drops those as well.
        foreach (var code in PushTable.Codes)
            receiver.RemoveHandler(code);
        foreach (var (code, handler) in PushHandlers)
        {
            if (!PushTable.Codes.Contains(code))
                throw new InvalidOperationException($"{code} is not in the push table: bind it with AddHandler where it is needed.");
            receiver.AddHandler(code, handler);
        }
        // Must follow the loop: AddHandler replaces a code's whole delegate and would discard an
        // announcement added earlier.
        receiver.AddHandlerOther(NetCall.ON_ADD_NEW_EQUIP, AnnounceEquipment);
        receiver.AddHandlerOther(NetCall.ON_COST_EQUIP, AnnounceEquipment);
    }

    public void Clear()
    {
        // ON_LOAD_SOCIETY_LIST is not in Codes, so it has to be named here to be unbound.
        foreach (var code in PushTable.Codes.Except(PushTable.KeptAtLogout).Append(NetCall.ON_LOAD_SOCIETY_LIST))
            NetReceiveManager.Instance.RemoveHandler(code);
    }

    private static void AnnounceEquipment(JsonValue item)
    {
        WQMsgDispatcher.FireMsg(SceneEvent.ON_KNAPSACK_CHANGE, 0, 0);
        WQMsgDispatcher.FireMsg(SceneEvent.ON_EQUIP_UPDATE);
    }

    [Push(NetCall.ON_SYNC_MESSAGE, Member = NetStatus.DATA)]
    private static void HandleMessage(JsonValue messages)
    {
        foreach (var message in messages)
        {
            // Caught per message, so one that throws does not cost the rest of the list.
            try
            {
                // Type 25 reaches OnWildBossStatue; a type without a handler is skipped silently.
                MessageHandlers.GetValueOrDefault(message["type"].GetInt())?.Invoke(message);
            }
            catch (Exception failure)
            {
                Log.Error($"[NetCmdManager] HandleMessage ERROR:{failure}");
            }
        }
    }

    [SyncMessage(SyncMessageType.WildBossStatue)]
    private static void OnWildBossStatue(JsonValue message) =>
        WQMsgDispatcher.FireMsg(SceneEvent.CLOSE_WILD_BOSS_STATUE_CHANGE, message["id"].GetString(), message["isDead"].GetInt());
}
