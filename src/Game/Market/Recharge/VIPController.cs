/*
 * Shows the player's progress, and below it the privileges and the gift of one level at a time.
 * The methods share curLevel: the arrows move it, Refresh keeps it, and ShowOwnLevel resets it so
 * that the next Refresh returns to the player's level. A purchase runs from OnBuy through Buy to
 * the server, and a refusal comes back to OnRefused, which redraws the page.
 */
namespace Sixways.Game.Market;

/// <summary>The VIP page: the player's own level, and what every other one brings.</summary>
public sealed class VIPController : Component
{
    private Label curLevelLab = null!, nextLevelLab = null!, loginTip = null!, leftTitle = null!, rightTitle = null!,
        worthTip = null!, bought = null!;
    private Progress progress = null!;
    private IconButton preBtn = null!, nextBtn = null!;
    private UIEndlessList privileges = null!;
    private RewardRow gift = null!;
    private PriceButton buyBtn = null!;
    /// <summary>
    /// The level on show; 0 means that none has been chosen yet.
    /// </summary>
    private int curLevel;

    private static PlayerManager Manager => PlayerManager.Instance;

    private static PlayerInfo Me => PlayerInfo.Instance;

    /// <summary>
    /// A row of level 0 counts as none, so the way back ends at level 1.
    /// </summary>
    private VipLevelEntity? Previous => Manager.GetVipLevelGift(curLevel - 1) is { Level: > 0 } row ? row : null;

    private VipLevelEntity? Next => Manager.GetVipLevelGift(curLevel + 1);

    public void ShowOwnLevel() => curLevel = 0;

    public void Refresh()
    {
        VipProgress.Show(progress, loginTip);
        curLevelLab.Text = $"VIP {Me.VipLevel}";
        nextLevelLab.Text = Manager.GetVipLevelGift(Me.VipLevel + 1) is { } next ? $"VIP {next.Level}" : "";
        // A level that the player has turned to survives a redraw. Otherwise his own is shown, but
        // at least 1: VIP 0 sees level 1, VIP 4 sees level 4.
        ShowContent(curLevel > 0 ? curLevel : Math.Max(1, Me.VipLevel));
    }

    private void ShowContent(int level)
    {
        // Set before the arrows are drawn, since Previous and Next count from it.
        curLevel = level;
        if (Manager.GetVipLevelGift(level) is not { } row)
            return;
        (leftTitle.Text, rightTitle.Text) = (LanguageTool.GetText("vip_items_des", level), LanguageTool.GetText("vip_gift_des", level));
        (preBtn.Grey, nextBtn.Grey) = (Previous == null, Next == null);
        privileges.Show([.. Manager.GetVipLevelItems(level).Values], (VipLineCtrl line, VipItemEntity item) => line.Show(item));
        gift.Show(row.RewardInfo);
        worthTip.Text = LanguageTool.GetText("worth_tip", row.Worth);
        buyBtn.Show(row.CostInfo);
        buyBtn.Grey = Me.VipLevel < level;
        (buyBtn.Object.Active, bought.Object.Active) = (!Manager.IsBuyVipReward(level), Manager.IsBuyVipReward(level));
    }

    /// <summary>
    /// At the end of the row this falls back to the present level, which is merely drawn again.
    /// </summary>
    private void OnPre() => ShowContent(Previous?.Level ?? curLevel);

    private void OnNext() => ShowContent(Next?.Level ?? curLevel);

    private void OnCharge() => ShopCtrl.Create(ShopCtrl.Diamond);

    private void OnBuy()
    {
        // A level not yet reached leads to an offer to recharge; only for a reached one is the
        // cost checked and the order sent.
        if (Me.VipLevel < curLevel)
        {
            var question = LanguageTool.GetText("vip_charge_tip", curLevel);
            ConfirmDlg.CreateTwo(OnCharge, null, LanguageTool.GetText("dialog_confirm_title"), question);
        }
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(Manager.GetVipLevelGift(curLevel)!.CostInfo))
            Buy(curLevel);
    }

    /// <summary>The page may show another level by the time of the answer.</summary>
    private void Buy(int level) => buyBtn.SendOnce(() =>
        new SocketIOCommand(this, NetProtocol.BUY_VIP_GIFT, null, reply => OnRefused(reply, level)) { ["level"] = level }.Send());

    private void OnRefused(JsonValue reply, int level)
    {
        // This refusal shows that the server knows of a purchase which the client has not
        // recorded. It is recorded before the redraw, which asks IsBuyVipReward whether to show
        // the button or the bought label.
        if (reply[NetStatus.SC].GetInt() == Refused.VipGiftBought)
            Manager.AddVipLevelRewardRecord(level);
        Refresh();
    }
}

/// <summary>One privilege of a level.</summary>
public sealed class VipLineCtrl : Component
{
    private Label text = null!;

    public void Show(VipItemEntity item) => text.Text = LanguageTool.GetText(item.Desc, item.Value);
}
