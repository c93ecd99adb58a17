/*
 * Fills one row of the hall's member list and decides what its button opens. SetInfo keeps the
 * member for OnDetail and marks the player's own row, whose button reads as leaving the guild. The
 * duties are compared when the button is pressed, not when the row is drawn, so a change in the
 * player's own duty counts at once.
 */
namespace Sixways.Game.Guild;

/// <summary>A member in the hall's list.</summary>
public sealed class SocietyMemberInfoItem : Component
{
    private Card card = null!;
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, dutyLab = null!, powerLab = null!, contributionLab = null!, donationLab = null!, onlineLab = null!;
    private Button detailBtn = null!;
    private SocietyMemberInfo member = null!;

    public void SetInfo(SocietyMemberInfo info)
    {
        member = info;
        var isMe = info.GpId == PlayerInfo.Instance.GpId;
        card.Chosen = isMe;
        head.Init(info.Icon, info.Frame, info.Level);
        nameLab.Text = Label.Plain(info.Name);
        dutyLab.Text = LanguageTool.GetTextOf("society_duty_{0}", (int)info.Duty);
        dutyLab.Colour = info.Duty switch { SocietyDuty.Lord => Palette.Honey, SocietyDuty.ViceLord => Palette.Sky, _ => Palette.Mist };
        (powerLab.Text, contributionLab.Text) = ($"{info.BattleSword:N0}", $"{info.Contribution:N0}");
        donationLab.Text = LanguageTool.GetTextOf("donationstatus_{0}", (int)info.DonationStatus);
        donationLab.Colour = info.DonationStatus == SocietySignInStatus.none ? Palette.Mist : Palette.Good;
        // Somebody offline gets a text made from when they were last seen and the server's clock,
        // not the device's.
        onlineLab.Text = info.IsOnline
            ? LanguageTool.GetText("curr_online_on")
            : TimeUtility.GetTimeInfoTextOffLine(info.UpdateAt, ServerClock.Now);
        onlineLab.Colour = info.IsOnline ? Palette.Good : Palette.Mist;
        detailBtn.Text = LanguageTool.GetText(isMe ? LanguageConstant.WITHDRAW_FROM_SOCIETY : LanguageConstant.SOCIETY_MEMBER_INFO);
    }

    /// <summary>What the player may do about somebody: to be gone, if it is the player.</summary>
    private void OnDetail()
    {
        // The player's own row has to be tested first: nobody's duty is above their own, so it
        // would otherwise fall through to the info panel. For others, a lord who presses a vice
        // lord gets the dialog, while a vice lord who presses the lord gets only the info panel.
        if (member.GpId == PlayerInfo.Instance.GpId)
            SocietyManager.Instance.Leave();
        else if (SocietyManager.Instance.MyDuty > member.Duty)
            SocietyMemberDlg.Create(member);
        else
            PlayerInfoPanelController.CreateByGpId(member.GpId);
    }
}
