/*
 * Keeps the server's recharge progress beside the table's rows for the events. The two readers at
 * the end replace one kind's steps whenever its section comes, and GetCurrentPayEvent picks the
 * step to show. LoadPayInfo, called by Load, keeps a separate id and status and tells the icon's
 * callback.
 */
namespace Sixways.Game.Player;

/// <summary>One step of a recharge event; its status is 0 until it is done, at that time.</summary>
public sealed record PayEventInfo(int eventType, int id, long time, int status);

public sealed partial class PlayerManager
{
    public const int FIRST_RECHARGE = 1, ADD_RECHARGE = 2;

    private readonly Dictionary<int, List<PayEventInfo>> payEventInfos = [];
    /// <summary>
    /// Keyed by the table's Type: GetCurPayEvent asks for 0 on FIRST_RECHARGE and for 1 on any
    /// other kind, whereas payEventInfos uses the kind itself.
    /// </summary>
    private OrderedDictionary<int, List<PayEventEntity>> payEventDic = [];
    private Action? setPayIconDel;

    public int payEventId { get; private set; } = 1;

    public int payEventStatus { get; private set; }

    /// <summary>
    /// There is one callback: a second caller replaces the first. ForgetPlayer leaves it in place.
    /// </summary>
    public void SetPayIconDel(Action callback) => setPayIconDel = callback;

    public void RemoveSetPayIconDel() => setPayIconDel = null;

    public void LoadPayInfo(JsonValue json)
    {
        if (json.HasKey("payInfo"))
            (payEventId, payEventStatus) = (json["payInfo"].GetInt("id"), json["payInfo"].GetInt("status"));
        // Called even when payInfo is absent and the old values stand.
        setPayIconDel.Call();
    }

    public void UpdatePayEventInfo(JsonValue list, int kind) => payEventInfos[kind] =
        [.. list.Select(step => new PayEventInfo(kind, step.GetInt("id"), step["time"].GetLong(), step.GetInt("status")))];

    /// <summary>
    /// Null until a list of this kind has come.
    /// </summary>
    public IReadOnlyList<PayEventInfo>? GetPayEventInfos(int kind) => payEventInfos.GetValueOrDefault(kind);

    public PayEventInfo? GetPayEvent(int kind, int id) => GetPayEventInfos(kind)?.FirstOrDefault(step => step.id == id);

    /// <summary>The step to show: the first that is open or was done today, else the last.</summary>
    public PayEventInfo? GetCurrentPayEvent(int kind) => GetPayEventInfos(kind) is [.., var last] steps
        ? steps.FirstOrDefault(step => step.status == 0 || TimeUtility.IsSameDay(step.time, ServerClock.Now), last)
        : null;

    /// <summary>The table's rows of an event.</summary>
    public IReadOnlyList<PayEventEntity>? GetCurPayEvent(int kind) => payEventDic.GetValueOrDefault(kind == FIRST_RECHARGE ? 0 : 1);

    [Reads("luxuryGiftInfo")]
    private void ReadFirstRecharge(JsonValue list) => UpdatePayEventInfo(list, FIRST_RECHARGE);

    [Reads("superGiftInfo")]
    private void ReadTotalRecharge(JsonValue list) => UpdatePayEventInfo(list, ADD_RECHARGE);
}
