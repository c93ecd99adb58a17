/*
 * Builds a confirmation in one of several layouts, each made by a Create overload. Each goes
 * through Open, which stores the callbacks, and then Fill, which sets the texts and hides both
 * price displays, so that the overload can show the one it needs. Agreeing leads to OnConfirm,
 * which checks costType and costNum before it passes confirmFun on; going back runs cancelFun
 * instead.
 */
namespace Sixways.Game.Ui;

/// <summary>
/// Shows what something costs and asks. Whoever agrees without having it is told so; else the callback runs, and then the dialog closes. At
/// midnight it closes by itself.
/// </summary>
public sealed class CostConfirmDlg : UIComponent
{
    private const string GUI_PATH = "CostConfirmDlg";
    private const int CheckBoxRoom = 44;

    private DialogFrame frame = null!;
    private Label content = null!, tipLab = null!;
    private SceneObject costTipObj = null!, body = null!, buttons = null!;
    private ResourceCtrl price = null!;
    private Trade buyItemCost = null!;
    private CheckBox selectBtn = null!;
    private Action? confirmFun, cancelFun;
    private int costType;
    private long costNum;

    public static CostConfirmDlg Create(
        int costType, long costNum, Action? confirmFun, Action? cancelFun = null, string? title = null, string context = "",
        string? tipString = null)
    {
        var dialog = Open(confirmFun, cancelFun);
        dialog.InitText(context, title, costType, costNum, tipString);
        return dialog;
    }

    /// <summary>A purchase of which only so many are left today.</summary>
    public static CostConfirmDlg Create(
        int costType, long costNum, int rewardType, string rewardNum, int restCount, Action? confirmFun, Action? cancelFun = null,
        string? title = null)
    {
        var dialog = Open(confirmFun, cancelFun);
        dialog.Fill(title, "");
        // Must follow Fill, which hides this part.
        dialog.buyItemCost.Object.Active = true;
        (dialog.costType, dialog.costNum) = (costType, costNum);
        dialog.buyItemCost.Show(costType, costNum, rewardType, rewardNum, restCount);
        return dialog;
    }

    /// <param name="confirmFun">Gets whether to ask again: false once the box is ticked.</param>
    public static CostConfirmDlg Create(
        int costType, long costNum, bool isShowStatus, Action<bool>? confirmFun, Action? cancelFun, string? title, string context,
        string? tipString, string selectShowtip)
    {
        // No callback is given here, because SetShowStatus puts its own in that place.
        var dialog = Create(costType, costNum, null, cancelFun, title, context, tipString);
        dialog.SetShowStatus(isShowStatus, selectShowtip, confirmFun);
        return dialog;
    }

    /// <param name="confirmFun">Gets whether to ask again: false once the box is ticked.</param>
    public static CostConfirmDlg Create(
        string content, bool isShowStatus, Action<bool>? confirmFun, Action? cancelFun, string selectShowtip, string? title = null)
    {
        // This layout has no price: costType and costNum stay 0, and OnConfirm checks with those.
        var dialog = Open(null, cancelFun);
        dialog.Fill(title, content);
        // The text takes the full height of the body, as no price stands below it.
        dialog.content.Height = dialog.body.Get<Widget>()!.Height;
        dialog.content.Transform.LocalPosition = Vector3.Zero;
        dialog.SetShowStatus(isShowStatus, selectShowtip, confirmFun);
        return dialog;
    }

    /// <summary>Without a message the tip is the question.</summary>
    public void InitText(string context, string? title, int costType, long costNum, string? tipString)
    {
        var tip = string.IsNullOrEmpty(tipString) ? LanguageTool.GetText("cost_tip") : tipString;
        Fill(title, context == "" ? tip : context);
        costTipObj.Active = true;
        // With an empty context the tip has already become the main text, so this label is emptied
        // lest it be read twice. With a context of "Buy?", that is the main text and the tip
        // stands here.
        tipLab.Text = context == "" ? "" : tip;
        (this.costType, this.costNum) = (costType, costNum);
        price.SetTargetNum(costType, costNum);
    }

    public override void BackEnd() => EndAfter(cancelFun);

    private static CostConfirmDlg Open(Action? confirmFun, Action? cancelFun)
    {
        var dialog = Create<CostConfirmDlg>(GUI_PATH);
        (dialog.confirmFun, dialog.cancelFun) = (confirmFun, cancelFun);
        dialog.EndWithTheDay();
        return dialog;
    }

    private void Fill(string? title, string text)
    {
        frame.Text = string.IsNullOrEmpty(title) ? LanguageTool.GetText("dialog_confirm_title") : title;
        content.Text = text;
        costTipObj.Active = buyItemCost.Object.Active = false;
    }

    private void SetShowStatus(bool isShow, string caption, Action<bool>? confirm)
    {
        // The box is read when the callback runs, not now, so the last tick counts. This is set
        // before the early return, so that the callback also works where no box is shown.
        confirmFun = () => confirm.Call(!selectBtn.On);
        if (!isShow)
            return;
        selectBtn.Object.Active = true;
        selectBtn.Text = caption;
        // The frame grows by 44, while the body moves up 22 and the buttons down 22, which opens a
        // gap of 44 for the box. The changes add to the present layout, so this may run only once
        // per dialog.
        frame.Height += CheckBoxRoom;
        body.Transform.LocalPosition += new Vector3(0, CheckBoxRoom / 2, 0);
        buttons.Transform.LocalPosition -= new Vector3(0, CheckBoxRoom / 2, 0);
    }

    /// <summary>
    /// When there is not enough, null goes on in place of the callback, so neither confirmFun nor
    /// cancelFun runs.
    /// </summary>
    private void OnConfirm() => EndAfter(KnapsackManager.Instance.IsItemEnoughWithTip(costType, costNum) ? confirmFun : null);
}
