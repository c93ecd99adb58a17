namespace Sixways.Game.Social;

/// <summary>The banner's lines: a schedule that the server sends, and single ones that it pushes.</summary>
public sealed class MarqueeManager : FeatureManager<MarqueeManager>
{
    private readonly Queue<BaseChatInfo> normalMarquee = [];
    private readonly Queue<MarqueeChatInfo> freeTimeMarquee = [], inTimeMarquee = [], frequenceMarquee = [];
    private List<MarqueeChatInfo> schedule = [];
    private long frequenceNextTime;

    /// <summary>The line on its way. A change of scene takes the banner along, and the next one goes on with it.</summary>
    public BaseChatInfo? Flying { get; set; }

    /// <summary>The seconds for which that line has been seen.</summary>
    public float Flown { get; set; }

    public override void Clear()
    {
        ForgetSchedule();
        normalMarquee.Clear();
        (Flying, frequenceNextTime) = (null, 0);
    }

    /// <summary>Asks for the schedule: at the login, on a new day, and when the server says that it has changed.</summary>
    public static void GetOtherMarquee() =>
        new SocketIOCommand(NetProtocol.ON_GET_OTHER_MARQUEE_MSG, UpdateMarqueeOf) { BlockType = BlockType.NoBlock }.Send();

    /// <summary>The next line to show: one of those that take turns, of this hour, that were pushed, or that fill the gaps.</summary>
    public BaseChatInfo? GetMauquee() =>
        GetFrequencyMarquee() ?? GetInTimeMarquee() ?? (normalMarquee.TryDequeue(out var single) ? single : null)
        ?? Next(freeTimeMarquee, ChatType.MarqueeFreeTime);

    [SyncMessage(SyncMessageType.MarqueesChanged)]
    private static void OnMarqueesChanged(JsonValue message) => GetOtherMarquee();

    private static void UpdateMarqueeOf(JsonValue reply) => Instance.UpdateMarqueeMsg(reply[NetStatus.DATA]);

    [SyncMessage(SyncMessageType.Marquee)]
    private void AddMsgMarquee(JsonValue item) => AddMsgMarquee(new SystemChatInfo(item));

    private void AddMsgMarquee(BaseChatInfo line)
    {
        normalMarquee.Enqueue(line);
        MsgBroadcastCtrl.Create();
    }

    [Push(NetCall.ON_MARQUEE_MSG, Member = NetStatus.DATA)]
    private void UpdateMarqueeMsg(JsonValue list)
    {
        if (list.IsNull())
            return;
        ForgetSchedule();
        schedule = [.. list.Select(item => new MarqueeChatInfo(item))];
        foreach (var line in schedule.Where(line => line.Type == ChatType.Marquee))
            normalMarquee.Enqueue(line);
        MsgBroadcastCtrl.Create();
    }

    private MarqueeChatInfo? GetFrequencyMarquee()
    {
        if (ServerClock.Now < frequenceNextTime || Next(frequenceMarquee, ChatType.MarqueeFrequency) is not { } line)
            return null;
        frequenceNextTime = ServerClock.Now + line.frequence;
        return line;
    }

    // A line whose hour has not come or is over is passed over until the next round.
    private MarqueeChatInfo? GetInTimeMarquee()
    {
        for (var left = schedule.Count(line => line.Type == ChatType.MarqueeInTime); left > 0; left--)
        {
            if (Next(inTimeMarquee, ChatType.MarqueeInTime) is { IsInTime: true } line)
                return line;
        }
        return null;
    }

    private MarqueeChatInfo? Next(Queue<MarqueeChatInfo> round, ChatType kind)
    {
        if (round.Count == 0)
            schedule.FindAll(line => line.Type == kind).ForEach(round.Enqueue);
        return round.TryDequeue(out var line) ? line : null;
    }

    private void ForgetSchedule()
    {
        schedule = [];
        freeTimeMarquee.Clear();
        inTimeMarquee.Clear();
        frequenceMarquee.Clear();
    }
}
