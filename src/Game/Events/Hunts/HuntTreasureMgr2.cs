/*
 * Binds the Souls kind of TreasureHunt to the protocol codes that end in 2. It holds its own Hunt
 * object, so period, score and progress are separate from those in HuntTreasureMgr, and every
 * entry point here forwards to that object.
 */
namespace Sixways.Game.Events;

/// <summary>The Soul Hunt, in the moonlight.</summary>
public sealed class HuntTreasureMgr2 : FeatureManager<HuntTreasureMgr2>
{
    /// <summary>
    /// Draw and Finds belong together: Draw is the request, and Finds is the code by which
    /// TreasureHunt.Draw picks the finds out of its reply.
    /// </summary>
    public TreasureHunt Hunt { get; } = new(HuntKind.Souls, new(
        Place: "hunt-souls", Prize: "item_64003", PrizeAt: new(0, -150), Load: NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2,
        Draw: NetProtocol.ON_HUNT_TREASURE_CALL2,
        Finds: NetCall.ON_HUNT_TREASURE_CALL2, TakeReward: NetProtocol.ON_HUNT_TREASURE_GET_REWARD2,
        Exchange: NetProtocol.ON_HUNT_TREASURE_SCORE_EXCHANGE2));

    public override void Init() => Hunt.Init();

    /// <summary>
    /// Clearing sets endTime to 0, which makes IsOpen false, so the icon is null and the red dot
    /// off until a period arrives again.
    /// </summary>
    public override void Clear() => Hunt.Clear();

    [Function(WndType.HuntTreasure2)]
    private static JumpResult Open() => SecretHuntTreasureCtrl.Create(Instance.Hunt);

    [FunctionCheck(WndType.HuntTreasure2)]
    private static bool IsOpen(IReadOnlyList<int> values, bool tip) => Instance.Hunt.CheckOpen(tip);

    [ShowsIcon(31)]
    private static EventIcon? ShowIcon() => Instance.Hunt.Icon;

    [Lights(WndType.HuntTreasure2)]
    private bool IsRed() => Hunt.IsHuntTreasureRed();

    [Push(NetCall.ON_LOAD_HUNT_TREASURE_INFO2, Member = NetStatus.DATA)]
    private void LoadInfo(JsonValue window) => Hunt.LoadInfo(window);

    [Reads("soulHunt")]
    [Push(NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2, NetCall.ON_UPDATE_HUNT_TREASURE_DETAIL_INFO2, Member = NetStatus.DATA)]
    private void LoadDetailInfo(JsonValue record) => Hunt.LoadDetailInfo(record);
}
