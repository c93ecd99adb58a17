/*
 * Shows the packs on offer, unpacks the chosen one and orders it. Refresh redraws everything from
 * the manager's current offer and the chosen place; a basket's click changes that place through
 * Choose and redraws. OnBuy then goes one of two ways: a pack for diamonds is ordered directly,
 * while one for money is first checked with the server and then paid for in the shop.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>The packs of the weekend: baskets on the counter, of which the chosen one is unpacked below.</summary>
[ActivityPage("PromotionGiftObj", EventKind.WeekendPacks)]
public sealed class PromotionGiftCtrl : ComAct
{
    private const int Id = OperateEvenType.PromotionGift;

    private Label titleLab = null!, remainCountLab = null!;
    private OldPrice oldPriceLab = null!;
    private UIEndlessList ItemGrid = null!, rewardGrid = null!;
    private PriceButton buyBtn = null!;
    private SceneObject noBtn = null!;
    /// <summary>
    /// A place in the list and not a pack, so it still holds when the offer is replaced by new
    /// data. It starts at 0, the first pack.
    /// </summary>
    private int chosen;

    public override long EndTime => Offer.EndTime;

    /// <summary>
    /// Fetched on each use, because the manager puts a new object in its place when it forgets its
    /// states.
    /// </summary>
    private static PromotionGiftData Offer => Manager.GetPromotionGiftData();

    private PromotionGiftItemData? Pack => Offer.items.At(chosen);

    public override void Refresh()
    {
        titleLab.Text = Offer.Name;
        ItemGrid.Show(Offer.items, (PromotionGiftItem item, PromotionGiftItemData pack) =>
            item.Show(pack, pack == Pack, () => Choose(Offer.items.ToList().IndexOf(pack))));
        if (Pack is not { } shown)
            return;
        // A limit of 0 means no limit, and no count is shown. With a limit of 5 and 2 bought it
        // reads 3/5.
        remainCountLab.Text = shown.LimitCount == 0
            ? ""
            : LanguageTool.GetText(shown.IsLimitedByDay ? "limit_day_buy_count" : "limit_buy_count")
                + $" {shown.LimitCount - shown.BoughtCount}/{shown.LimitCount}";
        rewardGrid.Show(shown.rewardInfo, (KnapsackItemCtr icon, RewardInfo reward) => icon.Init(reward));
        (buyBtn.Object.Active, noBtn.Active) = (!shown.IsSoldOut, shown.IsSoldOut);
        oldPriceLab.Show(shown.OldPriceText, shown.IsForMoney ? 0 : KnapsackType.Diamond);
        shown.ShowPrice(buyBtn);
    }

    protected override void OnStarted()
    {
        Manager.SetPromotionGiftSeen();
        // A pack for money can't be ordered until it has a product, so the shop's list is asked
        // for as soon as the page starts.
        if (!ShopManager.Instance.HasProducts)
            ShopManager.Instance.SendRecharge(ShopManager.Instance.ServerSuccess);
    }

    [ShowsIcon(45)]
    private static EventIcon? ShowOffer() => !Manager.HasButton(Id)
        ? null
        : new($"activity_page_{Id}", LanguageTool.GetText($"act_tab_{Id}"), () => ActivityBasePanelCtrl.Create(Id))
        {
            EndTime = Offer.EndTime,
        };

    private void Choose(int place)
    {
        chosen = place;
        Refresh();
    }

    private void OnBuy()
    {
        // The pack is held in a local, so choosing another basket while the order runs doesn't
        // change what is bought.
        if (Pack is not { IsSoldOut: false } pack)
            return;
        if (!pack.IsForMoney)
        {
            // The diamonds are checked on this side first, and without enough of them nothing is
            // sent.
            if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, pack.PromotionMoney))
                buyBtn.SendOnce(() => ActivityManager.BuyPromotionGift(pack.GoodType));
        }
        else if (pack.Product is { } product)
        {
            // Whoever has left the packs by then is not asked to pay for one. The window closes without waiting for the order.
            var window = Object.Above<UIComponent>()!;
            // Payment starts in the answer to the check and never before it. If the check is
            // refused, the window closes and nothing is paid.
            buyBtn.SendOnce(() => new SocketIOCommand(this, NetProtocol.PROMOTION_GIFT_CHECK, _ =>
            {
                ShopManager.Instance.GoPay(product);
                window.End();
            }, _ => window.End())
            {
                ["goodType"] = pack.GoodType,
            }.Send());
        }
    }
}

/// <summary>A basket with the thing that it is named for.</summary>
public sealed class PromotionGiftItem : Component
{
    private Card card = null!;
    private SceneObject light = null!;
    private KnapsackItemCtr itemIcon = null!;
    private Label nameLab = null!;
    private Action? choose;

    public void Show(PromotionGiftItemData pack, bool isChosen, Action onChoose)
    {
        choose = onChoose;
        card.Chosen = light.Active = isChosen;
        // The first reward gives the basket its picture, so a pack needs at least one.
        itemIcon.Init(pack.rewardInfo[0].Type);
        // Without its collider the icon doesn't catch the click meant for the basket.
        itemIcon.HideCollider();
        nameLab.Text = LanguageTool.GetText($"promotion_gift_{pack.GoodType}");
    }

    private void OnBtn() => choose.Call();
}
