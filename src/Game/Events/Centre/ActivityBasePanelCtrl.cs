namespace Sixways.Game.Events;

/// <summary>The activity centre: the events of the calendar that have a page of their own there.</summary>
public sealed class ActivityBasePanelCtrl : ActivityBase
{
    protected override IEnumerable<int> Events => Running;

    private static int[] Running =>
    [
        .. Manager.GetPromotionGiftData().IsOpen ? [OperateEvenType.PromotionGift] : Array.Empty<int>(),
        .. Manager.GetOperationActivitiesDict().Values.Where(data => ServerClock.Now < data.endTime).Select(data => data.eventId),
        .. Manager.GetFestivalDic().Values.Where(state => state.show > 0 && ServerClock.Now < state.EndTime).Select(state => state.EventId),
    ];

    /// <summary>Whether there is anything to see.</summary>
    private static bool IsOpen => Running.Length > 0;

    /// <summary>Opens the centre on the page of an event; 0 for the first.</summary>
    public static ActivityBasePanelCtrl Create(int eventId) => Create<ActivityBasePanelCtrl>("ActivityBasePanel", eventId);

    protected override bool IsRed(int eventId) => eventId == OperateEvenType.PromotionGift ? Manager.PromotionGiftRed
        : Manager.GetOperationActivities(eventId) is { } data ? ActivityManager.IsRed(data)
        : Manager.GetFestivalRed(eventId);

    [Function(WndType.ActivityCenter)]
    private static JumpResult Open(IReadOnlyList<int> values)
    {
        if (!IsOn(values, tip: true))
            return JumpResult.Refused;
        Create(values.FirstOrDefault());
        return JumpResult.Made;
    }

    [FunctionCheck(WndType.ActivityCenter)]
    private static bool IsOn(IReadOnlyList<int> values, bool tip) => WeakTipCtrl.Unless(IsOpen, "not_any_active", tip);
}
