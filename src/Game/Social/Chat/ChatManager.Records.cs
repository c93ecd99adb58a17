namespace Sixways.Game.Social;

// The talks and the guild's lines that are kept on this machine, for each player in files of their own.
public sealed partial class ChatManager
{
    private const string CHAT_DATA_FILE = "ChatRecord_{0}_{1}";
    private const int MostRecords = 50;
    private const float SaveDelay = 1;

    private Routine? saving;

    /// <summary>Lines that come together are written together, but none before the old ones have been read: they would be lost.</summary>
    private void SaveSoon()
    {
        if (initMsg && saving is not { Running: true })
            saving = RoutineHost.DispatchService(SaveLater());
    }

    private void SaveIfPending() => saving?.Stop();

    // A logout or the end of the game cuts the wait short, not the writing.
    private static IEnumerator<Wait> SaveLater()
    {
        try
        {
            yield return Wait.RealSeconds(SaveDelay);
        }
        finally
        {
            Instance.Save();
        }
    }

    private void Save()
    {
        Write(ChatType.Private, privateLines.SelectMany(talk =>
            talk.Value.Select(line => (Line: line, Partner: GetPrivaterRecordPlayerInfo(talk.Key))))
            .Where(entry => entry.Partner != null));
        Write(ChatType.Society, societyLines.Select(line => (line, (ArenaRankData?)null)));
    }

    // Of many partners' lines the newest are kept, whoever they are with.
    private static void Write(ChatType type, IEnumerable<(ChatInfo Line, ArenaRankData? Partner)> lines)
    {
        var records = new ChatRecordRoot();
        records.Root.AddRange(lines
            .Where(entry => ServerClock.Now - entry.Line.Time < Settings.chatLimitTime)
            .OrderByDescending(entry => entry.Line.Time).Take(MostRecords)
            .Select(entry => entry.Line.ToRecord(entry.Partner)));
        VeskDataManager.GetInstance().KeepData(FileOf(type), records, VeskDataManager.DATA_LOG_FORMAT);
    }

    private static string FileOf(ChatType type) =>
        $"{string.Format(CHAT_DATA_FILE, SessionManager.GetInstance().GetCurrentServerId(), type)}_{Me.GpId}";

    private static IEnumerable<ChatRecordEntity> Read(ChatType type)
    {
        var records = VeskDataManager.GetInstance().LoadExteralData(FileOf(type), ChatRecordRoot.Parser, VeskDataManager.DATA_LOG_FORMAT);
        // Lines that a wrong clock has dated would stay before all others until that date.
        foreach (var line in records?.Root ?? [])
            line.Time = Math.Min(line.Time, ServerClock.Now);
        return (records ?? new()).Root.OrderByDescending(line => line.Time);
    }

    private void LoadRecords()
    {
        foreach (var record in Read(ChatType.Private))
        {
            AddPrivateRecordPlayer(new()
            {
                GpId = record.GpidRoot,
                PLayerName = record.NameRoot,
                Icon = record.IconRoot,
                Level = record.LevelRoot,
                VipLevel = record.VipLevelRoot,
            });
            GetPrivateChatInfoListByGpid(record.GpidRoot).Add(new(ChatType.Private, record));
        }
        // The guild may have ended while the player was away.
        if (SocietyManager.Instance.HasGuild)
            societyLines.AddRange(Read(ChatType.Society).Select(record => new ChatInfo(ChatType.Society, record)));
        SaveSoon();
        RedDots.Instance.Touch(WndType.Chat);
    }
}
