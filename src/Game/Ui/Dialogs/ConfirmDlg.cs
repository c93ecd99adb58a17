namespace Sixways.Game.Ui;

/// <summary>A message with one button, or a question with two. The dialog closes first, then the callback runs.</summary>
public sealed class ConfirmDlg : QuestionDlg
{
    private const string GUI_PATH = "ConfirmDlg", GUI_PATH_TWO = "ConfirmDlgTwo";

    private Action? confirmFun;
    private Action? closeFun;

    /// <summary>It still waits for its answer, but a screen that is no such dialog has opened over it.</summary>
    public bool IsBuried => this.Alive() && !IsClosed && UIManager.GetInstance().PeakUIComponent() is not ConfirmDlg;

    public static ConfirmDlg CreateTwo(
        Action? confirmFun, Action? closeFun, string title, string text, string? tip = null, string? confirm = null, string? cancel = null)
    {
        var dialog = Open(GUI_PATH_TWO, confirmFun, closeFun);
        dialog.Fill(title, text, tip, confirm, cancel);
        dialog.EndWithTheDay();
        return dialog;
    }

    /// <summary>Asks whoever is about to give something up. Golden is the way back, which nobody regrets.</summary>
    public static ConfirmDlg CreateWarning(
        Action goOn, string title, string text, string? tip = null, string? confirm = null, string? cancel = null)
    {
        var dialog = CreateTwo(goOn, null, title, text, tip, confirm, cancel);
        dialog.FavourCancel();
        return dialog;
    }

    public static ConfirmDlg CreateConfirm(Action? confirmFun, Action? closeFun, string text) =>
        CreateConfirm(confirmFun, closeFun, "", text);

    public static ConfirmDlg CreateConfirm(Action? confirmFun, Action? closeFun, string title, string content, string? confirm = null)
    {
        var dialog = Open(GUI_PATH, confirmFun, closeFun);
        dialog.Fill(title, content, confirm: confirm);
        return dialog;
    }

    public static ConfirmDlg CreateInfo(string text) => CreateInfo(null, text);

    /// <summary>Every way of closing runs the one callback.</summary>
    public static ConfirmDlg CreateInfo(Action? closeFun, string text) => CreateConfirm(closeFun, closeFun, text);

    /// <param name="confirm">The key of the button's text.</param>
    public static ConfirmDlg CreateInfo(Action? confirmFun, string text, string confirm)
    {
        var dialog = Open(GUI_PATH, confirmFun, null);
        dialog.Fill("", text, confirm: LanguageTool.GetText(confirm));
        return dialog;
    }

    protected override void OnConfirm() => EndThen(confirmFun ?? closeFun);

    protected override void OnCancel() => EndThen(closeFun);

    private static ConfirmDlg Open(string template, Action? confirmFun, Action? closeFun)
    {
        var dialog = Create<ConfirmDlg>(template);
        (dialog.confirmFun, dialog.closeFun) = (confirmFun, closeFun);
        return dialog;
    }
}
