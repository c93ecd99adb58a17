namespace Sixways.Game.Ui;

/// <summary>
/// What the text dialogs share: a title, a message with its small print, and two answers of which the first pressed wins.
/// </summary>
public abstract class QuestionDlg : UIComponent
{
    private const int AboveTutorial = 220;
    private const float TipRoom = 44, FewLines = 1.9f, SpareRoom = 72;

    private DialogFrame frame = null!;
    private Label content = null!;
    private Label? tipLab;
    private Button confirmBtn = null!;
    private Button? closeBtn;

    public void SetActivity(bool shown)
    {
        Object.Active = shown;
        GetMaskPanel()?.Object.Active = shown;
    }

    /// <summary>A tap beside the dialog no longer closes it.</summary>
    public void CloseBgClick() => isCloseOnMask = false;

    public override void BackEnd() => OnCancel();

    protected abstract void OnConfirm();

    protected abstract void OnCancel();

    /// <summary>Buttons without a text say "OK" and "Cancel".</summary>
    protected void Fill(string title, string text, string? tip = null, string? confirm = null, string? cancel = null)
    {
        frame.Text = title;
        content.Text = text;
        tipLab?.Text = tip ?? "";
        if (!string.IsNullOrEmpty(tip))
            MakeRoomForTip();
        else if (content.Measure(text).X < FewLines * content.Width && !text.Contains('\n'))
            Tighten();
        confirmBtn.Text = string.IsNullOrEmpty(confirm) ? LanguageTool.GetText("dialog_button_enter") : confirm;
        closeBtn?.Text = string.IsNullOrEmpty(cancel) ? LanguageTool.GetText("cancel") : cancel;
    }

    protected void FavourCancel()
    {
        confirmBtn.Kind = ButtonKind.Plain;
        closeBtn?.Kind = ButtonKind.Main;
    }

    /// <summary>A guide may also begin to speak while the question waits.</summary>
    protected override void OnFrame()
    {
        if (!GuideManager.Instance.IsGuiding())
            return;
        GetPanel().Depth = AboveTutorial;
        GetMaskPanel()?.Depth = AboveTutorial - 1;
    }

    /// <summary>A short question needs no large window.</summary>
    private void Tighten()
    {
        frame.Height -= (int)SpareRoom;
        content.Height -= (int)SpareRoom;
        foreach (var answer in frame.Object.Children.Where(child => child.Get<Pressable>() is not null and not CloseMark))
            answer.Transform.LocalPosition += new Vector3(0, SpareRoom / 2, 0);
    }

    private void MakeRoomForTip()
    {
        content.Height -= (int)TipRoom;
        content.Transform.LocalPosition += new Vector3(0, TipRoom / 2, 0);
    }
}
