namespace Sixways.Game.Events;

// The red dot of the town.
public sealed partial class ActivityManager
{
    private const int FirstSwap = 501, InOneGo = 502, PaidDays = 503;

    /// <summary>The weekend's packs are red until their page is opened that day.</summary>
    public bool PromotionGiftRed => promotionGiftData.IsOpen && !WeekGoalManager.Instance.Seen.Has(OperateEvenType.PromotionGift);

    [Lights(WndType.ActivityCenter, SceneEvent.NEW_DAY_UPDATE)]
    public bool IsActivityCenterRed() => PromotionGiftRed || GetFestivalRed(FirstSwap) || GetFestivalRed(InOneGo) || GetFestivalRed(PaidDays)
        || operationActivitiesDict.Values.Any(IsRed);

    public void SetPromotionGiftSeen()
    {
        WeekGoalManager.Instance.Seen.Add(OperateEvenType.PromotionGift);
        RedDots.Instance.Touch(WndType.ActivityCenter);
    }
}
