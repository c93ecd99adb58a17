namespace Sixways.Game.Events;

// The red dots of the town: something waits to be taken, or has not been looked at today.
public sealed partial class ActivityManager
{
    /// <summary>The packs of the weekend have not been looked at today.</summary>
    public bool PromotionGiftRed => promotionGiftData.IsOpen && !WeekGoalManager.Instance.HasSeen(OperateEvenType.PromotionGift);

    [Lights(WndType.ActivityCenter)]
    public bool IsActivityCenterRed() => PromotionGiftRed
        || operationActivitiesDict.Values.Any(IsRed)
        || festivalDic.Values.Any(state => state.show > 0 && GetFestivalRed(state.EventId));

    [Lights(WndType.Welfare)]
    public bool IsWelfareRed() => !SignInManager.Instance.IsMonthlySignInToday
        || TaskManager.Instance.GetDailyTaskStateOfTaskId(DailyQuestId.VipGift) == TaskState.Complete
        || SignInManager.Instance.IsFirstDayOnlineRed()
        || longTimeStates.Keys.Any(GetActivityRedById);
}
