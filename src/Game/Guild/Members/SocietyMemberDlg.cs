/*
 * Shows one member's figures and lets a player of higher duty promote, demote, expel or hand over
 * the lordship. Create stores the member, and DrawState looks the same GpId up in the guild again
 * before it sets the texts and decides by both duties which buttons appear. The button handlers go
 * to Send at once or through Ask, which puts a warning in between. Send passes the protocol code
 * and the member's GpId to SocietyManager.
 */
namespace Sixways.Game.Guild;

/// <summary>What the player may decide about another member.</summary>
public sealed class SocietyMemberDlg : UIComponent
{
    private const string PATH = "SocietyMemberDlg";

    private DialogFrame frame = null!;
    private PlayerHeadCtrl head = null!;
    private Widget decisions = null!;
    private Fact dutyLab = null!, powerLab = null!, contributionLab = null!, joinedLab = null!;
    private Button upBtn = null!, downBtn = null!, outBtn = null!;
    private SocietyMemberInfo member = null!;

    private static SocietyManager Guild => SocietyManager.Instance;

    public static SocietyMemberDlg Create(SocietyMemberInfo member)
    {
        var dialog = Create<SocietyMemberDlg>(PATH);
        dialog.member = member;
        return dialog;
    }

    /// <summary>As the guild knows the member now.</summary>
    protected override void DrawState()
    {
        // The stored record may be older than the guild's. If the guild is gone or the member is
        // no longer in it, the dialog ends before anything is drawn from the old record.
        if (Guild.Info?.Members.GetValueOrDefault(member.GpId) is not { } known)
        {
            End();
            return;
        }
        member = known;
        frame.Text = Label.Plain(member.Name);
        head.Init(member.Icon, member.Frame, member.Level, isClick: true);
        dutyLab.Value = LanguageTool.GetTextOf("society_duty_{0}", (int)member.Duty);
        (powerLab.Value, contributionLab.Value) = ($"{member.BattleSword:N0}", $"{member.Contribution:N0}");
        joinedLab.Value = TimeUtility.GetDateText(member.JoinTime);
        var isLord = Guild.MyDuty == SocietyDuty.Lord;
        (upBtn.Object.Active, downBtn.Object.Active) = (isLord, isLord && member.Duty == SocietyDuty.ViceLord);
        // The comparison is strict: a vice lord sees this button for a common member, but not for
        // another vice lord or the lord.
        outBtn.Object.Active = Guild.MyDuty > member.Duty;
        // Reads the Active that was set just above, so the order matters: without decisions their
        // block takes up no height.
        frame.EndAt(decisions, outBtn.Object.Active ? decisions.Height : 0);
        // One button has two meanings. For a vice lord it hands over the lordship, for others it
        // raises the duty; OnUp branches on the same duty and must stay in step with this text.
        upBtn.Text = LanguageTool.GetText(member.Duty == SocietyDuty.ViceLord
            ? LanguageConstant.SOCIETY_MEMBER_BTN_TRANSFER
            : LanguageConstant.SOCIETY_MEMBER_BTN_DUTY_UP);
        // Only a new vice lord needs a free place. A transfer stays possible when the places are
        // full.
        upBtn.Grey = member.Duty == SocietyDuty.Commom && !Guild.HasRoomForViceLord;
    }

    private void OnShowInfo() => PlayerInfoPanelController.CreateByGpId(member.GpId);

    private void OnUp()
    {
        // Grey is tested here too, so that a press is answered with the reason and nothing is
        // sent.
        if (upBtn.Grey)
            WeakTipCtrl.Refuse(Refused.NoRoomLeft);
        else if (member.Duty == SocietyDuty.ViceLord)
            Ask(NetProtocol.ON_SOCIETY_TRANSFER_LORD, LanguageConstant.SOCIETY_TRANSFER_LORD, LanguageConstant.SOCIETY_TRANSFER_LORD_DESC,
                LanguageTool.GetText(LanguageConstant.SOCIETY_TRANSFER_LORD_TIP));
        else
            Send(NetProtocol.ON_SOCIETY_DUTY_UP);
    }

    private void OnDown() => Send(NetProtocol.ON_SOCIETY_DUTY_DOWN);

    private void OnOut() =>
        Ask(NetProtocol.ON_SOCIETY_MEMBER_OUT, LanguageConstant.SOCIETY_OUT_MEMBER, LanguageConstant.SOCIETY_OUT_MEMBER_DESC);

    private void Ask(int code, string title, string question, string? tip = null) => ConfirmDlg.CreateWarning(
        () => Send(code), LanguageTool.GetText(title), LanguageTool.GetText(question, Label.Plain(member.Name)), tip,
        LanguageTool.GetText(LanguageConstant.SOCIETY_OUT_SURE), LanguageTool.GetText(LanguageConstant.SOCIETY_OUT_NOT));

    /// <summary>Opened again at once, the dialog waits for the answer.</summary>
    private void Send(int code) => EndAfter(() => this.SendOnce(() => Guild.SendAbout(code, member.GpId)));
}
