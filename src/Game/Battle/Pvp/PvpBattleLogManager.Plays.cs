namespace Sixways.Game.Battle;

// The plays in which camps fight, and line-ups by the type of team.
public sealed partial class PvpBattleLogManager
{
    /// <summary>A play id that the list of open team plays leaves out.</summary>
    public const int PEAK_GAME_BATTLE_ID = 180110101;

    private const int ArenaDefence = 2, PlacesOfALineUp = 9;

    private readonly Dictionary<int, List<int>> teamInfo = [];
    private readonly List<Action> teamDel = [];
    private OrderedDictionary<int, BattleTotalFunctionEntity> battleTotalFunctionDic = [];

    /// <summary>The rows of battles between camps; null while nobody is logged in.</summary>
    public PvpTables? Rows { get; private set; }

    public PvpBattleFunctionEntity? GetPvpBattleFunctionEntity(int id) => Rows?.Plays.GetValueOrDefault(id);

    /// <summary>That of the current battle.</summary>
    public PvpBattleFunctionEntity? GetPvpBattleFunctionEntity() => Battle?.Play;

    public List<PvpBattleFunctionEntity> GetPvpBattleFunctionList() => Rows is null ? [] : [.. Rows.Plays.Values];

    public BattleTotalFunctionEntity? GetBattleTotalFunctionEntity(int id) => battleTotalFunctionDic.GetValueOrDefault(id);

    public List<BattleTotalFunctionEntity> GetBattleTotalFunctionEntityList() => [.. battleTotalFunctionDic.Values];

    /// <summary>The team plays that are open at this moment.</summary>
    public List<PvpBattleFunctionEntity> GetTeamPageList() =>
    [
        .. battleTotalFunctionDic.Values
            .Where(row => row is { MaxPlayer: > 1, IsOpen: not 0 } && row.Id != PEAK_GAME_BATTLE_ID)
            .Where(row => row.FunctionId <= 0 || GotoFucManager.Instance.IsLevelFull(row.FunctionId))
            .Where(row => ServerClock.Calendar.IsScheduled(row.UnlockDay, row.UnlockTime))
            .Select(row => GetPvpBattleFunctionEntity(row.Id)).OfType<PvpBattleFunctionEntity>(),
    ];

    /// <summary>The stored list itself; for a type without one a new list of empty places.</summary>
    public List<int> GetTeamInfoByType(int teamType) => teamInfo.GetValueOrDefault(teamType) ?? [.. new int[PlacesOfALineUp]];

    public void OnSaveTeamInfo(int teamType, JsonValue team, Action<JsonValue>? onSuccess = null, Action<JsonValue>? onFail = null) =>
        new SocketIOCommand(NetProtocol.ON_SAVE_TEAM_INFO, onSuccess, onFail) { ["teamType"] = teamType, ["team"] = team }.Send();

    /// <summary>The listener hears of every change of the arena's defence.</summary>
    public void AddTeamDel(Action listener) => teamDel.Add(listener);

    public void RemoveTeamDel(Action listener) => teamDel.Remove(listener);

    [Reads("teamInfo")]
    private void LoadTeamInfo(JsonValue teams)
    {
        teamInfo.Clear();
        foreach (var team in teams)
            Store(team);
    }

    [Push(NetCall.ON_UPDATE_BATTLE_TEAM_INFO)]
    private void UpdateTeamInfo(JsonValue item)
    {
        var team = NetReceiveManager.DataOf(item);
        if (team.IsNull())
            return;
        Store(team);
        if (team.GetInt("teamType") == ArenaDefence)
            teamDel.ToList().ForEach(listener => listener());
    }

    private void Store(JsonValue team) => teamInfo[team.GetInt("teamType")] = [.. team["team"].Select(hero => hero.GetInt())];
}
