namespace Sixways.Game.Story;

/// <summary>Asks how often to sweep and shows what that costs. The caller sends the command.</summary>
public class SweepController : UIComponent
{
    private const string GUI_PATH = "SweepPanel";

    private Stepper count = null!;
    private Fact mItemNum = null!;
    private PriceButton confirmBtn = null!;
    private Action<int>? mCallback;
    private int costType, costNum, totalNum;

    /// <param name="costNum">The price of one sweep.</param>
    /// <param name="total">The most sweeps that are allowed.</param>
    /// <param name="template">A screen with other words, for what else is done several times.</param>
    public static SweepController Create(int costType, int costNum, int total, Action<int> callback, string template = GUI_PATH)
    {
        var chooser = Create<SweepController>(template);
        (chooser.costType, chooser.costNum, chooser.totalNum, chooser.mCallback) = (costType, costNum, total, callback);
        chooser.InitFixed();
        chooser.RedrawOn(chooser.RefreshCount, KnapsackManager.ChangeOf(costType));
        return chooser;
    }

    protected virtual void InitFixed()
    {
        (count.Most, count.Value) = (totalNum, 1);
        mItemNum.Text = GameUtil.GetItemNameById(costType);
        RefreshCount();
    }

    protected void RefreshCount()
    {
        var held = KnapsackManager.Instance.GetItemNum(costType);
        mItemNum.Value = costType == KnapsackType.Power
            ? GameUtil.GetPhyPowerFormat(held, PlayerManager.Instance.GetMaxPhyPowerOfLevel(PlayerInfo.Instance.Level))
            : GameUtil.GetAmountText(held);
        confirmBtn.Show(costType, costNum * count.Value, held);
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
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(costType, costNum * count.Value, true))
            EndThen(() => mCallback.Call(count.Value));
    }
}
