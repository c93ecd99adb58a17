namespace Sixways.Game.App;

/// <summary>Takes the server's time sync, tells the time by the <see cref="ServerClock"/>, and reports the end of the day.</summary>
public sealed class GameManager : Component
{
    // The two items that come back with time.
    private const int Stamina = 10010, Chaos = 10058;

    private bool isRefresh;

    public static GameManager Instance => Lasting<GameManager>.Instance;

    /// <summary>Seconds since 1970 in UTC.</summary>
    public long GetCurrentTime() => ServerClock.Now;

    public void SetCurrentTime(long seconds) => ServerClock.Sync(seconds);

    /// <summary>The server's wall clock; the device's until the server has told its zone.</summary>
    public DateTime GetNetTimeDate() => ServerClock.Zone == ServerClock.UnknownZone
        ? DateTimeOffset.FromUnixTimeSeconds(ServerClock.Now).LocalDateTime
        : ServerClock.Calendar.DateOf(ServerClock.Now);

    /// <summary>What the clock of the main screen shows, as it is.</summary>
    public DateTime GetServerTime() => GetNetTimeDate();

    /// <summary>The server's midnight before this moment.</summary>
    public long GetSPTZero(long seconds) => ServerClock.Calendar.DayStart(seconds);

    /// <summary>Arms the daily reset, which is sent once when the clock has passed the player's next reset time.</summary>
    [Reads(DataStep.ResetTime)]
    public void StartRefreshTime() => isRefresh = true;

    public void StopRefreshTime() => isRefresh = false;

    protected override void OnFrame()
    {
        if (!isRefresh || ServerClock.Now < PlayerInfo.Instance.GetNextResetTime())
            return;
        isRefresh = false;
        new SocketIOCommand(NetProtocol.ON_TIME_RESET, _ => WQMsgDispatcher.FireMsg(SceneEvent.NEW_DAY_UPDATE)).Send();
    }

    [Push(NetCall.ON_TIME_SYNC, Member = NetStatus.DATA)]
    private void OnSyncTime(JsonValue data)
    {
        ServerClock.Zone = data.GetInt("tz", ServerClock.Zone);
        if (!data["tc"].IsNull())
            SetCurrentTime(data.GetLong("tc"));
        if (TakeCount(data["pp"], Stamina) is { } stamina)
            WQMsgDispatcher.FireMsg(SceneEvent.ON_UPDATE_POWER, stamina);
        if (TakeCount(data["cc"], Chaos) is { } chaos)
            WQMsgDispatcher.FireMsg(KnapsackManager.ChangeOf(Chaos), chaos);
    }

    private static int? TakeCount(JsonValue count, int itemId)
    {
        if (count.IsNull())
            return null;
        KnapsackManager.Instance.AddBagInfo(itemId, count.GetInt());
        return count.GetInt();
    }
}
