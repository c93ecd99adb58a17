/*
 * Draws one source as a row and acts on its button. Init fixes the kind, and the item, the owned
 * number and the button's state are worked out from it anew at each read, so nothing has to be
 * kept in step with the knapsack. RefreshHasNum renews only what changes with the stock. A press
 * ends in the use of an item, another panel, an offer of stamina or the screen of a function.
 */
using static Sixways.Game.Player.PowerPubicItemType;

namespace Sixways.Game.Player;

/// <summary>One source of what the player is short of.</summary>
public sealed class PowerPublicItem : Component
{
    private static readonly Dictionary<PowerPubicItemType, WndType> Functions = new()
    {
        [SocietyStory] = WndType.SocietyStory,
        [SocietySign] = WndType.SocietySignIn,
        [SocietyBattle] = WndType.SocietyWar,
        [SocietyTecno] = WndType.SocietyTechnology,
    };

    private ItemPicture itemIcon = null!;
    private Label itemName = null!, itemDesc = null!;
    private Fact itemHasNum = null!;
    private Button goBtn = null!;
    private PowerPubicItemType kind;

    /// <summary>
    /// 0 marks a source that is no knapsack item: RefreshHasNum then hides the count, and OnGo goes
    /// by the kind instead.
    /// </summary>
    private int Item => kind switch
    {
        PowerLittleKnapsack => KnapsackType.PowerLittleKnapsack,
        PowerBigKnapsack => KnapsackType.PowerBigKnapsack,
        _ => 0,
    };

    private long Owned => KnapsackManager.Instance.GetItemNum(Item);

    private bool IsActive => kind switch
    {
        PowerLittleKnapsack or PowerBigKnapsack => Owned > 0,
        // The ways to a higher level are only named.
        StoryChanllge or DailtTask => false,
        SocietySign => PlayerInfo.Instance.SocietyDonationCount < GlobalConfig.Instance.societyDonationMaxCount,
        SocietyBattle => GuildWarManager.Instance.HasReward,
        _ => true,
    };

    public static WndType FunctionOf(PowerPubicItemType type) => Functions.GetValueOrDefault(type);

    public void Init(PowerPubicItemType type)
    {
        // Has to come first, since Item reads it. Without an item row the picture and texts are
        // named by the kind's number, so StoryChanllge takes power_public_item_name_5.
        kind = type;
        var item = ShownRows.Item(Item);
        itemIcon.Show(item?.Icon ?? $"public_power_{(int)kind}", item?.Quality ?? 1);
        itemName.Text = LanguageTool.GetText(item?.Name ?? $"power_public_item_name_{(int)kind}");
        itemDesc.Text = LanguageTool.GetText(item?.Desc ?? $"power_public_item_desc_{(int)kind}");
        goBtn.Text = LanguageTool.GetText(item is null ? "goto_lab" : "knapsack_use");
        RefreshHasNum();
    }

    public void RefreshHasNum()
    {
        itemHasNum.Object.Active = Item != 0;
        itemHasNum.Value = $"{Owned:N0}";
        goBtn.Grey = !IsActive;
    }

    private static void AskToBuy()
    {
        // An empty price list counts like a day without purchases left, and both end in the same
        // tip.
        if (KnapsackManager.Instance.StaminaPurchasesLeft < 1 || GlobalConfig.Instance.buyPpCost.Count == 0)
            WeakTipCtrl.CreateTip("daily_have_not_buy_count");
        else
            KnapsackManager.Instance.OfferStamina();
    }

    private void OnGo()
    {
        // Asked again at the press, because the stock may have changed since the row was drawn.
        if (!IsActive)
            return;
        if (Item != 0)
            goBtn.SendOnce(() => KnapsackManager.Instance.KnapsackGet(Item, 1));
        else if (kind == PowerMenory)
            PowerRepertoryPanel.OnCreate();
        else if (kind == PowerStore)
            AskToBuy();
        else
            GotoFucManager.Instance.GotoFunctionOfId(FunctionOf(kind));
    }
}
