namespace Sixways.Game.Guild;

/// <summary>The hall's last page, for its lord and vice lords: who may join, and who wants to.</summary>
public sealed class SocietyAdministration : Component
{
    private SocietyIconCtrl societyIcon = null!;
    private Label nameLab = null!;
    private JoinRules rules = null!;
    private UIEndlessList list = null!;
    private Fact countLab = null!;
    private Button saveBtn = null!, allOkBtn = null!, allNoBtn = null!;
    private (SocietyJoinStatus, int, long)? filledWith;

    private static SocietyManager Guild => SocietyManager.Instance;

    public void Draw(SocietyInfo info)
    {
        (societyIcon.Badge, societyIcon.CanClick, nameLab.Text) = (info.Badge, Guild.IsOfficer, Label.Plain(info.Name));
        // What is being chosen outlives a reload, though not what another officer has saved meanwhile.
        var saved = (info.JoinStatus, info.LevelLimit, info.SwordLimit);
        if (filledWith != saved)
            rules.Show(info.JoinStatus, info.LevelLimit, info.SwordLimit);
        filledWith = saved;
        var applicants = info.ApplyInfo.Values.ToList();
        countLab.Value = $"{applicants.Count}/{GlobalConfig.Instance.societyMaxApplyCount}";
        allOkBtn.Grey = allNoBtn.Grey = applicants.Count == 0;
        list.Show(applicants, (SocietyApplyInfoItem row, SocietyMemberInfo applicant) => row.Init(applicant));
    }

    /// <summary>What has been chosen and not saved is gone with the page.</summary>
    public void Forget() => filledWith = null;

    private void OnBadge() => SocietyCreateWnd.CreateBadge();

    private void OnSave() => saveBtn.SendOnce(() => new SocketIOCommand(this, NetProtocol.ON_SOCIETY_CHANGE, OnSaved)
    {
        ["joinStatus"] = (int)rules.Status,
        ["swordLimit"] = rules.Power,
        ["levelLimit"] = rules.Level,
    }.Send());

    private void OnSaved(JsonValue reply) => WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_CHANGE_INFO_OK);

    private void OnAllOk()
    {
        if (!allOkBtn.Grey)
            allOkBtn.SendOnce(() => new SocketIOCommand(NetProtocol.ON_SOCIETY_APPLY_ALL_OK).Send());
    }

    private void OnAllNo()
    {
        if (!allNoBtn.Grey)
            allNoBtn.SendOnce(() => new SocketIOCommand(NetProtocol.ON_SOCIETY_APPLY_ALL_NOT).Send());
    }
}
