namespace Sixways.Game.Events;

// Most events are steps towards one goal. Whatever their kind, their pages show the same rows.
public sealed partial class ActivityManager
{
    /// <summary>The steps of an event: what can be taken first, then what is to come, then what is done.</summary>
    public IReadOnlyList<ActStep> StepsOf(int eventId)
    {
        var steps = GetOperationActivities(eventId) is { } data
            ? data.rewardInfo.Select(row => StepOf(data, row))
            : GetPermanentActivity(eventId).Select(StepOf);
        return [.. steps.OrderBy(step => step.State switch { ActItemState.canReceive => 0, ActItemState.received => 2, _ => 1 })];
    }

    /// <summary>The server second at which the counting ends; 0 for an event that never does.</summary>
    public long EndOf(int eventId) => GetOperationActivities(eventId)?.endEventTime ?? GetFestivalAct(eventId).EndTime;

    /// <summary>How far the player is, in words; empty where a page tells it otherwise.</summary>
    public string ProgressIn(int eventId) =>
        longTimeStates.TryGetValue(eventId, out var state) ? $"{state.CurrentValue:N0}"
        : GetOperationActivities(eventId) is not { } data ? ""
        : OperateEvenType.IsRanking(eventId) && data.myRank < 0 ? LanguageTool.GetText("operate_not_rank")
        : Amount(eventId, OperateEvenType.IsRanking(eventId) ? data.myRank : data.value);

    private static ActStep StepOf(OperationalActivitiesData data, OperationalActivitiesRawardData row)
    {
        var key = $"act_{data.eventId}_target";
        if (OperateEvenType.IsRanking(data.eventId))
            return new(data.eventId, row.gear, LanguageTool.GetText(key, row.targetValue_min, row.targetValue_max), row.rewardList, ActItemState.hide);
        var state = data.IsReceive(row.gear) ? ActItemState.received
            : data.value >= row.targetValue ? ActItemState.canReceive
            : ActItemState.noReach;
        return new(data.eventId, row.gear, LanguageTool.GetText(key, Amount(data.eventId, row.targetValue)), row.rewardList, state)
        {
            Progress = (data.value, row.targetValue),
        };
    }

    private ActStep StepOf(PermanentActivityEntity row) =>
        new(row.Type, row.Gear, LanguageTool.GetText($"act_{row.Type}_target", row.Target), row.RewardInfo, StateOf(row))
        {
            Progress = (GetLongTimeReceiveState(row.Type).CurrentValue, row.Target),
        };

    /// <summary>What has been paid is named in money.</summary>
    private static string Amount(int eventId, int value) =>
        eventId is OperateEvenType.SumPayMoney or OperateEvenType.SumPayMoneyDaily ? GameUtil.GetDiamonToMoney(value) : $"{value:N0}";
}
