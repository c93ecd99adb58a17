/*
 * Shows the sale's goods from ElevenMallDataMgr beside a basket that is kept in the window alone
 * until it is ordered. Stalls and bill lines change the basket through Put, which marks the window
 * stale; DrawState then cuts the basket down to what is left and draws both lists and the sums. No
 * sum is stored, so prices follow the goods and coupons as they are now. OnOrder asks, Order
 * sends, and the reply empties the basket.
 */
namespace Sixways.Game.Events;

/// <summary>Goods on the stalls, the basket on a bill. The whole basket is bought at once.</summary>
public sealed class ElevenMallPanelCtrl : UIComponent, IEnds
{
    /// <summary>Units by the number of the good, in the order in which they came into the basket.</summary>
    private readonly OrderedDictionary<int, int> basket = [];

    private UIEndlessList goodsGrid = null!, basketGrid = null!;
    private Label totalCostUnit = null!, disCostUnit = null!, nextDisCostDialog = null!, emptyLab = null!;
    private PriceButton orderBtn = null!;
    private Countdown endTime = null!;

    public long EndTime => Mall.endTime;

    private static ElevenMallDataMgr Mall => ElevenMallDataMgr.Instance;

    /// <summary>
    /// The price before any coupon. It goes through the goods, not the basket, so an entry whose
    /// good has left the sale adds nothing.
    /// </summary>
    private int Total => Mall.GetGoods().Sum(good => good.costNum * basket.GetValueOrDefault(good.goodId));

    /// <summary>
    /// What the coupons take off. If a total of 300 is priced at 250, this is 50, and Total - Saved
    /// gives back the 250 to pay.
    /// </summary>
    private int Saved => Total - CouponInfo.PriceOf(Total, Mall.CouponList);

    public static ElevenMallPanelCtrl Create()
    {
        // An open window is handed back as it is, with its basket.
        if (UIManager.FindSeen<ElevenMallPanelCtrl>() is { IsClosed: false } open)
            return open;
        // The window does not wait for the data: until it arrives, DrawState works with what the
        // manager holds.
        if (!Mall.IsMallOpen)
            ElevenMallDataMgr.LoadData();
        return Create<ElevenMallPanelCtrl>("ElevenMallPanel");
    }

    protected override void DrawState()
    {
        endTime.Count();
        var goods = Mall.GetGoods();
        // The sale may end, the next one begin, or an earlier order be answered over a filled basket.
        foreach (var (id, count) in basket.ToArray())
        {
            // With 5 in the basket and 3 left, 3 stay; with none left, or the good gone, the entry
            // goes. The loop runs over a copy because it removes entries.
            if (goods.FirstOrDefault(good => good.goodId == id)?.Left is > 0 and var left)
                basket[id] = Math.Min(count, left);
            else
                basket.Remove(id);
        }
        goodsGrid.Show(goods, (ElevenMallGoodItemCtrl item, MallGoodInfo good) =>
            item.Show(good, basket.GetValueOrDefault(good.goodId), count => Put(good, count)));
        // First finds a good for each line only because the loop above has dropped the entries
        // without one.
        basketGrid.Show([.. basket.Keys.Select(id => goods.First(good => good.goodId == id))],
            (ElevenMallShopingListItemCtrl row, MallGoodInfo good) =>
                row.Show(good, basket[good.goodId], () => TakeBack(good)));
        (totalCostUnit.Text, disCostUnit.Text) = ($"{Total:N0}", $"{Total - Saved:N0}");
        emptyLab.Text = LanguageTool.GetText(this.IsOver() ? "turntable_505_not_in_time" : "basket_is_empty");
        // Blank when the sale is over or has no coupons. Otherwise it names the gap to the next
        // coupon, 80 for a level of 500 and a total of 420, or says that there is no higher one.
        nextDisCostDialog.Text = this.IsOver() || Mall.CouponList.Count == 0 ? "" : Mall.GetNextCouponInfoWithCost(Total) is { } next
            ? LanguageTool.GetText("elevent_mall_next_dis_cost_title", $"{next.offLevel - Total:N0}", $"{next.offCount:N0}")
            : LanguageTool.GetText("elevent_mall_next_dis_cost_title_1");
        // This sets the price, so the blank for an empty basket has to come after it.
        orderBtn.Show(KnapsackType.Diamond, Total - Saved);
        // An empty basket isn't free.
        if (orderBtn.Grey = Total == 0)
            orderBtn.Price = "";
    }

