namespace Sixways.Game.Ui;

/// <summary>A question with a box for "don't ask again". Both callbacks get the state of the box; the caller remembers it.</summary>
public sealed class ConfirmDlgSelectNoticeCtr : QuestionDlg
{
    private CheckBox gouBtn = null!;
    private Action<bool>? confirmFun;
    private Action<bool>? closeFun;

    public static ConfirmDlgSelectNoticeCtr Create(
        Action<bool>? confirmFun, Action<bool>? closeFun, bool isSelect, string title, string text, string? tip, string noShowTip,
        string? confirm = null, string? cancel = null)
    {
        var dialog = Create<ConfirmDlgSelectNoticeCtr>("ConfirmDlgSelectNotice");
        (dialog.confirmFun, dialog.closeFun) = (confirmFun, closeFun);
        (dialog.gouBtn.Text, dialog.gouBtn.On) = (noShowTip, isSelect);
        dialog.Fill(title, text, tip, confirm, cancel);
        return dialog;
    }

    /// <summary>Asks whoever may lose something. Golden is the way back.</summary>
    public static ConfirmDlgSelectNoticeCtr CreateWarning(Action<bool> goOn, string title, string text, string noShowTip, string confirm)
    {
        var dialog = Create(goOn, null, isSelect: false, title, text, "", noShowTip, confirm);
        dialog.FavourCancel();
        return dialog;
    }

    protected override void OnConfirm() => EndThen(() => confirmFun.Call(gouBtn.On));

    protected override void OnCancel() => EndThen(() => closeFun.Call(gouBtn.On));
}
