/*
 * Lets the player choose a number and passes it to a callback. CountDlg keeps the range and the
 * buttons; this class adds the texts, the callback and a timer that can ask for the total anew.
 * CreateNumPanel comes first, then RefreshUI and SetUpdateData on the dialog it returns.
 */
namespace Sixways.Game.Ui;

/// <summary>Asks for a number from 1 to a total, which may change while the dialog stands.</summary>
public sealed class ConfirmNumDlg : CountDlg
{
    private const string TEMPLATE_PATH = "ComNumPanel";
    private const float UpdateSeconds = 5;

    private DialogFrame frame = null!;
    private Label contentLab = null!, descLab = null!;
    private Button cancelBtn = null!, buyBtn = null!;
    private Func<int>? mGetTotalCall;
    private Action<int>? mCallback;

    protected override string NoneLeft => "pandora_dnot_speed_up";

    public static ConfirmNumDlg CreateNumPanel(int total, Func<int>? getTotalCall, Action<int>? callback)
    {
        var dialog = Create<ConfirmNumDlg>(TEMPLATE_PATH);
        (dialog.TotalNum, dialog.mGetTotalCall, dialog.mCallback) = (total, getTotalCall, callback);
        return dialog;
    }

    public void RefreshUI(string titleStr, string contentStr, string desc, string cancelStr, string sureStr) =>
        (frame.Text, contentLab.Text, descLab.Text, cancelBtn.Text, buyBtn.Text) = (titleStr, contentStr, desc, cancelStr, sureStr);

    /// <summary>Whether the total is asked for again every few seconds.</summary>
    public void SetUpdateData(bool isUpdate)
    {
        // Cancelled first, so that a second call with true does not leave two timers running.
        Cancel(UpdateTotal);
        if (isUpdate)
            Repeat(UpdateSeconds, UpdateSeconds, UpdateTotal);
    }

    protected override void OnSure() => EndThen(() => mCallback.Call(CurNum));

    /// <summary>
    /// Without a source the total is set to itself. A new total of 0 lowers the least to 0, and
    /// buying then shows the NoneLeft toast.
    /// </summary>
    private void UpdateTotal() => TotalNum = mGetTotalCall?.Invoke() ?? TotalNum;
}
