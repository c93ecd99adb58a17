namespace Sixways.Game.Ui;

/// <summary>A purchase at a glance: what is paid, what comes for it, and how often today it can still be made.</summary>
public sealed class Trade : Component
{
    private ResourceCtrl paid = null!;
    private PriceUnit bought = null!;
    private Label restCountLab = null!;

    /// <param name="rewardType">0 for something that is no item.</param>
    public void Show(int costType, long costNum, int rewardType, string rewardNum, int restCount)
    {
        paid.SetTargetNum(costType, costNum);
        bought.SetPriceShow(rewardType, rewardNum);
        restCountLab.Text = LanguageTool.GetText("today_rest_buy_count", WidgetUtility.GetTextWithColor(Palette.Ivory, $"{restCount}"));
    }
}
