namespace Sixways.Game.Summit;

// The last score matches of the player, kept on this machine: the server is asked only for newer ones.
public sealed partial class ScoreArenaManager
{
    private const int MostRecords = 20;

    private readonly RoleRecord<VeskScoreArenaRecordDatas> records = new("Score_Arent_Log_");

    private VeskScoreArenaRecordDatas Records => records.Value;

    /// <summary>Newest first.</summary>
    public IReadOnlyList<VeskScoreArenaRecordEntity> GetRecordDatas() => Records.ScoreArenaLogs;

    public void LoadRecords() =>
        new SocketIOCommand(NetProtocol.ON_LOAD_SCORE_ARENA_RECORD, TakeRecords) { ["lastLogTime"] = Records.LastLogTime }.Send();

    /// <summary>Shows a fight of the summit again: one of the player's, or a match of the knockout.</summary>
    public void Replay(string id) =>
        new SocketIOCommand(NetProtocol.ON_RECORD_SCORE_ARENA) { BlockType = BlockType.BlockAndMask, ["id"] = id }.Send();

    private void TakeRecords(JsonValue reply)
    {
        var news = GameUtil.GetServerJsonToData(reply, NetCall.ON_LOAD_SCORE_ARENA_RECORD) ?? JsonValue.Array();
        if (news.GetLength() > 0)
            SaveLogToFile(news, news.Max(entry => entry.GetLong("createAt")));
    }

    /// <summary>
    /// Somebody has tried the player, who has another score now. The time of what the server lists stays, or it would leave out what is
    /// older than this.
    /// </summary>
    [Push(NetCall.SCORE_ARENA_DEFEND_TIP, Member = NetStatus.DATA)]
    private void ReceiveDefendTip(JsonValue entry)
    {
        SaveLogToFile(JsonValue.Array(entry), Records.LastLogTime);
        MyCurScore += entry.GetInt("deltaScore");
    }

    private void SaveLogToFile(JsonValue entries, long lastLogTime)
    {
        var all = entries.Select(Read).Concat(Records.ScoreArenaLogs).DistinctBy(entry => entry.Id)
            .OrderByDescending(entry => entry.CreatedAt);
        records.Save(new() { LastLogTime = lastLogTime, ScoreArenaLogs = { all.Take(MostRecords) } });
    }

    private static VeskScoreArenaRecordEntity Read(JsonValue json) => new()
    {
        Id = json.GetString("id"),
        BattleScore = json.GetInt("battleScore"),
        BattleGpId = json.GetString("battleGpId"),
        BattleName = json["battleName"].GetText(),
        IsWin = json.GetInt("isWin"),
        CreatedAt = json.GetLong("createAt"),
        DeltaScore = json.GetInt("deltaScore"),
        BattleAreaId = json.GetInt("battleAreaId"),
        Type = json.GetInt("type"),
    };
}
