namespace Sixways.Game.Social;

/// <summary>The mailbox. Only the server changes a letter; the game asks, and takes what it tells.</summary>
public sealed class MailManager : FeatureManager<MailManager>
{
    private readonly OrderedDictionary<string, MailDataItem> mailDict = [];

    // When the newest letter that has ever come was written: the server sends what is newer.
    private long loadMailTime;

    // A letter has come that the box doesn't hold yet.
    private bool hasNewMail;

    private static MailManager Me => Instance;

    public override void Clear()
    {
        mailDict.Clear();
        (loadMailTime, hasNewMail) = (0, false);
    }

    /// <summary>Asks for the letters that have come since the last time.</summary>
    /// <param name="done">They are there, or won't come.</param>
    public void LoadMail(Action? done = null)
    {
        hasNewMail = false;
        new SocketIOCommand(NetProtocol.ON_LOAD_MAIL, Finish, Finish) { ["lastTime"] = loadMailTime }.Send();

        void Finish(JsonValue reply) => done?.Call();
    }

    public MailDataItem? GetMail(string id) => mailDict.GetValueOrDefault(id);

    /// <summary>Unread letters first, then those with a parcel, then the newest.</summary>
    public List<MailDataItem> GetMail() =>
    [
        .. mailDict.Values.Where(mail => mail.IsValid)
            .OrderBy(mail => mail.IsRead).ThenByDescending(mail => mail.HasGoodsNoRecv).ThenByDescending(mail => mail.Created),
    ];

    /// <summary>A letter that has expired on the server meanwhile is thrown away.</summary>
    public void ReadMail(string id) => new SocketIOCommand(NetProtocol.ON_READ_MAIL, failure: reply =>
    {
        if (reply.GetInt(NetStatus.SC) == Refused.MailExpired)
            RemoveMail(reply.GetString("er"));
    })
    { ["msgId"] = id }.Send();

    public void GetMailGoods(string id)
    {
        if (GetMail(id) is { HasGoodsNoRecv: true })
            Send(NetProtocol.ON_GET_MAIL, "msgId", id);
    }

    public void GetMailGoodsAll()
    {
        if (HasGoods())
            Send(NetProtocol.ON_GET_ALL_MAIL, "lastTime", loadMailTime);
    }

    public void RemoveMail(string id)
    {
        if (GetMail(id) is { IsCanRemove: true })
            Send(NetProtocol.ON_DEL_MAIL, "msgId", id, RemoveBack);
    }

    public void RemovMailAll()
    {
        if (CanRemove())
            Send(NetProtocol.ON_DEL_ALL_MAIL, "lastTime", loadMailTime, RemoveBack);
    }

    public bool HasGoods() => mailDict.Values.Any(mail => mail.HasGoodsNoRecv);

    public bool CanRemove() => mailDict.Values.Any(mail => mail.IsDone);

    [Lights(WndType.Mail, SceneEvent.ON_MAIL_DATA_UPDATE, SceneEvent.ON_MAIL_STATE_UPDATE)]
    public bool IsShowRed() => hasNewMail || mailDict.Values.Any(mail => mail.Waits);

    private static void Send(int code, string field, JsonValue value, Action? success = null) => new SocketIOCommand(code, _ =>
    {
        // Where the parcel was taken, the letter can now be thrown away, and then the next one.
        Pointer.EndClick();
        success.Call();
    }) { [field] = value }.Send();

    private static void RemoveBack() => WeakTipCtrl.CreateTip("mail_remove_success");

    [SyncMessage(SyncMessageType.NewMail)]
    private static void SetNewMail(JsonValue message)
    {
        Me.hasNewMail = true;
        RedDots.Instance.Touch(WndType.Mail);
    }

    [Push(NetCall.ON_MAIL_DATA, Member = NetStatus.DATA)]
    private void ReceiveData(JsonValue mails)
    {
        if (mails.IsNull())
            return;
        foreach (var json in mails)
        {
            var id = json.GetString("id");
            if (!mailDict.TryGetValue(id, out var mail))
                mailDict[id] = mail = new();
            mail.UpdateInfo(json);
            loadMailTime = Math.Max(loadMailTime, mail.Created);
        }
        WQMsgDispatcher.FireMsg(SceneEvent.ON_MAIL_DATA_UPDATE);
    }

    [Push(NetCall.ON_MAIL_STATE, Member = NetStatus.DATA)]
    private void ReceiveData_State(JsonValue states)
    {
        foreach (var json in states)
        {
            if (GetMail(json.GetString("id")) is not { } mail)
                continue;
            mail.UpdateState(json);
            WQMsgDispatcher.FireMsg(SceneEvent.ON_MAIL_STATE_UPDATE, mail.Id);
        }
    }

    [Push(NetCall.ON_MAIL_REMOVE, Member = NetStatus.DATA)]
    private void ReceiveData_Remove(JsonValue ids)
    {
        foreach (var id in ids)
            mailDict.Remove(id.GetString());
        WQMsgDispatcher.FireMsg(SceneEvent.ON_MAIL_DATA_UPDATE);
    }
}
