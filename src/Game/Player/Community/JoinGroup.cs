namespace Sixways.Game.Player;

/// <summary>The server's invitation to its players' group. The main screen has an icon for it while there is one.</summary>
public sealed class JoinGroup : UIComponent
{
    private const string JG_PATH = "JoinGroupPanel";
    private const int InvitationType = 3;

    private Label description = null!;

    private static SessionManager.NoticeNode? Invitation => SessionManager.GetInstance().GetNotice().GetValueOrDefault(InvitationType);

    public static void Create() => Create<JoinGroup>(JG_PATH).description.Text = Invitation?.Content ?? "";

    [ShowsIcon(900)]
    private static EventIcon? Icon() => Invitation is null ? null : new("menu_item_32", LanguageTool.GetText("notice_type_3"), Create);
}
