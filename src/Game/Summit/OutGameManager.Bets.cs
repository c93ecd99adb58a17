/*
 * Keeps a history of the player's bets by merging entries written here with those fetched from the
 * server. Bet writes an open entry once the server answers, LoadBetHistory fetches the decided
 * ones, and both go through SaveLogToFile, which replaces, sorts and cuts the list. The sides of
 * the match must be loaded before a bet, since the open entry takes both players from them.
 */
namespace Sixways.Game.Summit;

// The player's last bets, kept on this machine. The server lists those that are decided, and is asked only for newer ones.
public sealed partial class OutGameManager
{
    private const string OpenBet = "0";
    private const int MostRecords = 20;

    /// <summary>
    /// Clear forgets this record but Forget does not, so the history outlives a change of season.
    /// </summary>
    private readonly RoleRecord<PeakBetRecordDatas> bets = new("bet_info_log_");

    /// <summary>Newest first.</summary>
    public IReadOnlyList<PeakBetInfoEntity> GetBets() => bets.Value.BetInfoLogs;

    public void Bet(string group, int teamId, string targetGpId, int betNum) =>
        new SocketIOCommand(NetProtocol.PEAK_GAME_OUT_ARENA_BET, _ =>
        {
            CreateLocalLogFile(group, teamId, targetGpId, betNum);
            LoadMatchGameInfo(group, teamId);
        }) { ["groupName"] = group, ["teamId"] = teamId, ["targetGpId"] = targetGpId, ["betNum"] = betNum }.Send();

    /// <summary>
    /// Open bets are left out of lastLoadTime because their time is set here and could move the
    /// limit past decided bets not yet fetched: with decided bets at 100 and 200 and an open one at
    /// 300, 200 is sent. Without decided bets it is 0.
    /// </summary>
    public void LoadBetHistory() => new SocketIOCommand(NetProtocol.LOAD_PEAK_GAME_BET_HISTORY, reply =>
        SaveLogToFile((GameUtil.GetServerJsonToData(reply, NetCall.GET_BET_HISTORY) ?? JsonValue.Array()).Select(Read)))
    {
        ["count"] = MostRecords,
        ["lastLoadTime"] = GetBets().Where(bet => bet.Id != OpenBet).Select(bet => bet.CreateAt).DefaultIfEmpty(0).Max(),
    }.Send();

    /// <summary>A bet is in the history at once; the server's entry takes its place when the match is decided.</summary>
    private void CreateLocalLogFile(string group, int teamId, string target, int betNum)
    {
        if (Sides(group, teamId) is not var (attack, defend, _))
            return;
        SaveLogToFile([new()
        {
            Id = OpenBet, GroupName = group, TeamId = teamId, BetId = target, BetNum = betNum, IsWin = -1, WinNum = -1,
            CreateAt = ServerClock.Now,
            AttackGpid = attack.gpId, AttackName = attack.name, AttackAreaid = attack.areaId,
            DefendGpid = defend.gpId, DefendName = defend.name, DefendAreaid = defend.areaId,
        }]);
    }

    private void SaveLogToFile(IEnumerable<PeakBetInfoEntity> told)
    {
        var news = told.ToList();
        if (news.Count == 0)
            return;
        // An open entry gives way by group, match number and both players, so a second bet on the
        // same match replaces the first and only its betNum stays.
        var others = GetBets().Where(old => !news.Exists(bet => IsSame(bet, old)));
        // With 20 old entries and a new one that matches none of them, the oldest of the 21 is
        // dropped.
        bets.Save(new() { BetInfoLogs = { news.Concat(others).OrderByDescending(bet => bet.CreateAt).Take(MostRecords) } });
    }

    /// <summary>The match numbers of each season are the same, so only an open bet gives way.</summary>
    private static bool IsSame(PeakBetInfoEntity bet, PeakBetInfoEntity old) => old.Id == OpenBet
        ? (old.GroupName, old.TeamId, old.AttackGpid, old.DefendGpid) == (bet.GroupName, bet.TeamId, bet.AttackGpid, bet.DefendGpid)
        : old.Id == bet.Id;

    private static PeakBetInfoEntity Read(JsonValue json) => new()
    {
        Id = json.GetString("id"),
        AttackName = json["attack"]["name"].GetText(),
        AttackGpid = json["attack"].GetString("gpId"),
        AttackAreaid = json["attack"].GetString("areaId"),
        DefendName = json["defend"]["name"].GetText(),
        DefendGpid = json["defend"].GetString("gpId"),
        DefendAreaid = json["defend"].GetString("areaId"),
        IsWin = json.GetInt("isWin"),
        BetId = json.GetString("betId"),
        BetNum = json.GetInt("betNum"),
        WinNum = json.GetInt("winNum"),
        CreateAt = json.GetLong("createAt"),
        GroupName = json.GetString("groupName"),
        TeamId = json.GetInt("teamId"),
        LogId = json.GetLong("logId"),
    };
}
