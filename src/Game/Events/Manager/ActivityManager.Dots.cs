namespace Sixways.Game.Events;

// The red dots of the town: something waits to be taken, or has not been looked at today.
public sealed partial class ActivityManager
{
    /// <summary>The races, and the days whose goods the player has seen; the weekend's packs are among the latter by their event.</summary>
    private readonly DailyClicks rankClicks = new("sevenDayRankTabDailyRed_"), weekClicks = new("sevenAchieveTabDailyRed_");

    /// <summary>The packs of the weekend have not been looked at today.</summary>
    public bool PromotionGiftRed => promotionGiftData.IsOpen && !weekClicks.Has(OperateEvenType.PromotionGift);

    /// <summary>The player has opened the page of a race.</summary>
    public void SetClick(int rankType)
    {
        rankClicks.Add(rankType);
        RedDots.Instance.Touch(WndType.SevenDayRank);
    }

    /// <summary>The player has seen the goods of a day, or the packs of the weekend by their event.</summary>
    public void SetSevenAchieveClick(int day)
    {
        weekClicks.Add(day);
        RedDots.Instance.Touch(WndType.SevenAchieve);
        RedDots.Instance.Touch(WndType.ActivityCenter);
    }

    [Lights(WndType.ActivityCenter)]
    public bool IsActivityCenterRed() => PromotionGiftRed
        || operationActivitiesDict.Values.Any(IsRed)
        || festivalDic.Values.Any(state => state.show > 0 && GetFestivalRed(state.EventId));

    [Lights(WndType.Welfare)]
    public bool IsWelfareRed() => !IsMonthlySignInToday
        || TaskManager.Instance.GetDailyTaskStateOfTaskId(DailyQuestId.VipGift) == TaskState.Complete
        || IsFirstDayOnlineRed()
        || longTimeStates.Keys.Any(GetActivityRedById);

    [Lights(WndType.SevenAchieve)]
    public bool IsSevenAchieveRed() => Enumerable.Range(1, GetSevenAchieveTodays()).Any(GetSevenAchieveDayRedByDay);

    [Lights(WndType.SevenDayRank)]
    public bool IsSevenRankRed() => IsOpenSevenRankAct() && sevenRankDatas.Keys.Any(GetTabRed);

    [Lights(WndType.GrowFeast)]
    public bool IsGrowFeastRed() => (GetFeastUpValue() is > 0 and var cost && KnapsackManager.Instance.GetItemNum(KnapsackType.Feast) >= cost)
        || mFeastDict.Values.Any(level => level.Exists(IsFeastRewardReady));

    private void ForgetClicks()
    {
        rankClicks.Forget();
        weekClicks.Forget();
        seenExchanges.Clear();
    }
}
