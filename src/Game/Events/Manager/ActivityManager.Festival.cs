namespace Sixways.Game.Events;

// The events of the calendar that each have rules of their own: swaps, wheels, prayers, cards.
public sealed partial class ActivityManager
{
    private readonly OrderedDictionary<int, FestivalActReceiveState> festivalDic = [];

    /// <summary>The swaps that the player has looked at since the login.</summary>
    private readonly HashSet<int> seenExchanges = [];

    private OrderedDictionary<int, LimitExchangeEntity> limitExchangeItems = [];
    private OrderedDictionary<int, RechargeBonusEntity> rechangeBonsDic = [], rechangeBons2Dic = [];
    private OrderedDictionary<int, SingleRechargeActivityEntity> singleRechargeDic = [];

    public IReadOnlyDictionary<int, FestivalActReceiveState> GetFestivalDic() => festivalDic;

    /// <summary>An event that the server has not told of has an empty state, which was open in 1970.</summary>
    public FestivalActReceiveState GetFestivalAct(int eventId) => festivalDic.GetValueOrDefault(eventId) ?? new();

    /// <summary>What the altar says of that hero's visit; empty without one.</summary>
    public string VisitTitle => Visit?.title ?? "";

    private FestivalActReceiveState? Visit =>
        festivalDic.Values.FirstOrDefault(state => state.Kind is EventKind.HeroCalls or EventKind.HeroStays && state.IsOpen);

    public bool CheckFestivalActOpen(int eventId) => festivalDic.ContainsKey(eventId) && GetFestivalAct(eventId).IsOpen;

    /// <summary>Whether the event has not ended; it may not have begun either.</summary>
    public bool IsFestivityInTime(int eventId) => ServerClock.Now < GetFestivalAct(eventId).EndTime;

    public LimitExchangeEntity? GetLimitExchange(int id) => limitExchangeItems.GetValueOrDefault(id);

    /// <summary>The swap can be made once more, and the player has what it takes.</summary>
    public bool CanSwap(FestivalTargets swap) => GetLimitExchange(swap.Gear) is { } row && swap.FinishCount < row.Count
        && KnapsackManager.Instance.IsCostEnough(row.CostInfo);

    public SingleRechargeActivityEntity? GetSingleRecharge(int gear) => singleRechargeDic.GetValueOrDefault(gear);

    /// <summary>The days of a recharge event by number. 0 is the grand reward.</summary>
    public IReadOnlyDictionary<int, RechargeBonusEntity> GetRechargeBonusEntityDic(int eventId) =>
        Occasion.Find(eventId)?.Steps == "RechargeBonus2" ? rechangeBons2Dic : rechangeBonsDic;

    public ActItemState StateOf(RechargeBonusEntity day, FestivalActReceiveState state) =>
        state.receiveInfo.Contains(day.Gear) ? ActItemState.received
        : state.CurrentValue >= (day.Gear == 0 ? day.Target : day.Gear) ? ActItemState.canReceive
        : day.Gear == state.CurGear && day.Gear > 0 && state.Money >= day.Target ? ActItemState.canReceive
        : ActItemState.noReach;

    public ActItemState StateOf(FestivalTargets payment) => GetSingleRecharge(payment.Gear) is not { } row ? ActItemState.noReach
        : payment.ReceivedCount >= row.FinishCount ? ActItemState.received
        : payment.ReceivedCount < payment.AchieveCount ? ActItemState.canReceive
        : ActItemState.noReach;

    /// <summary>Swaps are red until they have been looked at, the others while something can be taken.</summary>
    public bool GetFestivalRed(int eventId) => IsFestivityInTime(eventId) && GetFestivalAct(eventId) is var state && state.Kind switch
    {
        EventKind.Swap => !seenExchanges.Contains(eventId),
        EventKind.SinglePayments => state.targets.Any(payment => StateOf(payment) == ActItemState.canReceive),
        EventKind.PaidDays => GetRechargeBonusEntityDic(eventId).Values.Any(day => StateOf(day, state) == ActItemState.canReceive),
        _ => false,
    };

    /// <summary>A chest of the prayers can be opened.</summary>
    public bool IsPrayerRed(FestivalActReceiveState state)
    {
        return Any(Prayers.OwnBoxes(state.EventId), state.CurrentValue, state.gamerProgress)
            || Any(Prayers.AreaBoxes(state.EventId), state.areaScore, state.areaProgress);

        static bool Any(int type, int score, IReadOnlyList<int> opened) =>
            TaskManager.Instance.GetTaskScoreBoxWithType(type).Exists(box => box.TargetScore <= score && !opened.Contains(box.Id));
    }

    public void SetExchangeSeen(int eventId)
    {
        if (seenExchanges.Add(eventId))
            RedDots.Instance.Touch(WndType.ActivityCenter);
    }

    [Push(NetCall.ON_FESTIVAL_LOAD, Member = NetStatus.DATA)]
    private void RecvFestivalInfo(JsonValue states)
    {
        foreach (var state in states)
            UpdateFestivalInfo(state);
    }

    [Push(
        NetCall.BUY_LUCKY_ROLL_TIMES, NetCall.UPDATE_PRAY_INFO, NetCall.UPDATE_PRAY_INFO_2, NetCall.UPDATE_PRAY_INFO_3,
        Member = NetStatus.DATA)]
    private void UpdateFestivalInfo(JsonValue state)
    {
        var id = state.GetInt("eventId");
        if (!festivalDic.TryGetValue(id, out var held))
            festivalDic[id] = held = new();
        held.Init(state);
        OfferPopup(held);
        RedDots.Instance.Touch(WndType.ActivityCenter);
    }

    /// <summary>The events of a hero show themselves once after each login.</summary>
    private static void OfferPopup(FestivalActReceiveState state)
    {
        if (state.hadShow || state.box < 1 || state.Kind is not (EventKind.HeroCalls or EventKind.HeroStays))
            return;
        state.hadShow = true;
        GotoFucManager.Instance.EnqueueForTown(() => CallActivityCtrl.Create(state.EventId));
    }

    private void LoadFestivalRows()
    {
        limitExchangeItems = Tables.Load<GameConfigLimitTimeExchange>().Root.LastWins(row => row.Id);
        rechangeBonsDic = Tables.Load<GameConfigRechargeBonus>().Root.LastWins(row => row.Gear);
        rechangeBons2Dic = Tables.Load<GameConfigRechargeBonus>("GameConfigRechargeBonus2").Root.LastWins(row => row.Gear);
        singleRechargeDic = Tables.Load<GameConfigSingleRecharge>().Root.LastWins(row => row.Gear);
    }
}
