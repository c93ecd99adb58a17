/*
 * Describes the chosen ware and offers the roll for it. Init stores the ware and draws it; Data,
 * Price and Cost are worked out from that ware at each read, so a press uses current values. The
 * roll itself is sent by the SocietyWareHouseCtrl above.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>The thing that the player has chosen in the warehouse, the highest roll for it, and the button that rolls.</summary>
public sealed class SocietyWareHouseItemDesc : Component
{
    private Burst burst = null!;
    private KnapsackItemCtr itemPos = null!;
    private Label nameLab = null!;
    private Fact priceLab = null!, heldLab = null!, bestNameLab = null!, bestLab = null!, ownLab = null!;
    private PriceButton rollBtn = null!;
    private KnapsackItem held = null!;

    private static WarehouseManager House => WarehouseManager.Instance;

    private SocietyWareHouseData Data => House.GetWareHouseData(held);

    private CostInfo? Price => House.GetSocietyItemEntity(held.id)?.CostInfo.FirstOrDefault();

    /// <summary>
    /// The price is for one piece and the roll is for the whole lot. The cast comes before the
    /// product, so 50,000 times 100,000 gives 5,000,000,000 instead of overflowing an int. Without
    /// a price it is 0.
    /// </summary>
    private long Cost => (long)(Price?.Num ?? 0) * Data.itemNum;

    public void Init(KnapsackItem ware)
    {
        // Must come first, because Data and Price below look up this ware.
        held = ware;
        burst.Quality = ware.GetQuality();
        itemPos.Init(ware.id, Data.itemNum);
        nameLab.Text = $"{GameUtil.GetItemNameHasColor(ware.id)} x{Data.itemNum}";
        heldLab.Value = $"{House.StockOf(ware.id):N0}";
        bestNameLab.Value = Data.maxLotName == "" ? LanguageTool.GetText(LanguageConstant.SOCIETY_NO_NOTIFY) : Label.Plain(Data.maxLotName);
        (bestLab.Value, ownLab.Value) = (Roll(Data.maxLotNum), Roll(Data.myLotNum));
        (rollBtn.Object.Active, rollBtn.Grey) = (!Data.IsAllocated, Data.myLotNum > 0 || !House.CheckWareHouseTime());
        if (Price is not { } price)
            return;
        priceLab.Value = $"{price.Num:N0} {GameUtil.GetItemNameById(price.Type)}";
        rollBtn.Show(price.Type, Cost);
    }

    private static string Roll(int number) => number > 0 ? $"{number}" : "-";

    private void OnLotReward()
    {
        if (Data.myLotNum > 0)
            return;
        // Cost is tested before the time, so a player short of both sees the cost message. A thing
        // without a price skips the cost test.
        if (Price is { } price && !KnapsackManager.Instance.IsItemEnoughWithTip(price.Type, Cost, true))
            PowerPublicPanel.OnCreateWithSocietyBadge();
        else if (!House.CheckWareHouseTime())
            WeakTipCtrl.CreateTip("ware_house_roll_not_in_time");
        else
            Object.Above<SocietyWareHouseCtrl>()!.Roll(held.id, rollBtn.Object);
    }
}
