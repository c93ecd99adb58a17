/*
 * Keeps what the server tells about the two wheels and answers the panel's questions about prizes,
 * prices and chests. At login the old state is dropped and a load command is sent; the answers
 * come as pushes, which fill the same fields that the getters read. A push may carry only a part
 * of the state, so a key that is missing leaves the value as it was.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>The Lucky Wheel and the Royal Wheel: their prizes, the spins of the month and the chests for them.</summary>
public sealed class LuckeyTurntableManager : ISingletonManager<LuckeyTurntableManager>
{
    private const int LeastLevel = 10;

    private readonly Dictionary<TurntableType, IReadOnlyList<TurntableData>> turntableData = [];
    private readonly HashSet<int> boxRecvInfo = [];

    /// <summary>From this server second on, new prizes cost nothing.</summary>
    public long NextRefreshTime { get; private set; }

    public int DrawCount { get; private set; }

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>
    /// Empty until the server has sent this wheel, so callers need no null check.
    /// </summary>
    public IReadOnlyList<TurntableData> GetTurnableDataByType(TurntableType wheel) => turntableData.GetValueOrDefault(wheel) ?? [];

    public static IReadOnlyList<TaskScoreBoxEntity> GetBoxes() => TaskManager.Instance.GetTaskScoreBoxWithType(ScoreBoxType.LuckyTurntable);

    public bool IsRecvBoxReward(int id) => boxRecvInfo.Contains(id);

    /// <summary>
    /// Each wheel other than Normal pays the senior price.
    /// </summary>
    public static List<CostInfo> GetCost(TurntableType wheel, bool ten) => (wheel, ten) switch
    {
        (TurntableType.Normal, false) => Settings.normalTurntableOneCost,
        (TurntableType.Normal, true) => Settings.normalTurntableTenCost,
        (_, false) => Settings.seniorTurntableOneCost,
        _ => Settings.seniorTurntableTenCost,
    };

    /// <summary>A single spin of this wheel can be paid.</summary>
    public static bool IsShowRed(TurntableType wheel) => KnapsackManager.Instance.IsCostEnough(GetCost(wheel, ten: false));

    public static bool IsShowRedPoint() => IsShowRed(TurntableType.Normal) || IsShowRed(TurntableType.Senior);

    [OnLogin]
    private void LoadTurnableInfo()
    {
        // Another player may have been here before.
        turntableData.Clear();
        boxRecvInfo.Clear();
        (DrawCount, NextRefreshTime) = (0, 0);
        new SocketIOCommand(NetProtocol.ON_LOAD_TURNTABLE_INFO).Send();
    }

    [Push(NetCall.LOAD_TURNTABLE_INFO, NetCall.TURNTABLE_BOX_REWARD_RECV_UPDATE, Member = NetStatus.DATA)]
    private void UpdateTurntableData(JsonValue data)
    {
        // The server sends a starting time, to which turntableRefreshTime is added in hours: with
        // 24, new prizes are free one day after the time sent.
        if (data.HasKey("nextRefreshTime"))
            NextRefreshTime = data.GetLong("nextRefreshTime") + Settings.turntableRefreshTime * ServerCalendar.Hour;
        Read(TurntableType.Normal, data["normalTurntable"]);
        Read(TurntableType.Senior, data["seniorTurntable"]);
        // The same data may also hold the spin count and the chests, so one push can bring
        // everything up to date.
        UpdateTurntableBoxData(data);
    }

    [Push(NetCall.TURNTABLE_BOX_DATA_UPDATE, Member = NetStatus.DATA)]
    private void UpdateTurntableBoxData(JsonValue data)
    {
        DrawCount = data.GetInt("drawCount", DrawCount);
        // A list that is sent replaces the whole set, so an empty one marks all chests as not
        // taken, while a missing one changes nothing.
        if (!data.HasKey("recvInfo"))
            return;
        boxRecvInfo.Clear();
        boxRecvInfo.UnionWith(data["recvInfo"].Select(id => id.GetInt()));
    }

    private void Read(TurntableType wheel, JsonValue sectors)
    {
        // A wheel that is not part of the push keeps its sectors.
        if (sectors.IsArray())
            turntableData[wheel] = [.. sectors.Select(sector => TurntableData.Load(wheel, sector))];
    }

    [ShowsIcon(60)]
    private static EventIcon? ShowWheel() => PlayerInfo.Instance.Level < LeastLevel
        ? null
        : new($"activity_page_{ActivityManager.LuckyWheel}", LanguageTool.GetText("luck_turntable"), () => LuckeyTurntablePanel.Create())
        { IsRed = IsShowRedPoint() };
}
