namespace Sixways.Game.Mines;

// The news from the mines.
public sealed partial class MineManager
{
    private const int MostLogs = 50, Unwritten = 1;

    private List<MineLogInfo> loginfos = [];
    private long loadLogTime;

    /// <summary>Newest first.</summary>
    public IReadOnlyList<MineLogInfo> GetLogs() => loginfos;

    /// <summary>Asks for what has happened since the newest line.</summary>
    public void LoadMineLog() => new SocketIOCommand(NetProtocol.LOAD_MINE_LOG) { ["lastLoadTime"] = loadLogTime }.Send();

    [Push(NetCall.UPDATE_MINE_LOG, Member = NetStatus.DATA)]
    private void RecvLog(JsonValue lines)
    {
        var news = lines.Select(MineLogInfo.Read).Where(line => line.Type != Unwritten);
        // They come with the oldest first, and of two lines of one second the later one is the news.
        loginfos = [.. news.Reverse().Concat(loginfos).DistinctBy(line => line.Id).OrderByDescending(line => line.CreateAt).Take(MostLogs)];
        loadLogTime = loginfos.FirstOrDefault()?.CreateAt ?? loadLogTime;
    }

    private void ClearLogs() => (loginfos, loadLogTime) = ([], 0);
}
