namespace Sixways.Game.Modes;

/// <summary>The player's place on a board; 0 for none.</summary>
public sealed record MyRank(int Type, int Rank);

/// <summary>The ranking boards.</summary>
public sealed class RankManager : FeatureManager<RankManager>
{
    /// <summary>Where the player stood when last asked.</summary>
    public IReadOnlyList<MyRank> MyRanks { get; private set; } = [];

    public override void Clear() => MyRanks = [];

    public void RequestMyRankInfos() => new SocketIOCommand(NetProtocol.GET_MYSELF_RANK_INFO, ReadMyRanks) { BlockType = BlockType.NoBlock }.Send();

    private void ReadMyRanks(JsonValue reply)
    {
        if (NetReceiveManager.ExtractCommand(NetCall.ON_MYSELF_RANK_INFOS, reply) is { } item)
            MyRanks = [.. item[NetStatus.DATA].Select(rank => new MyRank(rank.GetInt("type"), rank.GetInt("rank")))];
    }
}
