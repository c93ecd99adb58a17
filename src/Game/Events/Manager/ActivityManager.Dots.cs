namespace Sixways.Game.Events;

// The red dot of the town.
public sealed partial class ActivityManager
{
    /// <summary>The weekend's packs are red until their page is opened that day.</summary>
    public bool PromotionGiftRed => promotionGiftData.IsOpen && !WeekGoalManager.Instance.Seen.Has(OperateEvenType.PromotionGift);

    [Lights(WndType.ActivityCenter, SceneEvent.NEW_DAY_UPDATE)]
    public bool IsActivityCenterRed() => PromotionGiftRed || GetFestivalRed(OperateEvenType.LimitTimeExchange)
        || GetFestivalRed(OperateEvenType.SingleRecharge) || GetFestivalRed(OperateEvenType.RechargeBonus)
        || operationActivitiesDict.Values.Any(IsRed);

    public void SetPromotionGiftSeen()
    {
        WeekGoalManager.Instance.Seen.Add(OperateEvenType.PromotionGift);
        RedDots.Instance.Touch(WndType.ActivityCenter);
    }
}
