namespace Sixways.Game.Summit;

/// <summary>The knockout of the summit: its two brackets, the matches that the player has looked at, and the overlords.</summary>
public sealed partial class OutGameManager : FeatureManager<OutGameManager>
{
    private const string King = "king", Master = "master";

    private readonly Dictionary<string, OutGameBracket> brackets = [];
    private readonly Dictionary<(string Group, int Match), OutGameMatchSides> matches = [];

    /// <summary>Newest first.</summary>
    private List<Overlord> overlords = [];

    /// <summary>The bracket in which the player fights; empty for neither.</summary>
    public string myGroupName { get; private set; } = "";

    /// <summary>The bracket that was looked at last.</summary>
    public string ShownGroup { get; set; } = King;

    /// <summary>The player's match of this step, also when it is over; 0 for none.</summary>
    public int myTeamId { get; private set; }

    /// <summary>Whoever won last.</summary>
    public Overlord? LastOverlord => overlords.FirstOrDefault();

    public IReadOnlyList<Overlord> Overlords => overlords;

    public static string GroupName(bool isKing) => isKing ? King : Master;

    public override void Clear()
    {
        Forget();
        bets.Forget();
        ShownGroup = King;
    }

    /// <summary>The season has gone on: what was known of its matches and overlords is old.</summary>
    internal void Forget()
    {
        brackets.Clear();
        matches.Clear();
        (myGroupName, myTeamId, overlords) = ("", 0, []);
    }

    /// <summary>As it was when last asked.</summary>
    public OutGameBracket Bracket(string group) => brackets.GetValueOrDefault(group) ?? OutGameBracket.Empty;

    public OutGameMatchSides? Sides(string group, int teamId) => matches.GetValueOrDefault((group, teamId));

    public void LoadMyGroupName(Component? door, Action finishBack) => new SocketIOCommand(door, NetProtocol.GET_OUTGAME_MY_GROUP, reply =>
    {
        myGroupName = GameUtil.GetServerJsonToData(reply, NetCall.GET_OUT_GAME_MY_GROUP)?.GetString("groupName") ?? "";
        finishBack.Call();
    }).Send();

    public void LoadOutGameInfo(string group) => new SocketIOCommand(NetProtocol.GET_OUT_GAME_MATCH_LIST, reply =>
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.GET_OUT_GAME_INFO) is not { } data)
            return;
        brackets[group] = OutGameBracket.Read(data);
        if (group == myGroupName && data.GetInt("myTeamId") is > 0 and var match)
            myTeamId = match;
    })
    {
        BlockType = BlockType.NoBlock,
        ["groupName"] = group,
        ["step"] = (int)PeakGameManager.Instance.gameState,
    }.Send();

    public void LoadMatchGameInfo(string group, int teamId) => new SocketIOCommand(NetProtocol.GET_OUT_GAME_MATCH_TEAM_INFO, reply =>
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.GET_OUT_GAME_MATCH_INFO) is { } data)
            matches[(group, teamId)] = OutGameMatchSides.Read(data);
    }) { ["groupName"] = group, ["teamId"] = teamId }.Send();

    /// <param name="heroId">0 lets everybody come.</param>
    public void BanHero(string group, int teamId, int heroId) => new SocketIOCommand(NetProtocol.PEAK_GAME_OUT_ARENA_BAN_HERO, _ =>
    {
        if (heroId != 0)
            WeakTipCtrl.CreateTip(LanguageConstant.BAN_SUCCESS);
        LoadMatchGameInfo(group, teamId);
    }) { ["heroId"] = heroId }.Send();

    public void LoadOverLordInfo() => new SocketIOCommand(NetProtocol.PEAK_GAME_OVERLORD_INFO, reply =>
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.GET_OUT_GAME_OVER_LOAD_INFO) is not { } data)
            return;
        overlords = [.. data["historyInfo"].Select(overlord => Overlord.Read(overlord, isCurrent: false))];
        if (data["currInfo"].GetLength() > 0)
            overlords.Insert(0, Overlord.Read(data["currInfo"], isCurrent: true));
    }) { BlockType = BlockType.NoBlock }.Send();

    /// <summary>Every screen knows it at once; the answer to the question for the overlords may take long.</summary>
    internal void NoteTaken(string overlord, int reward)
    {
        overlords.Find(known => known.Id == overlord)?.receiveInfo.Add(reward);
        LoadOverLordInfo();
    }
}
