namespace Sixways.Game.Events;

// Gifts that are always there: for levels, minutes, logins, and for those who hold the growth fund.
public sealed partial class ActivityManager
{
    private readonly OrderedDictionary<int, ActivityReceiveState> longTimeStates = [];
    private OrderedDictionary<int, List<PermanentActivityEntity>> permentActDic = [];

    /// <summary>Those that the server has told of, in its order: each has a page in the welfare window.</summary>
    public IReadOnlyList<int> GetLongTimeActEventIds() => [.. longTimeStates.Keys];

    /// <summary>An event that the server has not told of has an empty state.</summary>
    public ActivityReceiveState GetLongTimeReceiveState(int eventId) => longTimeStates.GetValueOrDefault(eventId) ?? new();

    public IReadOnlyList<PermanentActivityEntity> GetPermanentActivity(int eventId) => permentActDic.GetValueOrDefault(eventId) ?? [];

    public ActItemState StateOf(PermanentActivityEntity row)
    {
        var state = GetLongTimeReceiveState(row.Type);
        return state.IsReceive(row.Gear) ? ActItemState.received
            : Occasion.KindOf(row.Type) == EventKind.OnlineGifts
                ? SecondsOn(row) >= SecondsFor(row) ? ActItemState.canReceive : ActItemState.noReach
            : state.CurrentValue < row.Target || IsForSale(row.Type) ? ActItemState.noReach
            : ActItemState.canReceive;
    }

    private bool IsForSale(int eventId) => Occasion.KindOf(eventId).NeedsFund && !GetLongTimeReceiveState(eventId).Bought;

    /// <summary>Whether a step of the event can be taken.</summary>
    public bool GetActivityRedById(int eventId) =>
        longTimeStates.ContainsKey(eventId) && GetPermanentActivity(eventId).Any(row => StateOf(row) == ActItemState.canReceive);

    [Push(NetCall.ON_LONG_TIME_LOAD, Member = NetStatus.DATA)]
    private void RecvLongTimeInfo(JsonValue states)
    {
        foreach (var state in states)
        {
            var id = state.GetInt("eventId");
            if (!longTimeStates.TryGetValue(id, out var held))
                longTimeStates[id] = held = new();
            held.Init(state);
        }
        RedDots.Instance.Touch(WndType.Welfare);
    }

    /// <summary>The seconds that an online gift takes. A few more than its minutes make sure that the server thinks so, too.</summary>
    public static long SecondsFor(PermanentActivityEntity onlineGift) => onlineGift.Target * ServerCalendar.Minute + 10;

    /// <summary>
    /// The seconds that count for an online gift already. They count for one gift at a time, from when the last one was taken.
    /// </summary>
    public long SecondsOn(PermanentActivityEntity onlineGift)
    {
        var state = GetLongTimeReceiveState(onlineGift.Type);
        return GetPermanentActivity(onlineGift.Type).FirstOrDefault(gift => !state.IsReceive(gift.Gear)) == onlineGift
            ? state.CurrentValue
            : 0;
    }

    private void LoadPermanentRows() => permentActDic = Tables.Load<GameConfigPermanentActivity>().Root.Grouped(row => row.Type);
}
