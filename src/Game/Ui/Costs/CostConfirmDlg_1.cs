/*
 * Asks the player to agree to a price before the caller's callback runs. Create fills the window
 * and hands the price to a ResourceCtrl, which recolours it as the bag changes. Item and amount
 * are also kept here, because OnOk checks the bag again. This class deducts nothing itself, so
 * paying is left to okFun.
 */
namespace Sixways.Game.Ui;

/// <summary>
/// A cost between two lines of text, with buttons of the caller's wording. Whoever agrees without having it is told so. The close mark
/// calls nobody back.
/// </summary>
public sealed class CostConfirmDlg_1 : UIComponent
{
    private const string WND_PATH = "CostConfirmDlg_1";

    private DialogFrame frame = null!;
    private Label constText_1 = null!, constText_2 = null!, tipText = null!;
    private ResourceCtrl price = null!;
    private Button okBtn = null!, cancelBtn = null!;
    private Action? okFun, cancelFun;
    private int costId;
    private long costNum;

    public static CostConfirmDlg_1 Create(
        string title, int costId, long costNum, string constText_1, string constText_2, string tip, Action? okFun, Action? cancelFun = null,
        string? okBtnText = null, string? cancelBtnText = null)
    {
        var dialog = Create<CostConfirmDlg_1>(WND_PATH);
        (dialog.okFun, dialog.cancelFun, dialog.costId, dialog.costNum) = (okFun, cancelFun, costId, costNum);
        (dialog.frame.Text, dialog.tipText.Text) = (title, tip);
        (dialog.constText_1.Text, dialog.constText_2.Text) = (constText_1, constText_2);
        dialog.price.SetTargetNum(costId, costNum);
        // Null or empty leaves the button with the wording it already has.
        if (!string.IsNullOrEmpty(okBtnText))
            dialog.okBtn.Text = okBtnText;
        if (!string.IsNullOrEmpty(cancelBtnText))
            dialog.cancelBtn.Text = cancelBtnText;
        GuidePause.SetReady(dialog.Object, true);
        dialog.EndWithTheDay();
        return dialog;
    }

    /// <summary>
    /// Checked at the press, since the stock may have changed since opening. With too little, null
    /// goes on in place of okFun.
    /// </summary>
    private void OnOk() => EndAfter(KnapsackManager.Instance.IsItemEnoughWithTip(costId, costNum) ? okFun : null);

    private void OnCancel() => EndAfter(cancelFun);
}
