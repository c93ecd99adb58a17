namespace Sixways.Game.Teams;

/// <summary>
/// What the captain can do with a member: pass the captaincy on, move them up a seat, send them away. With himself he can do the second.
/// </summary>
public sealed class TeamMemberCard : UIComponent
{
    private DialogFrame frame = null!;
    private PlayerHeadCtrl head = null!;
    private Fact level = null!, sword = null!;
    private Grid rows = null!, seatBtns = null!;
    private Button captainBtn = null!, moveBtn = null!, removeBtn = null!;
    private MyTeamMemberInfo member = null!;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    public static TeamMemberCard Create(MyTeamMemberInfo member)
    {
        var card = Create<TeamMemberCard>("TeamMemberCard");
        card.member = member;
        return card;
    }

    /// <summary>As the room knows the member now. Whoever has left it, and its end, close the card.</summary>
    protected override void DrawState()
    {
        if (Teams.GetMyTeamInfo() is not { } room || room.GetMemberInfo(member.gpId) is not { } known)
        {
            End();
            return;
        }
        member = known;
        frame.Text = Label.Plain(member.name);
        head.Init(member.icon, member.frame, level: 0, isClick: true);
        head.SetRobot(member.IsRobot);
        (level.Value, sword.Value) = ($"{member.level}", $"{member.battleSword:N0}");
        // Nobody is sent away from a war.
        (captainBtn.Object.Active, removeBtn.Object.Active) =
            (!member.isMe && !member.IsRobot, !member.isMe && room.PlayId != PvpPlayId.SocietyWar);
        moveBtn.Object.Active = room.GetMemberSort(member.gpId) > 0;
        seatBtns.Arrange();
        rows.Arrange();
    }

    private void OnShowInfo() => PlayerInfoPanelController.CreateByGpId(member.gpId, member.battleSword);

    private void OnCaptain() => Ask("my_team_change_captain", "my_team_change_captain_tip", captainBtn, Teams.ChangeCaptain);

    private void OnRemove() => Ask("my_team_remove", "my_team_remove_tip", removeBtn, Teams.RemoveMember);

    private void OnMove() => moveBtn.SendOnce(() => Teams.MoveMemberPos(member.gpId, _ => End()));

    private void Ask(string title, string question, Button button, Action<string, Action<JsonValue>?> send) => ConfirmDlg.CreateWarning(
        () => button.SendOnce(() => send(member.gpId, _ => End())),
        LanguageTool.GetText(title), LanguageTool.GetText(question, Label.Plain(member.name)), null,
        LanguageTool.GetText(LanguageConstant.SOCIETY_OUT_SURE), LanguageTool.GetText(LanguageConstant.SOCIETY_OUT_NOT));
}
