/*
 * Binds the Treasure kind of TreasureHunt to its protocol codes, window type and pushes. State and
 * rules live in the one Hunt object; the methods here only forward to it, the static ones through
 * Instance. LoadInfo sets the period, LoadDetailInfo the counts and the score.
 */
namespace Sixways.Game.Events;

/// <summary>The Treasure Hunt, on the beach.</summary>
public sealed class HuntTreasureMgr : FeatureManager<HuntTreasureMgr>
{
    public TreasureHunt Hunt { get; } = new(HuntKind.Treasure, new(
        Place: "hunt", Prize: "box_3", PrizeAt: new(0, -196), Load: NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO,
        Draw: NetProtocol.ON_HUNT_TREASURE_CALL,
        Finds: NetCall.ON_HUNT_TREASURE_CALL, TakeReward: NetProtocol.ON_HUNT_TREASURE_GET_REWARD,
        Exchange: NetProtocol.ON_HUNT_TREASURE_SCORE_EXCHANGE));

    /// <summary>
    /// Hunt.Init clears before it reads the task and exchange rows, so a second call leaves no old
    /// progress behind.
    /// </summary>
    public override void Init() => Hunt.Init();

    public override void Clear() => Hunt.Clear();

    [Function(WndType.HuntTreasure)]
    private static JumpResult Open() => SecretHuntTreasureCtrl.Create(Instance.Hunt);

    [FunctionCheck(WndType.HuntTreasure)]
    private static bool IsOpen(IReadOnlyList<int> values, bool tip) => Instance.Hunt.CheckOpen(tip);

    [ShowsIcon(30)]
    private static EventIcon? ShowIcon() => Instance.Hunt.Icon;

    [Lights(WndType.HuntTreasure)]
    private bool IsRed() => Hunt.IsHuntTreasureRed();

    [Push(NetCall.ON_LOAD_HUNT_TREASURE_INFO, Member = NetStatus.DATA)]
    private void LoadInfo(JsonValue window) => Hunt.LoadInfo(window);

    /// <summary>
    /// Load and update can share this handler because a missing key keeps what is held. A list that
    /// is present replaces the whole held one, so it must be complete.
    /// </summary>
    [Reads("treasureHunt")]
    [Push(NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO, NetCall.ON_UPDATE_HUNT_TREASURE_DETAIL_INFO, Member = NetStatus.DATA)]
    private void LoadDetailInfo(JsonValue record) => Hunt.LoadDetailInfo(record);
}
