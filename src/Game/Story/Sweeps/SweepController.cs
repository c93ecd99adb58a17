using static BaseEntity.Types;

namespace Sixways.Game.Story;

/// <summary>Asks how often to sweep and shows what that costs. The caller sends the command.</summary>
public sealed class SweepController : UIComponent
{
    private const string GUI_PATH = "SweepPanel";

    private Stepper count = null!;
    private Fact mItemNum = null!;
    private PriceButton confirmBtn = null!;
    private Action<int>? mCallback;
    private IReadOnlyList<CostInfo> price = [];
    private int totalNum;

    /// <param name="price">Of one sweep.</param>
    /// <param name="total">The most sweeps that are allowed.</param>
    /// <param name="template">A screen with other words, for what else is done several times.</param>
    public static SweepController Create(IReadOnlyList<CostInfo> price, int total, Action<int> callback, string template = GUI_PATH)
    {
        var chooser = Create<SweepController>(template);
        (chooser.price, chooser.totalNum, chooser.mCallback) = (price, total, callback);
        (chooser.count.Most, chooser.count.Value) = (total, 1);
        chooser.RefreshCount();
        chooser.EndWithTheDay();
        chooser.RedrawOn(chooser.RefreshCount, [.. price.Select(cost => KnapsackManager.ChangeOf(cost.Type))]);
        return chooser;
    }

    private void RefreshCount()
    {
        var (item, held) = (price[0].Type, KnapsackManager.Instance.GetItemNum(price[0].Type));
        mItemNum.Text = GameUtil.GetItemNameById(item);
        mItemNum.Value = item == KnapsackType.Power
            ? GameUtil.GetPhyPowerFormat(held, PlayerManager.Instance.GetMaxPhyPowerOfLevel(PlayerInfo.Instance.Level))
            : GameUtil.GetAmountText(held);
        confirmBtn.Show(price, count.Value);
    }

    private void OnMax()
    {
        count.Value = totalNum;
        RefreshCount();
    }

    private void OnConfirm()
    {
        if (totalNum < 1)
            WeakTipCtrl.CreateTip("today_buy_full_limit");
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(price, times: count.Value))
            EndThen(() => mCallback.Call(count.Value));
    }
}
