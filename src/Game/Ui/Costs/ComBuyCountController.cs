namespace Sixways.Game.Ui;

/// <summary>Buys several of something whose price rises with every purchase. The caller gets the count and sends the command.</summary>
public sealed class ComBuyCountController : CountDlg
{
    private ResourceCtrl price = null!;
    private Action<int>? mCallback;
    private IReadOnlyList<int> costList = [];
    private int costType;
    private int boughtCount;

    /// <param name="cost">The price of the first purchase, the second and so on; the last one holds for all beyond.</param>
    public static ComBuyCountController Create(int type, IReadOnlyList<int> cost, int total, Action<int>? callback, int boughtCount)
    {
        var dialog = Create<ComBuyCountController>("ComBuyCountPanel");
        (dialog.costType, dialog.costList) = (type, cost.Count > 0 ? cost : [0]);
        (dialog.mCallback, dialog.boughtCount) = (callback, boughtCount);
        dialog.TotalNum = total;
        return dialog;
    }

    public long GetCost() => Enumerable.Range(boughtCount, Math.Max(1, CurNum)).Sum(purchase => (long)costList.AtOrLast(purchase));

    protected override void RefreshCount() => price.SetTargetNum(costType, GetCost());

    protected override void OnSure()
    {
        if (KnapsackManager.Instance.IsItemEnoughWithTip(costType, GetCost(), true))
            EndThen(() => mCallback.Call(CurNum));
    }
}
