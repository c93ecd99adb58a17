/*
 * Keeps the latest ranking board of each event by its id. LoadRank asks in one of two ways: for a
 * ranking event it only sends, and the board comes in through the push to RecvInfoRank; for a
 * prayer event it reads the board from the reply. Both replace the whole entry that GetBoard
 * returns.
 */
namespace Sixways.Game.Events;

// Who has paid, spent or prayed the most.
public sealed partial class ActivityManager
{
    private readonly Dictionary<int, EventBoardData> boards = [];

    /// <summary>Null until the answer to <see cref="LoadRank"/> has come.</summary>
    public EventBoardData? GetBoard(int eventId) => boards.GetValueOrDefault(eventId);

    public void LoadRank(int eventId)
    {
        if (Occasion.KindOf(eventId).IsRanking)
        {
            new SocketIOCommand(NetProtocol.OPERATIONAL_ACTIVITIES_RANK_LOAD) { ["eventId"] = eventId }.Send();
            return;
        }
        // Any id but the second and third prayer falls through to the first prayer's request.
        var command = eventId switch
        {
            OperateEvenType.PrayActivity2 => NetProtocol.ON_GET_PRAY_RANK_2,
            OperateEvenType.PrayActivity3 => NetProtocol.ON_GET_PRAY_RANK_3,
            _ => NetProtocol.ON_GET_PRAY_RANK,
        };
        new SocketIOCommand(command, reply =>
        {
            // A reply without a board leaves the earlier entry in place.
            if (GameUtil.GetServerJsonToData(reply, Rules.Prayers.Ranking(eventId)) is { } board)
                boards[eventId] = new(board["myRank"].GetInt("rank"), board["myRank"].GetLong("value"), Rows(board, "value"));
        }) { BlockType = BlockType.NoBlock }.Send();
    }

    [Push(NetCall.ON_OPERATE_RANK, Member = NetStatus.DATA)]
    private void RecvInfoRank(JsonValue board)
    {
        var (id, rank, score) = (board.GetInt("eventId"), board.GetInt("myRank"), board.GetInt("myScore"));
        // An event that isn't held skips this update, but its board is still stored below.
        GetOperationActivities(id)?.UpdateRank(rank, score);
        boards[id] = new(rank, score, Rows(board, "score"));
    }

    /// <summary>The best comes first, whether or not the rows tell their ranks.</summary>
    private static List<ArenaRankData> Rows(JsonValue board, string counted) =>
        [.. board["rankInfo"].Select((row, place) => ArenaRankData.Read(row, counted, place + 1))];
}
