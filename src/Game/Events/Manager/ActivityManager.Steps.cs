namespace Sixways.Game.Events;

// Most events are steps towards one goal. Whatever their kind, their pages show the same rows.
public sealed partial class ActivityManager
{
    /// <summary>
    /// The steps of an event. Unless they are days, what can be taken comes first, then what is to come, then what is done.
    /// </summary>
    public IReadOnlyList<ActStep> StepsOf(int eventId)
    {
        IEnumerable<ActStep> steps = Occasion.KindOf(eventId) switch
        {
            EventKind.SinglePayments => GetFestivalAct(eventId).targets.Select(payment => StepOf(eventId, payment)).OfType<ActStep>(),
            EventKind.PaidDays =>
                GetRechargeBonusEntityDic(eventId).Values.OrderBy(day => day.Gear == 0)
                    .Select(day => StepOf(eventId, day, GetFestivalAct(eventId))),
            _ when GetOperationActivities(eventId) is { } data => data.rewardInfo.Select(row => StepOf(data, row)),
            _ => GetPermanentActivity(eventId).Select(StepOf),
        };
        return Occasion.KindOf(eventId).GoesByDays
            ? [.. steps]
            : [.. steps.OrderBy(step => step.State switch { ActItemState.canReceive => 0, ActItemState.received => 2, _ => 1 })];
    }

    /// <summary>How far the player is, in words; empty where a page tells it otherwise.</summary>
    public string ProgressIn(int eventId)
    {
        if (GetOperationActivities(eventId) is not { } data)
            return longTimeStates.TryGetValue(eventId, out var state) ? $"{state.CurrentValue:N0}" : "";
        if (data.Kind.IsRanking)
            return data.myRank < 0 ? LanguageTool.GetText("operate_not_rank") : $"{data.myRank:N0}";
        return CountsMoney(data) ? GamePlatform.GetInstance().GetPriceOfDiamonds(data.value) : $"{data.value:N0}";
    }

    private static bool CountsMoney(OperationalActivitiesData data) => data.Kind == EventKind.Payments;

    /// <summary>What has been paid is named in money, though it is counted in diamonds.</summary>
    private static int Money(int diamonds) => int.Parse(GameUtil.GetDiamonToMoney(diamonds));

    private static ActStep StepOf(OperationalActivitiesData data, OperationalActivitiesRawardData row)
    {
        var state = data.IsReceive(row.gear) ? ActItemState.received
            : data.value >= row.targetValue ? ActItemState.canReceive
            : ActItemState.noReach;
        var (value, target) = CountsMoney(data) ? (Money(data.value), Money(row.targetValue)) : (data.value, row.targetValue);
        return new(data.eventId, row.gear, LanguageTool.GetText($"act_{data.eventId}_target", $"{target:N0}"), row.rewardList, state)
        {
            Progress = (value, target),
        };
    }

    /// <summary>Before the growth fund has been bought, its steps only show what they would give.</summary>
    private ActStep StepOf(PermanentActivityEntity row) =>
        new(row.Type, row.Gear, LanguageTool.GetText($"act_{row.Type}_target", row.Target), row.RewardInfo,
            StateOf(row))
        {
            Progress = IsForSale(row.Type) ? default : (GetLongTimeReceiveState(row.Type).CurrentValue, row.Target),
            Note = IsForSale(row.Type) ? LanguageTool.GetText("growth_fun_first") : "",
        };

    /// <summary>A gift for one payment can be earned several times; what is left of them stands below it.</summary>
    private ActStep? StepOf(int eventId, FestivalTargets payment) => GetSingleRecharge(payment.Gear) is not { } row
        ? null
        : new(eventId, row.Gear, LanguageTool.GetText($"act_{eventId}_target", Money(row.Target)), row.RewardInfo, StateOf(payment))
        {
            Note = $"{LanguageTool.GetText("remain_count")} {row.FinishCount - payment.ReceivedCount}/{row.FinishCount}",
            AsksForMoney = true,
        };

    /// <summary>Each day with a payment, and at the end the grand reward for several of them.</summary>
    private ActStep StepOf(int eventId, RechargeBonusEntity day, FestivalActReceiveState festival)
    {
        var (isGrand, state) = (day.Gear == 0, StateOf(day, festival));
        var text = isGrand
            ? LanguageTool.GetText("recharge_day_gift")
            : LanguageTool.GetText($"act_{eventId}_target", day.Gear, GamePlatform.GetInstance().GetPriceOfDiamonds(day.Target));
        return new(eventId, day.Gear, text, day.RewardInfo, state)
        {
            Note = isGrand ? $"{LanguageTool.GetText("total_recharge_day")} {festival.CurrentValue}/{day.Target}"
                : state == ActItemState.noReach && day.Gear == festival.CurGear
                    ? $"{LanguageTool.GetText("today_progress")} {Money(festival.Money)}/{Money(day.Target)}"
                : "",
            AsksForMoney = true,
        };
    }
}
