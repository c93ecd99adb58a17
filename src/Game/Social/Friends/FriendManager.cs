/*
 * Keeps three lists of players, friends, recommended and applicants, and talks to the server about
 * them. Public methods only send requests; the lists and the gift count change when the server's
 * messages reach the Push methods below. These merge or remove rows by gpId, and most then fire
 * ON_FRIEND_CHANGE through Changed. Requests for several players pass through Send, gifts through
 * SendTo, and plain questions through Ask.
 */
namespace Sixways.Game.Social;

/// <summary>The player's friends, those who ask to become one, and those whom the player could ask.</summary>
public sealed class FriendManager : FeatureManager<FriendManager>
{
    private const int RefreshPause = 5;

    /// <summary>
    /// Keyed by gpId and kept in the order of arrival. The same player may stand in more than one
    /// as separate FriendData objects until a message removes one.
    /// </summary>
    private readonly OrderedDictionary<string, FriendData> friendDict = [], recommendDict = [], applyDict = [];
    /// <summary>
    /// Server time in seconds from which a press on refresh counts again; 0 means no pause has been
    /// started.
    /// </summary>
    private long resetBtnTime;

    /// <summary>How many gifts of friends the player has taken today.</summary>
    public int friendGiftRecvedCount { get; private set; }

    /// <summary>Seconds until others may be asked for again.</summary>
    public long ResetDisTime => Math.Max(0, resetBtnTime - ServerClock.Now);

    /// <summary>
    /// With a limit of 30 and 28 taken, 2 are left; a count above the limit gives 0, not a negative
    /// number.
    /// </summary>
    public int GiftsLeft => Math.Max(0, GlobalConfig.Instance.recvEnergyLimit - friendGiftRecvedCount);

    public override void Clear()
    {
        friendDict.Clear();
        recommendDict.Clear();
        applyDict.Clear();
        (friendGiftRecvedCount, resetBtnTime) = (0, 0);
    }

    /// <summary>
    /// A new list at each call, so callers can sort or walk it while messages change the
    /// dictionary; the FriendData objects in it are shared.
    /// </summary>
    public IReadOnlyList<FriendData> GetMyFriends() => [.. friendDict.Values];

    public IReadOnlyList<FriendData> GetRecommended() => [.. recommendDict.Values];

    public IReadOnlyList<FriendData> GetApplicants() => [.. applyDict.Values];

    public bool IsFriend(string gpId) => friendDict.ContainsKey(gpId);

    public bool HasFriend() => friendDict.Count > 0;

    public bool CanGiveStrength() => friendDict.Values.Any(friend => !friend.HasSent);

    /// <summary>
    /// Both must hold: some of the day's allowance is left and at least one friend has a gift
    /// waiting.
    /// </summary>
    public bool CanRecvStrength() => GiftsLeft > 0 && GetStrengthNum() > 0;

    /// <summary>How many gifts wait.</summary>
    public int GetStrengthNum() => friendDict.Values.Count(friend => friend.CanRecv);

    public void onLoadFriend() => Ask(NetProtocol.ON_FRIEND_ALL);

    public void onFriendAdd(IEnumerable<string> gpIds) => Befriend(NetProtocol.ON_FRIEND_ADD, gpIds);

    /// <summary>
    /// Passes the live keys; Befriend filters them and Send copies them before the command is
    /// built.
    /// </summary>
    public void onFriendAddAll() => onFriendAdd(recommendDict.Keys);

    public void onFriendAccept(IEnumerable<string> gpIds) => Befriend(NetProtocol.ON_FRIEND_ACCEPT, gpIds, "friend_add_ok");

    public void onFriendAcceptAll() => onFriendAccept(applyDict.Keys);

    /// <summary>Deletes friends, or declines those who have asked.</summary>
    public void onFriendDel(IEnumerable<string> gpIds) =>
        Send(NetProtocol.ON_FRIEND_DEL, gpIds.Where(id => IsFriend(id) || applyDict.ContainsKey(id)));

