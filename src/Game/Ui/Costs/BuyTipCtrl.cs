using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>
/// Buys several of one item at a fixed price. The caller gets the count and sends the command; a store's order that fails leaves the dialog
/// open for another try.
/// </summary>
public sealed class BuyTipCtrl : CountDlg
{
    private const int MostAtOnce = 99;

    /// <summary>Where nobody has to choose how many, the price takes that line's place, too.</summary>
    private const float PriceRise = 32;

    private ItemHeader header = null!;
    private Fact gain = null!;
    private ResourceCtrl price = null!;
    private CostInfo cost = new();
    private int each;
    private Button buyBtn = null!;
    private Action<int>? mResultBack;
    private Action<int, Action>? order;

    private long Cost => (long)cost.Num * Math.Max(1, CurNum);

    /// <param name="left">How many may still be bought; null where there is no limit.</param>
    /// <param name="each">How many items one purchase gives.</param>
    public static BuyTipCtrl Create(int itemId, CostInfo costInfo, Action<int>? callback, int? left = null, int each = 1)
    {
        var dialog = Create<BuyTipCtrl>("BuyTipPanel");
        (dialog.cost, dialog.mResultBack, dialog.each) = (costInfo, callback, each);
        dialog.header.Show(itemId);
        dialog.TotalNum = left ?? MostAtOnce;
        if (left == 1)
            dialog.price.Transform.LocalPosition += new Vector3(0, PriceRise, 0);
        return dialog;
    }

    /// <param name="order">Sends the purchase of so many, and calls back when it is made.</param>
    public static BuyTipCtrl CreateForStore(int itemId, CostInfo costInfo, Action<int, Action> order, int? left, int each)
    {
        var dialog = Create(itemId, costInfo, callback: null, left, each);
        dialog.order = order;
        return dialog;
    }

    protected override void RefreshCount()
    {
        price.SetTargetNum(cost.Type, Cost);
        gain.Object.Active = each > 1;
        gain.Value = $"{(long)each * Math.Max(1, CurNum):N0}";
    }

    protected override void OnSure()
    {
        if (!KnapsackManager.Instance.IsItemEnoughWithTip(cost.Type, Cost, true))
            return;
        if (order != null)
            buyBtn.SendOnce(() => order(CurNum, End));
        else
            EndAfter(() => mResultBack.Call(CurNum));
    }
}
