using System.Text.RegularExpressions;

namespace Sixways.Game.Ui;

/// <summary>A question whose message links to the user agreement and the privacy policy.</summary>
public sealed partial class ConfirmUrlDlg : QuestionDlg
{
    private static readonly Dictionary<string, int> Documents = new()
    {
        ["privacy_policy_content5end"] = SdkType.UserAgreementState,
        ["privacy_policy_content6end"] = SdkType.PrivacyAgreementState,
    };

    private UIUrlClickLabel contnetLab = null!;
    private Action? confirmFun, cancleFun;

    /// <param name="content">A link reads "[url=KEYend]{0}[/url]", where the text of KEY takes the place of its number.</param>
    public static ConfirmUrlDlg CreateTwo(
        Action? confirmFun, Action? cancelFun, string title, string content, string? confirm = null, string? cancel = null)
    {
        var dialog = Create<ConfirmUrlDlg>("ConfirmUrlDlg");
        (dialog.confirmFun, dialog.cancleFun) = (confirmFun, cancelFun);
        foreach (var (number, link) in Links().Matches(content).Index())
            content = content.Replace($"{{{number}}}", LanguageTool.GetText(link.Groups[1].Value));
        dialog.Fill(title, content, null, confirm, cancel);
        LinkDocuments(dialog.contnetLab);
        return dialog;
    }

    /// <summary>Lets a label's links open the two documents.</summary>
    public static void LinkDocuments(UIUrlClickLabel label)
    {
        foreach (var key in Documents.Keys)
            label.AddDel(key, link => MobileSDK.InvokeSDKMethod(Documents[link], ""));
    }

    protected override void OnConfirm() => EndThen(confirmFun);

    protected override void OnCancel() => EndThen(cancleFun);

    [GeneratedRegex(@"\[url=(.*?)end\]")]
    private static partial Regex Links();
}
