namespace Sixways.Game.App;

/// <summary>Takes the server's time sync, tells the time by the <see cref="ServerClock"/>, and reports the end of the day.</summary>
public sealed class GameManager : Component
{
    /// <summary>The end of the day that the client knows; null while no reset is waited for.</summary>
    private long? resetTime;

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
    [Reads("nextResetTime")]
    public void StartRefreshTime()
    {
        // Any command after midnight brings the new day. The earlier time stays then, so that the screens still hear of it.
        resetTime = Math.Min(resetTime ?? long.MaxValue, PlayerInfo.Instance.GetNextResetTime());
    }

    public void StopRefreshTime() => resetTime = null;

    protected override void OnFrame()
    {
        if (resetTime == null || ServerClock.Now < resetTime)
            return;
        resetTime = null;
        new SocketIOCommand(NetProtocol.ON_TIME_RESET, _ => WQMsgDispatcher.FireMsg(SceneEvent.NEW_DAY_UPDATE)).Send();
    }

    [Push(NetCall.ON_TIME_SYNC, Member = NetStatus.DATA)]
    private void OnSyncTime(JsonValue data)
    {
        ServerClock.Zone = data.GetInt("tz", ServerClock.Zone);
        if (!data["tc"].IsNull())
            SetCurrentTime(data.GetLong("tc"));
        ActivityManager.Instance.TakeSwitches(data);
        if (data.HasKey("treasurehunt"))
            HuntTreasureMgr.Instance.Hunt.InitTime(data["treasurehunt"].GetString());
        if (data.HasKey("treasurehunt2"))
            HuntTreasureMgr2.Instance.Hunt.InitTime(data["treasurehunt2"].GetString());
        if (TakeCount(data["pp"], KnapsackType.Power) is { } stamina)
            WQMsgDispatcher.FireMsg(SceneEvent.ON_UPDATE_POWER, stamina);
        if (TakeCount(data["cc"], KnapsackType.ChaosPower) is { } chaos)
            WQMsgDispatcher.FireMsg(KnapsackManager.ChangeOf(KnapsackType.ChaosPower), chaos);
    }

    private static int? TakeCount(JsonValue count, int itemId)
    {
        if (count.IsNull())
            return null;
        KnapsackManager.Instance.AddBagInfo(itemId, count.GetInt());
        return count.GetInt();
    }
}
