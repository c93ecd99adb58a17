namespace Sixways.Game.Welfare;

/// <summary>
/// The war tokens: roads of gifts for what a player does anyway. A token has grades, a grade a free edition and one to buy. What has been
/// taken or bought comes from the server.
/// </summary>
public sealed class WarTokenMgr : FeatureManager<WarTokenMgr>
{
    private readonly OrderedDictionary<int, WarTokenData> warTokenDataDic = [];
    private readonly WarTokenInfo warTokenInfo = new();

    private OrderedDictionary<(int Token, int Grade, int Edition), List<WarTokenEntity>> mTokenDic = [];
    private OrderedDictionary<(int Token, int Grade), WarTokenGradeEntity> mGradeDic = [];
    private OrderedDictionary<int, List<WarTokenWelfareEntity>> mWelfareDic = [];

    /// <summary>Those that the player's level has opened; the server tells of no others.</summary>
    public IEnumerable<int> OpenTokens => GetAllWarToken().Where(warTokenDataDic.ContainsKey);

    public override void Init()
    {
        Clear();
        mTokenDic = Tables.Load<GameConfigWarToken>().Root.Grouped(row => (row.Type, row.Grade, row.Edition));
        mGradeDic = Tables.Load<GameConfigWarTokenGrade>().Root.LastWins(row => (row.TokenId, row.Grade));
        mWelfareDic = Tables.Load<GameConfigWarTokenWelfare>().Root.Grouped(row => row.TokenId);
    }

    public override void Clear()
    {
        (mTokenDic, mGradeDic, mWelfareDic) = ([], [], []);
        warTokenDataDic.Clear();
        warTokenInfo.Clear();
    }

    public static void LoadTokenInfoNet() =>
        new SocketIOCommand(NetProtocol.ON_LOAD_WAR_TOKEN_INFO) { BlockType = BlockType.NoBlock }.Send();

    public IEnumerable<int> GetAllWarToken() => mTokenDic.Keys.Select(key => key.Token).Distinct();

    public IEnumerable<int> GetWarTokenGradeList(int token) =>
        mTokenDic.Keys.Where(key => key.Token == token).Select(key => key.Grade).Distinct();

    public IReadOnlyList<WarTokenEntity> GetWarTokenList(int token, int grade, WarTokenType edition) =>
        mTokenDic.GetValueOrDefault((token, grade, (int)edition)) ?? [];

    /// <summary>The step at a place of an edition, if it asks for this much. So the editions stand side by side.</summary>
    public WarTokenEntity? GetWarToken(int token, int grade, WarTokenType edition, int index, long targetVal) =>
        GetWarTokenList(token, grade, edition).ElementAtOrDefault(index) is { } row && row.Target == targetVal ? row : null;

    public WarTokenGradeEntity? GetWarTokenGrade(int token, int grade) => mGradeDic.GetValueOrDefault((token, grade));

    public WarTokenData? GetWarTokenData(int token) => warTokenDataDic.GetValueOrDefault(token);

    /// <summary>The server's gifts: first those to be taken, then those to come, then those taken.</summary>
    public IReadOnlyList<WarTokenWelfareEntity> GetWelfareList(int token) =>
    [
        .. (mWelfareDic.GetValueOrDefault(token) ?? [])
            .OrderBy(row => StateOf(row) switch { GiftState.Ready => 0, GiftState.ToCome => 1, _ => 2 }).ThenBy(row => row.Id),
    ];

    public bool IsBuyLuxury(int token, int grade) => GetWarTokenGrade(token, grade) is { } row && warTokenInfo.IsBought(row.OrderType);

    /// <summary>A step of a luxury edition that hasn't been bought is never ready.</summary>
    public GiftState StateOf(WarTokenEntity step) =>
        warTokenInfo.IsRecv(step.Id) ? GiftState.Taken
        : step.Edition == (int)WarTokenType.Luxury && !IsBuyLuxury(step.Type, step.Grade) ? GiftState.ToCome
        : GetWarTokenData(step.Type)?.currValue >= step.Target ? GiftState.Ready
        : GiftState.ToCome;

    public GiftState StateOf(WarTokenWelfareEntity gift) =>
        warTokenInfo.IsRecvWelfare(gift.Id) ? GiftState.Taken
        : GetWarTokenData(gift.TokenId)?.boughtCount >= gift.Target ? GiftState.Ready
        : GiftState.ToCome;

    public bool IsWartokenRed(int token, int grade) =>
        mTokenDic.Where(edition => edition.Key.Token == token && edition.Key.Grade == grade).Any(edition => edition.Value.Exists(IsReady));

    /// <summary>Buyers of the grade's luxury edition can take one of the server's gifts.</summary>
    public bool IsWelfareRed(int token, int grade) =>
        IsBuyLuxury(token, grade) && (mWelfareDic.GetValueOrDefault(token) ?? []).Exists(gift => StateOf(gift) == GiftState.Ready);

    /// <summary>Grades above the player's don't count yet.</summary>
    public bool IsWarTokenRed(int token) => GetWarTokenData(token) is { } data
        && GetWarTokenGradeList(token).Any(grade => grade <= data.grade && (IsWartokenRed(token, grade) || IsWelfareRed(token, grade)));

    public static void Take(WarTokenEntity step) =>
        new SocketIOCommand(NetProtocol.ON_GET_WAR_TOKEN_REWARD) { ["id"] = step.Id }.Send();

    public static void Take(WarTokenWelfareEntity gift) =>
        new SocketIOCommand(NetProtocol.ON_GET_WAR_TOKEN_WELFARE_REWARD, _ => Pointer.EndClick()) { ["id"] = gift.Id }.Send();

    [Lights(WndType.WarToken)]
    public bool IsWarTokenRed() => OpenTokens.Any(IsWarTokenRed);

    private bool IsReady(WarTokenEntity step) => StateOf(step) == GiftState.Ready;

    [Reads("warTokenInfo")]
    private void LoadInfo(JsonValue taken)
    {
        warTokenInfo.Clear();
        warTokenInfo.Add(taken);
        // The login data don't say how far the player is.
        LoadTokenInfoNet();
    }

    [Push(NetCall.ON_WAR_TOKEN_INFO, Member = NetStatus.DATA)]
    private void LoadWarTokenData(JsonValue tokens)
    {
        foreach (var token in tokens)
            warTokenDataDic[token.GetInt("warTokenId")] = new(
                token.GetInt("currValue"), token.GetInt("boughtCount"), token.GetInt("grade"));
        TouchDots();
    }

    [Push(NetCall.ON_UPDATE_WAR_TOKEN_INFO, Member = NetStatus.DATA)]
    private void UpdateInfo(JsonValue taken)
    {
        warTokenInfo.Add(taken);
        TouchDots();
    }

    private static void TouchDots() => RedDots.Instance.Touch(WndType.WarToken);
}
