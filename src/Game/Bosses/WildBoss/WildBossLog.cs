namespace Sixways.Game.Bosses;

/// <summary>
/// What has happened around one boss, kept in a file so that only new lines need asking for. The id of a line begins with that of its boss,
/// up to the last hyphen: so the lines of another boss are known, and go.
/// </summary>
public sealed class WildBossLog
{
    public const int LogMaxCount = 50;

    private const string WILD_BOSS_LOG_DATA_FORMAT = "WildBossLog_{0}_{1}";

    private WildBossLogEntity held = new();

    /// <summary>Everybody's fights and robberies, the newest first.</summary>
    public IReadOnlyList<WildBossLogMsgEntity> All => held.AllLogs;

    /// <summary>Those that concern the player.</summary>
    public IReadOnlyList<WildBossLogMsgEntity> Mine => held.MyLogs;

    /// <summary>The moment up to which the lines are known.</summary>
    public long LastLoadTime => held.LastLoadTime;

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    /// <summary>One file for each server and player, whatever signs an id may have.</summary>
    private static string FileName => string.Format(
        WILD_BOSS_LOG_DATA_FORMAT, SessionManager.GetInstance().GetCurrentServerId(), Uri.EscapeDataString(PlayerInfo.Instance.GpId));

    /// <summary>Without a readable file, what is in memory stays.</summary>
    public void Load() =>
        held = Files.LoadData(FileName, WildBossLogRoot.Parser, VeskDataManager.DATA_LOG_FORMAT)?.Root?.Clone() ?? held;

    /// <summary>Forgets the lines of any other boss.</summary>
    public void TurnTo(string boss)
    {
        if (All.Concat(Mine).Any(line => line.Id.LastIndexOf('-') is > 0 and var end && line.Id[..end] != boss))
            held = new();
    }

    /// <summary>Forgets what happened in an earlier life: a standing boss rises again.</summary>
    public void ForgetBefore(long rising)
    {
        if (All.Concat(Mine).Any(line => line.Time < rising))
            held = new();
    }

    /// <summary>Puts new lines in front, and lets the oldest go.</summary>
    public void Add(JsonValue allLogs, JsonValue myLogs)
    {
        if (allLogs.GetLength() <= 0 && myLogs.GetLength() <= 0)
            return;
        Merge(held.AllLogs, allLogs);
        Merge(held.MyLogs, myLogs);
        held.LastLoadTime = held.AllLogs.FirstOrDefault()?.Time is > 0 and var newest ? newest : ServerClock.Now;
        Save();
    }

    /// <summary>The boss has been settled.</summary>
    public void Empty()
    {
        held = new();
        Save();
    }

    private static void Merge(IList<WildBossLogMsgEntity> stored, JsonValue told)
    {
        List<WildBossLogMsgEntity> lines =
        [
            .. told.Select(Line).Where(line => line.Id == "" || !stored.Any(known => known.Id == line.Id)), .. stored
        ];
        stored.Clear();
        foreach (var line in lines.Take(LogMaxCount))
            stored.Add(line);
    }

    private static WildBossLogMsgEntity Line(JsonValue told) => new()
    {
        Id = told.GetString("id"),
        Type = told.GetInt("type"),
        BattleGpId = told["msg"].GetString("battleGpId"),
        BattleName = told["msg"]["battleName"].GetText(),
        TargetGpId = told["msg"].GetString("targetGpId"),
        TargetName = told["msg"]["targetName"].GetText(),
        Time = told.GetLong("time"),
        DeltaScore = told.GetInt("deltaScore"),
    };

    private void Save() => Files.KeepData(FileName, new WildBossLogRoot { Root = held }, VeskDataManager.DATA_LOG_FORMAT);
}
