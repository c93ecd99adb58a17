namespace Sixways.Game.Guild;

/// <summary>The guild's log.</summary>
public sealed class GuildLogManager : FeatureManager<GuildLogManager>
{
    private readonly OrderedDictionary<string, SocietyLogInfo> lines = [];
    private long loadLogTime;

    /// <summary>Who has signed in, newest first.</summary>
    public IReadOnlyList<SocietyLogInfo> SignIns => Latest(GuildLogPage.SignIns);

    /// <summary>Everything else that happens in the guild, newest first.</summary>
    public IReadOnlyList<SocietyLogInfo> Events => Latest(GuildLogPage.Events);

    /// <summary>What the warehouse has given to whom, in the order in which it was told.</summary>
    public IReadOnlyList<SocietyLogInfo> Allotments => [.. Of(GuildLogPage.Allotments)];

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
            lines[line.id] = line;
    }

    private IEnumerable<SocietyLogInfo> Of(GuildLogPage page) => lines.Values.Where(line => line.type.Page() == page);

    private List<SocietyLogInfo> Latest(GuildLogPage page) =>
        [.. Of(page).Reverse().OrderByDescending(line => line.time).Take(GuildLogPages.MostLines)];
}
