namespace Sixways.Game.Guild;

/// <summary>The guild's log, newest first.</summary>
public sealed class GuildLogManager : FeatureManager<GuildLogManager>
{
    private const int SecondsOfNews = 5;

    private readonly OrderedDictionary<string, SocietyLogInfo> lines = [];
    private long loadLogTime;

    /// <summary>Who has signed in.</summary>
    public IReadOnlyList<SocietyLogInfo> SignIns => Latest(GuildLogPage.SignIns);

    /// <summary>Everything else that happens in the guild.</summary>
    public IReadOnlyList<SocietyLogInfo> Events => Latest(GuildLogPage.Events);

    /// <summary>What the warehouse has given to whom.</summary>
    public IReadOnlyList<SocietyLogInfo> Allotments => Latest(GuildLogPage.Allotments);

    public override void Clear()
    {
        lines.Clear();
        loadLogTime = 0;
    }

    /// <summary>Asks for the lines since it asked last. One that was told meanwhile says nothing about those before it.</summary>
    public void LoadSocietyLog()
    {
        var now = ServerClock.Now;
        new SocketIOCommand(NetProtocol.ON_SOCIETY_LOG, _ => loadLogTime = now)
        {
            ["lastLoadTime"] = loadLogTime, BlockType = BlockType.NoBlock
        }.Send();
    }

    [Push(NetCall.ON_SOCIETY_LOG, Member = NetStatus.DATA)]
    private void RecvSocietyLog(JsonValue told)
    {
        foreach (var line in told.Select(SocietyLogInfo.Of))
        {
            if (!lines.ContainsKey(line.id) && ServerClock.Now - line.time < SecondsOfNews)
                Celebrate(line);
            lines[line.id] = line;
        }
    }

    /// <summary>Whoever is in the guild sees how it grows; nobody is disturbed elsewhere, nor in a battle begun there.</summary>
    private static void Celebrate(SocietyLogInfo line)
    {
        if (line.Growth is (var what, var level) && UIManager.Find<SocietyMainCtrl>()?.IsMoveOut() == false)
            GrowShowTipsCtr.CreateUpLv(what, level);
    }

    private List<SocietyLogInfo> Latest(GuildLogPage page) =>
    [
        .. lines.Values.Where(line => line.type.Page() == page).Reverse().OrderByDescending(line => line.time)
            .Take(GuildLogPages.MostLines),
    ];
}
