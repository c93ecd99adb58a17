namespace Sixways.Game.Arena;

/// <summary>The player's place on a board; 0 for none.</summary>
public sealed record MyRank(int Type, int Rank);

/// <summary>The ranking boards.</summary>
public sealed class RankManager : FeatureManager<RankManager>
{
    /// <summary>The praises that the player has given today, by board. Boards without praise are missing.</summary>
    private readonly Dictionary<int, int> dailyPraiseRankInfo = [];

    /// <summary>Where the player stood when last asked.</summary>
    public IReadOnlyList<MyRank> MyRanks { get; private set; } = [];

    public override void Clear()
    {
        MyRanks = [];
        dailyPraiseRankInfo.Clear();
    }

    /// <summary>Today's praise of a board is still to be given.</summary>
    public bool GetPraiseRed(int rankType) => dailyPraiseRankInfo.TryGetValue(rankType, out var count) && count == 0
        && (rankType != RankType.SocietyRank || GotoFucManager.Instance.IsLevelFull(WndType.Guild));

    /// <param name="targetId">A player's id, or a guild's on the board of the guilds.</param>
    public void OnPraise(int rankType, string targetId, Action<JsonValue>? success, Action<JsonValue>? failure = null)
    {
        if (dailyPraiseRankInfo.GetValueOrDefault(rankType) >= 1)
            WeakTipCtrl.CreateTip("NO_PRAISE_COUNT");
        else
            new SocketIOCommand(NetProtocol.ON_PRAISE, success, failure) { ["rankType"] = rankType, ["targetId"] = targetId }.Send();
    }

    public void RequestMyRankInfos() =>
        new SocketIOCommand(NetProtocol.GET_MYSELF_RANK_INFO, ReadMyRanks) { BlockType = BlockType.NoBlock }.Send();

    /// <summary>Asks for a page of a board, counted from 1. The reply's item 51700 has "myRank", "myScore" and "rankInfo".</summary>
    public void RequestComRankInfos(int rankType, int page, int pageNum, Action<JsonValue>? success, Action<JsonValue>? failure = null)
    {
        if (page * pageNum > RankBoard.MostRows)
            return;
        var isOfGuilds = rankType == RankType.SocietyRank;
        var command = new SocketIOCommand(isOfGuilds ? NetProtocol.SOCIETY_RANK : NetProtocol.GET_COMMON_RANK_INFO, success, failure);
        if (!isOfGuilds)
            command["rankType"] = rankType;
        (command["page"], command["pageNum"]) = (page, pageNum);
        command.Send();
    }

    [Lights(WndType.Rank)]
    private bool HasPraiseLeft() => dailyPraiseRankInfo.Keys.Any(GetPraiseRed);

    [Reads("dailyPraiseRankInfo")]
    private void UpdatePraise(JsonValue list)
    {
        foreach (var praise in list)
            dailyPraiseRankInfo[praise.GetInt("rankType")] = praise.GetInt("count");
    }

    private void ReadMyRanks(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.ON_MYSELF_RANK_INFOS) is { } ranks)
            MyRanks = [.. ranks.Select(rank => new MyRank(rank.GetInt("type"), rank.GetInt("rank")))];
    }
}
