/*
 * Shows the mailbox as rows beside one open letter, drawn from a snapshot of what MailManager
 * holds. Init renews the snapshot and hands its first letter to OnClickMail, which the rows call
 * too; DrawState then paints from selectId. The buttons only send requests, and the list changes
 * once the box reports new data.
 */
namespace Sixways.Game.Social;

/// <summary>The open letter above the counter on which the others wait.</summary>
public sealed class MailController : UIComponent
{
    private const string WIND_PATH = "MailPanel";

    private Widget letter = null!;
    private Label titleLab = null!, timeLab = null!, descLab = null!, rewardText = null!;
    private UIEndlessList list = null!;
    private RewardRow rewards = null!;
    private Button getBtn = null!, delBtn = null!, allGetBtn = null!, allDelBtn = null!;
    private ScrollView textView = null!;

    // A letter keeps its place while it is read and emptied.
    private List<MailDataItem> letters = [];
    private string selectId = "";

    private static MailManager Box => MailManager.Instance;

    [Function(WndType.Mail)]
    public static MailController Create() => Create<MailController>(WIND_PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        letters = Box.GetMail();
        RedrawOn(Init, SceneEvent.ON_MAIL_DATA_UPDATE);
        // Only then is it known which letter is the first.
        Box.LoadMail(Init);
    }

    protected override void DrawState()
    {
        letter.Object.Active = selectId != "";
        list.Show(letters, (MailItem row, MailDataItem mail) => row.SetInfo(mail, mail.Id == selectId, OnClickMail));
        (allGetBtn.Grey, allDelBtn.Grey) = (!Box.HasGoods(), !Box.CanRemove());
        if (Box.GetMail(selectId) is { } shown)
            ShowMsg(shown);
    }

    /// <summary>Letters have come or gone: the first one opens.</summary>
    private void Init()
    {
        // The box sorts afresh, unread first: with A just read and B unread, B now leads, so it
        // opens and is read in turn.
        letters = Box.GetMail();
        OnClickMail(letters.At(0)?.Id ?? "");
    }

    private void OnClickMail(string id)
    {
        // The letter already open keeps its scroll position and isn't asked for again, but the
        // redraw below still has to show a renewed list.
        if (id != selectId)
            Select(id);
        Stale();
    }

    /// <summary>Opening a letter is what reads it.</summary>
    private void Select(string id)
    {
        selectId = id;
        textView.Reset();
        // A missing letter fails this test just as a read one does, so neither sends a request nor
        // plays the sound.
        if (Box.GetMail(id) is not { IsRead: false })
            return;
        Box.ReadMail(id);
        AudioManager.Instance.PlaySound("letter_open");
    }

    private void ShowMsg(MailDataItem mail)
    {
        (titleLab.Text, descLab.Text) = (mail.Title, WQUtility.CutString(mail.Desc));
        timeLab.Text = TimeUtility.GetDateText(mail.Created);
        rewards.Show(mail.RewardInfo);
        (rewards.Grey, rewardText.Object.Active) = (mail.IsRecv, mail.HasGoods);
        (getBtn.Object.Active, delBtn.Object.Active) = (mail.HasGoodsNoRecv, !mail.HasGoodsNoRecv);
    }

    private void OnGet() => getBtn.SendOnce(() => Box.GetMailGoods(selectId));

    /// <summary>
    /// The box sends this only if the letter is expired or done with; its removal then runs Init,
    /// which opens the first one left.
    /// </summary>
    private void OnDelete() => delBtn.SendOnce(() => Box.RemoveMail(selectId));

    private void OnGetAll() => allGetBtn.SendOnce(Box.GetMailGoodsAll);

    private void OnDeleteAll() => allDelBtn.SendOnce(Box.RemovMailAll);
}
