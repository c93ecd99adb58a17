namespace Sixways.Game.Events;

// The red dots of the town: something waits to be taken.
public sealed partial class ActivityManager
{
    [Lights(WndType.ActivityCenter)]
    public bool IsActivityCenterRed() => operationActivitiesDict.Values.Any(IsRed)
        || festivalDic.Values.Any(state => state.show > 0 && GetFestivalRed(state.EventId));

    [Lights(WndType.Welfare)]
    public bool IsWelfareRed() => !SignInManager.Instance.IsMonthlySignInToday
        || TaskManager.Instance.GetDailyTaskStateOfTaskId(DailyQuestId.VipGift) == TaskState.Complete
        || SignInManager.Instance.FirstDayCallsToTown
        || longTimeStates.Keys.Any(CallsToTown);
}
