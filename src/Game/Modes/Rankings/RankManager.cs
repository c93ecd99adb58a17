namespace Sixways.Game.Modes;

/// <summary>The player's place on a board; 0 for none.</summary>
public sealed record MyRank(int Type, int Rank);

/// <summary>The ranking boards.</summary>
public sealed class RankManager : FeatureManager<RankManager>
{
    /// <summary>No board is read further down.</summary>
    private const int LastRow = 50;

    /// <summary>Where the player stood when last asked.</summary>
    public IReadOnlyList<MyRank> MyRanks { get; private set; } = [];

    public override void Clear() => MyRanks = [];

    public void RequestMyRankInfos() =>
        new SocketIOCommand(NetProtocol.GET_MYSELF_RANK_INFO, ReadMyRanks) { BlockType = BlockType.NoBlock }.Send();

    /// <summary>Asks for a page of a board, counted from 1. The reply's item 51700 has "myRank", "myScore" and "rankInfo".</summary>
    public void RequestComRankInfos(int rankType, int page, int pageNum, Action<JsonValue>? success, Action<JsonValue>? failure = null)
    {
        if (page * pageNum > LastRow)
            return;
        new SocketIOCommand(NetProtocol.GET_COMMON_RANK_INFO, success, failure)
            { ["rankType"] = rankType, ["page"] = page, ["pageNum"] = pageNum }.Send();
    }

    private void ReadMyRanks(JsonValue reply)
    {
        if (NetReceiveManager.ExtractCommand(NetCall.ON_MYSELF_RANK_INFOS, reply) is { } item)
            MyRanks = [.. item[NetStatus.DATA].Select(rank => new MyRank(rank.GetInt("type"), rank.GetInt("rank")))];
    }
}