    public void onFriendApplyDeltAll() => onFriendDel(applyDict.Keys);

    /// <summary>Asks for others to ask; by the player's own press only every few seconds.</summary>
    public void Recommend(bool isPressed)
    {
        // At server time 1000 a press sets resetBtnTime to 1005. A press at 1003 finds 2 seconds
        // left and is ignored, one at 1005 goes through. Calls that are not presses neither wait
        // nor start the pause.
        if (isPressed && ResetDisTime > 0)
            return;
        if (isPressed)
            resetBtnTime = ServerClock.Now + RefreshPause;
        Ask(NetProtocol.ON_FRIEND_RECOMMEND);
    }

    public void Search(string inviteCode) =>
        new SocketIOCommand(NetProtocol.ON_FRIEND_SEARCH) { ["inviteCode"] = JsonValue.Text(inviteCode) }.Send();

    /// <param name="gpId">Without one, to all who have none yet today.</param>
    public void GiveStrength(string? gpId = null) =>
        SendTo(gpId, NetProtocol.ON_FRIEND_GIVE_STRENGTH, NetProtocol.ON_FRIEND_GIVE_STRENGTH_ALL, "friend_give_strength_ok");

    /// <param name="gpId">Without one, those of all friends, as far as the day allows.</param>
    public void ReceiveStrength(string? gpId = null) =>
        SendTo(gpId, NetProtocol.ON_FRIEND_RECEIVE_STRENGTH, NetProtocol.ON_FRIEND_RECEIVE_STRENGTH_ALL, "friend_receive_strength_ok");

    /// <summary>Asks who of these is online now.</summary>
    public void UpdateLine(Component screen, IEnumerable<string> gpIds) => ChatManager.QueryPlayerOnlineState(screen, gpIds, states =>
    {
        // Goes through all three lists, because the asking screen may show any of them. Players
        // missing from the answer keep the state they had.
        foreach (var player in friendDict.Values.Concat(recommendDict.Values).Concat(applyDict.Values))
            player.IsOnline = states.GetValueOrDefault(player.gpid, player.IsOnline);
    });

    [Lights(WndType.Friend, SceneEvent.ON_FRIEND_CHANGE)]
    public bool IsShowRed() => applyDict.Count > 0 || CanRecvStrength();

    private void Befriend(int code, IEnumerable<string> gpIds, string tip = "")
    {
        // At the limit no request is sent and the player sees the refusal. Below it, ids that are
        // friends already are left out.
        if (friendDict.Count >= GlobalConfig.Instance.friendLimit)
            WeakTipCtrl.Refuse(Refused.TooManyFriends);
        else
            Send(code, gpIds.Where(id => !IsFriend(id)), tip);
    }

    private static void SendTo(string? gpId, int toOne, int toAll, string tip)
    {
        // A missing gpId selects the command for all and leaves out targetGpId. The tip waits for
        // the reply.
        var command = new SocketIOCommand(gpId == null ? toAll : toOne, _ => WeakTipCtrl.CreateTip(tip));
        if (gpId != null)
            command["targetGpId"] = gpId;
        command.Send();
    }

    private static void Send(int code, IEnumerable<string> gpIds, string tip = "")
    {
        // The ids come as a lazy query over live dictionaries, so they are fixed here once, for
        // the count and for the message alike. If the filter leaves none, nothing is sent and no
        // tip appears.
        var ids = gpIds.ToList();
        if (ids.Count > 0)
            new SocketIOCommand(code, _ => End()) { ["friendIds"] = JsonValue.Array(ids) }.Send();

        void End()
        {
            // In their place stands the next one.
            Pointer.EndClick();
            if (tip != "")
                WeakTipCtrl.CreateTip(tip);
        }
    }

    private static void Ask(int code) => new SocketIOCommand(code) { BlockType = BlockType.NoBlock }.Send();