    private void Put(MallGoodInfo good, int count)
    {
        // A count of zero takes the line off the bill; a larger one is held to what is left.
        if (count > 0)
            basket[good.goodId] = Math.Min(count, good.Left);
        else
            basket.Remove(good.goodId);
        Stale();
    }

    /// <summary>The next line moves up.</summary>
    private void TakeBack(MallGoodInfo good)
    {
        Pointer.EndClick();
        Put(good, 0);
    }

    private void OnClean()
    {
        // Without a saving the basket is emptied at once; otherwise the player is first told how
        // much would be lost.
        if (Saved == 0)
            Empty();
        else
            ConfirmDlg.CreateWarning(Empty, "", LanguageTool.GetText("eleven_mall_clean_dialog", $"{Saved:N0}"));
    }

    private void Empty()
    {
        basket.Clear();
        Stale();
    }

    private void OnOrder()
    {
        // The coupon list is empty until the sale has been loaded, and without it nothing can be
        // ordered.
        if (Total == 0 || Mall.CouponList.Count == 0)
            return;
        ConfirmDlg.CreateTwo(Order, null, "", Mall.GetNextCouponInfoWithCost(Total) is { } next
            ? LanguageTool.GetText("eleven_mall_buy_dialog_1", $"{Saved:N0}", $"{next.offLevel - Total:N0}")
            : LanguageTool.GetText("eleven_mall_buy_dialog_2", $"{Saved:N0}"));
    }

    private void Order()
    {
        // The sums are worked out again here, since the basket may have been trimmed while the
        // question stood open. Only ids and counts are sent, and the basket is kept until the
        // reply comes.
        if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, Total - Saved))
            orderBtn.SendOnce(() => new SocketIOCommand(this, NetProtocol.BUY_ELEVEN_MALL_INFO, _ => Empty())
            {
                ["items"] = JsonValue.Array(basket.Select(entry => new JsonValue { ["id"] = entry.Key, ["count"] = entry.Value })),
            }.Send());
    }

    [ShowsIcon(44)]
    private static EventIcon? ShowSale() => !ActivityManager.Instance.HasButton(OperateEvenType.ElevenMall)
        ? null
        : new($"activity_page_{OperateEvenType.ElevenMall}", LanguageTool.GetText($"act_tab_{OperateEvenType.ElevenMall}"), () => Create());
}

/// <summary>A good on its stall, and how many of it lie in the basket.</summary>
public sealed class ElevenMallGoodItemCtrl : Component
{
    private Card ground = null!;
    private KnapsackItemCtr icon = null!;
    private PriceUnit priceUnit = null!;
    private Label nameLab = null!, limitLab = null!, soldOutLab = null!;
    private Stepper buyObj = null!;
    private Action<int>? put;

    public void Show(MallGoodInfo good, int count, Action<int> change)
    {
        // Nobody listens while the fields are filled, so a count raised by setting the stepper's
        // limit or value is not taken for the player's choice, nor put down to the good shown here
        // before.
        put = null;
        ground.Chosen = count > 0;
        icon.Init(good.itemType, good.itemNum);
        GameUtil.SetItemNameById(nameLab, good.itemType);
        priceUnit.Show(KnapsackType.Diamond, good.costNum);
        limitLab.Text = $"{LanguageTool.GetText("remain_count")} {good.Left}";
        (buyObj.Object.Active, soldOutLab.Object.Active) = (good.Left > 0, good.Left == 0);
        (buyObj.Most, buyObj.Value) = (good.Left, count);
        put = change;
    }

    private void OnCount(int count) => put.Call(count);
}

/// <summary>A line of the bill.</summary>
public sealed class ElevenMallShopingListItemCtrl : Component
{
    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!, numLab = null!, costLab = null!;
    private IconButton deleteBtn = null!;

    public void Show(MallGoodInfo good, int count, Action remove)
    {
        // The cost is that of one purchase: three at 200 read "3 x" and "200", and only the total
        // below multiplies them.
        icon.Init(good.itemType, good.itemNum);
        (nameLab.Text, numLab.Text, costLab.Text) = (GameUtil.GetItemNameById(good.itemType), $"{count} x", $"{good.costNum:N0}");
        deleteBtn.SetClick(remove);
    }
}
