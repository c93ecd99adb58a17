namespace Sixways.Game.Ui;

/// <summary>Short ways to the notice dialog and the toasts.</summary>
public sealed class BasicWidgetFactory : Singleton<BasicWidgetFactory>
{
    /// <param name="text">A text's key.</param>
    public ConfirmDlg CreateInfoDlg(string text) => CreateInfoDlg(null, text);

    /// <param name="text">A text's key.</param>
    public ConfirmDlg CreateInfoDlg(Action? closeFun, string text) => CreateConfirmDlg(closeFun, closeFun, LanguageTool.GetText(text));

    /// <param name="text">Shown as it is.</param>
    public ConfirmDlg CreateConfirmDlg(Action? confirmFun, Action? closeFun, string text) =>
        ConfirmDlg.CreateConfirm(confirmFun, closeFun, LanguageTool.GetText("notice"), text);

    public SceneObject CreateLightTip(string text) => LightTipCtrl.Create(text);

    public WeakTipCtrl? CreateWeakTip(string? text) => WeakTipCtrl.Create(text);
}