    private static void Merge(JsonValue data, OrderedDictionary<string, FriendData> into)
    {
        foreach (var row in data.Records)
        {
            var id = row.GetString("gpId");
            // A known player keeps the same object and is updated in place. SetInfo relies on that
            // for members the server leaves out, and rows that hold the object see the new values.
            // Nobody is removed here.
            if (!into.TryGetValue(id, out var player))
                into[id] = player = new();
            player.SetInfo(row);
        }
    }

    /// <summary>An entry is an id, or a whole row.</summary>
    private static void Remove(JsonValue data, params ReadOnlySpan<OrderedDictionary<string, FriendData>> from)
    {
        foreach (var entry in data.Records)
        {
            // An id that is not in a list is passed over, so callers can name every list in which
            // it might stand.
            foreach (var players in from)
                players.Remove(entry.IsObject() ? entry.GetString("gpId") : entry.GetString());
        }
    }

    private static void Changed() => WQMsgDispatcher.FireMsg(SceneEvent.ON_FRIEND_CHANGE);

    [Push(NetCall.ON_FRIEND_ALL, Member = NetStatus.DATA)]
    private void FriendList(JsonValue data)
    {
        friendGiftRecvedCount = data.GetInt("friendGiftRecvedCount");
        // Friends and applicants come in one message and are merged into what is already there,
        // then announced once.
        Merge(data["friendInfo"], friendDict);
        Merge(data["friendRequestInfo"], applyDict);
        Changed();
    }

    [Push(NetCall.ON_FRIEND_ADD, NetCall.ON_FRIEND_ADD_ARRAY, Member = NetStatus.DATA)]
    private void Add(JsonValue data)
    {
        Merge(data, friendDict);
        // A new friend is no longer an applicant or somebody to ask. The data holds whole rows
        // here, from which Remove takes the gpId.
        Remove(data, applyDict, recommendDict);
        Changed();
    }

    [Push(NetCall.ON_FRIEND_RECOMMEND, NetCall.ON_FRIEND_SEARCH, Member = NetStatus.DATA)]
    private void Recommend(JsonValue data)
    {
        // Emptied first, so a new answer replaces the last one. Search results share this list and
        // take the place of the recommendations.
        recommendDict.Clear();
        Merge(data, recommendDict);
    }

    [Push(NetCall.ON_FRIEND_DEL, NetCall.ON_FRIEND_DEL_ARRAY, Member = NetStatus.DATA)]
    private void FriendDel(JsonValue data)
    {
        // Serves deleted friends and declined applicants alike, since both go out as
        // ON_FRIEND_DEL.
        Remove(data, friendDict, applyDict);
        Changed();
    }

    [Push(NetCall.ON_FRIEND_SEND_POWER, NetCall.ON_FRIEND_SEND_POWER_ALL, Member = NetStatus.DATA)]
    private void FriendStrength(JsonValue data)
    {
        // Somebody who is not a friend is skipped. UpdateEnergy changes just the two gift flags,
        // and one that is missing from the message stays as it was.
        foreach (var state in data.Records)
            friendDict.GetValueOrDefault(state.GetString("gpId"))?.UpdateEnergy(state);
        Changed();
    }

    [Push(NetCall.ON_FRIEND_REC_POWER, Member = NetStatus.DATA)]
    private void UpdateFriendGiftRecvedCount(JsonValue data)
    {
        // The server sends the day's total, so it replaces the count and is not added to it.
        friendGiftRecvedCount = data.GetInt("friendGiftRecvedCount");
        Changed();
    }

    [Push(NetCall.ON_FRIEND_ADD_APPLY, Member = NetStatus.DATA)]
    private void FriendApply(JsonValue data)
    {
        Merge(data, applyDict);
        Changed();
    }

    /// <summary>The server may leave out whom it was about.</summary>
    [Push(NetCall.ON_FRIEND_MY_APPLY_LIST)]
    private void UpdateMyApplyList(JsonValue item)
    {
        WeakTipCtrl.CreateTip("friend_apply_ok_msg");
        // The attribute names no Member, unlike the others here, so the data part is taken from
        // the message by hand. Whoever was asked leaves the recommendations.
        Remove(item[NetStatus.DATA], recommendDict);
    }
}
