/*
 * Offers one purchase of coins while the day's count lasts, and otherwise a way to the diamond
 * page of the shop. DrawState shows one of the two parts and words the button to match; OnConfirm
 * asks for the count again and acts on that.
 */
namespace Sixways.Game.Ui;

/// <summary>Coins for diamonds, a few times a day; after that it points to the diamond shop.</summary>
public sealed class BuyCoinDlgCtrl : UIComponent
{
    private const string GUI_PATH = "BuyCoinDlg";

    private Trade haveCoinPartGo = null!;
    private SceneObject noHaveCoinPartGo = null!;
    private Button confirmBtn = null!;

    private static PlayerInfo Me => PlayerInfo.Instance;

    [Function(WndType.BuyCoin)]
    public static BuyCoinDlgCtrl Create() => Create<BuyCoinDlgCtrl>(GUI_PATH);

    protected override void DrawState()
    {
        var canBuy = Me.IsHaveBuyCoinCount();
        (haveCoinPartGo.Object.Active, noHaveCoinPartGo.Active) = (canBuy, !canBuy);
        confirmBtn.Text = LanguageTool.GetText(canBuy ? "dialog_button_enter" : "recharge");
        var coins = $"{Me.GetBuyCoinGetCoinNum():N0}";
        haveCoinPartGo.Show(KnapsackType.Diamond, Me.GetBuyCoinCostDiamond(), KnapsackType.Coin, coins, Me.GetBuyCoinResidueCount());
    }

    private void OnConfirm()
    {
        if (!Me.IsHaveBuyCoinCount())
            EndThen(() => GotoFucManager.Instance.GotoMainShop(KnapsackManager.DiamondPage));
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, Me.GetBuyCoinCostDiamond()))
            confirmBtn.SendOnce(() => Me.SendBuyCoinMsg(_ => End()));
    }
}
