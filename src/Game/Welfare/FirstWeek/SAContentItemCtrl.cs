/*
 * Draws one row of the first week's list and sends what the player answers to it. Show keeps the
 * row, asks WeekGoalManager for its state, fills the texts through ShowGood or ShowGoal, and lets
 * state and good together choose the buttons. The click handlers work on the row that was kept
 * last, so Show has to run before them. Claiming and buying send the same message with the row's
 * id.
 */
namespace Sixways.Game.Welfare;

/// <summary>One goal of the first week, or a bargain of its store.</summary>
public sealed class SAContentItemCtrl : Component
{
    private const int DoneOrNotFrom = 200_000, DoneOrNotTo = 300_000, NeedsMonthCard = 1;

    private Card ground = null!;
    private Label title = null!, progress = null!;
    private OldPrice oldPrice = null!;
    private Badge growth = null!;
    private RewardRow rewards = null!;
    private Button operateBtn = null!, goBtn = null!, buyBtn = null!;
    private PriceUnit price = null!;
    private SceneObject prices = null!, getedObj = null!;
    private AchieveWeekEntity goal = new();

    private static WeekGoalManager Manager => WeekGoalManager.Instance;

    /// <summary>
    /// Looked up from the kept row at each read. It is null for a plain goal, and if ShopManager
    /// finds nothing for a store row, Show draws that row as a goal too.
    /// </summary>
    private StoreGoodEntity? Good => goal.Type != (int)SevenAchieveType.SpecialPriceGoods ? null
        : ShopManager.Instance.GetStoreGoodConfigByTypeId((int)StoreType.SpecialPriceGoods, goal.Value);

    public void Show(AchieveWeekEntity row)
    {
        // Kept first, because Good, ShowGoal and ProgressText read the field and would otherwise
        // describe the previous row.
        goal = row;
        var state = Manager.GetSevenAchieveStateById(row.Id);
        (growth.Text, growth.Object.Active) = (LanguageTool.GetText("growup_format", row.Score), row.Score > 0);
        if (Good is { } good)
            ShowGood(good);
        else
            ShowGoal();
        prices.Active = Good != null;
        buyBtn.Object.Active = Good != null && state == TaskState.Complete;
        ground.Chosen = operateBtn.Object.Active = Good == null && state == TaskState.Complete;
        // A goal of a day yet to come is UnCondition, not Doing, so it gets no way to go either.
        goBtn.Object.Active = state == TaskState.Doing && row.FunctionId > 0;
        getedObj.Active = state == TaskState.GetedReward;
    }

    private void ShowGood(StoreGoodEntity good)
    {
        var isForCard = good.SubType == NeedsMonthCard;
        title.Text = $"{LanguageTool.GetText(isForCard ? "special_monthcard_goods" : "special_price_goods")}: "
            + $"{GameUtil.GetItemNameById(good.RewardType)}";
        buyBtn.Kind = isForCard ? ButtonKind.Plain : ButtonKind.Main;
        progress.Text = "";
        oldPrice.Show($"{good.OriginCostNum:N0}", good.CostType);
        rewards.Show([new() { Type = good.RewardType, Num = good.RewardNum }]);
        price.Show(good.CostType, good.CostNum);
    }

    private void ShowGoal()
    {
        var isPayment = goal.TaskId == TaskManager.RECHARGE_ID;
        title.Text = LanguageTool.GetText(goal.Content, isPayment ? GameUtil.GetDiamonToMoney(goal.Value) : $"{goal.Value:N0}");
        rewards.Show(goal.RewardInfo);
        progress.Text = ProgressText(TaskManager.Instance.GetAchieveTaskInfoOfTaskId(goal.TaskId).operateValue);
    }

    /// <summary>
    /// The first case that fits wins. A login goal compares days and ignores the count: one of day
    /// 3 reads 0/1 on day 2. Task ids from 200,000 to 300,000, both included, are either done or
    /// not. The others cap the count, so 7 reached of 5 reads 5/5, and payments do the same in
    /// money.
    /// </summary>
    private string ProgressText(long reached) =>
        goal.TaskType == (int)SevenAchieveTaskType.DailyLoginReward ? goal.Day <= Manager.CurAchieveWeekDay ? "1/1" : "0/1"
        : goal.TaskId is >= DoneOrNotFrom and <= DoneOrNotTo ? reached >= goal.Value ? "1/1" : "0/1"
        : goal.TaskId == TaskManager.RECHARGE_ID
            ? $"{GameUtil.GetDiamonToMoney(Math.Min(reached, goal.Value))}/{GameUtil.GetDiamonToMoney(goal.Value)}"
        : $"{Math.Min(reached, goal.Value):N0}/{goal.Value:N0}";

    private void OnClaim() => operateBtn.SendOnce(() => WeekGoalManager.SendSevenAchieveMsg(goal.Id));

    private void OnBuy()
    {
        var good = Good!;
        // The card comes before the cost: without it the player is offered the way to the shop's
        // month page, and nothing is sent.
        if (good.SubType == NeedsMonthCard && !ShopManager.Instance.IsOwnMonthCard)
        {
            ConfirmDlg.CreateTwo(() => GotoFucManager.Instance.GotoMainShop(ShopCtrl.Month), null,
                LanguageTool.GetText("notice"), LanguageTool.GetText("had_month_card_can_buy_special_goods"));
        }
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(good.CostType, good.CostNum))
        {
            buyBtn.SendOnce(() => WeekGoalManager.SendSevenAchieveMsg(goal.Id));
        }
    }

    private void OnGo() => GotoFucManager.Instance.GotoFunctionOfId(goal.FunctionId, goal.FunctionValue);
}
