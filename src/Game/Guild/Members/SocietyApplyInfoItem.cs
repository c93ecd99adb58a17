/*
 * Fills one row of the applicants' list and sends an officer's answer about that applicant. Init
 * keeps the applicant's GpId, and the button handlers read it only when pressed, so a row that is
 * filled again acts on whoever it shows now.
 */
namespace Sixways.Game.Guild;

/// <summary>Somebody who wants to join.</summary>
public sealed class SocietyApplyInfoItem : Component
{
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, powerLab = null!;
    private Button okBtn = null!, noBtn = null!;
    private string gpId = "";

    public void Init(SocietyMemberInfo info)
    {
        gpId = info.GpId;
        head.Init(info.Icon, info.Frame, info.Level);
        (nameLab.Text, powerLab.Text) = (Label.Plain(info.Name), $"{info.BattleSword:N0}");
    }

    private void OnShow() => PlayerInfoPanelController.CreateByGpId(gpId);

    private void OnOk() => okBtn.SendOnce(() => SocietyManager.Instance.SendAbout(NetProtocol.ON_SOCIETY_APPLY_OK, gpId));

    private void OnNo() => noBtn.SendOnce(() => SocietyManager.Instance.SendAbout(NetProtocol.ON_SOCIETY_APPLY_NO, gpId));
}
