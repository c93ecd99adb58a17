/*
 * Lists people whom the captain can invite and sends the invitations. Load asks the server for the
 * page that is open, and its answer replaces invitationList; DrawState shows whoever isn't in the
 * room yet. A row's click goes from TeamInvitationItem up to Invite, whose reply sets the player's
 * waiting time. A redraw each second keeps those waits and the refresh button's pause current, and
 * the screen ends once the room is full, gone or no longer gathering.
 */
namespace Sixways.Game.Teams;

/// <summary>Whom the captain can ask into the room: people who are online, friends, members of the guild.</summary>
public sealed class TeamInvitationController : UIComponent
{
    private UIEndlessList endLess = null!;
    private Button updateListBtn = null!;
    private SubTabs pages = null!;
    private List<InvitationMemberInfo> invitationList = [];
    /// <summary>
    /// Server second from which the list may be refreshed by hand again. Opening the screen or
    /// changing the page doesn't touch it.
    /// </summary>
    private long nextTime;

    /// <summary>As it stands now: it is read anew while this is open.</summary>
    private static MyTeamInfo? Room => TeamChapterManager.Instance.GetMyTeamInfo();

    public static TeamInvitationController Create()
    {
        var screen = Create<TeamInvitationController>("TeamInvitationPanel");
        screen.Load();
        return screen;
    }

    internal void Invite(InvitationMemberInfo player, Button button) =>
        button.SendOnce(() => TeamChapterManager.Instance.Invite(this, player.gpId, reply =>
        {
            // The player object is the one the row shows, so setting its time is enough for the
            // redraw. Without readable data the old time stays and the button remains.
            if (GameUtil.GetServerJsonToData(reply, NetCall.ON_TEAM_INVITATION_LIST_UPDATE) is { } data)
                player.SetInvitedTime(data["gamers"][0].GetLong("inviteTime"));
            Stale();
        }));

    protected override void OnCreated()
    {
        base.OnCreated();
        Repeat(1, 1, Stale);
        RedrawOn(CloseWithRoom, SceneEvent.TEAM_INFO_UPDATE);
    }

    protected override void DrawState()
    {
        // Filtered at each draw rather than on loading, so somebody who joins meanwhile drops out,
        // and comes back on leaving.
        endLess.Show(invitationList.FindAll(player => Room?.GetMemberInfo(player.gpId) == null),
            (TeamInvitationItem row, InvitationMemberInfo player) =>
                row.Show(player));
        updateListBtn.Pause("team_invitation_update_list", nextTime - ServerClock.Now);
    }

    private void CloseWithRoom()
    {
        if (Room is not { isFull: false, roolStatus: TeamRoomStatus.Gathering })
            End();
        else
            Stale();
    }

    private void OnPage(int page)
    {
        endLess.ToStart();
        Load();
    }

    private void OnUpdateList()
    {
        if (nextTime > ServerClock.Now)
            return;
        // Set on asking, not on the answer, so a failed request waits as well. Pressed at 100 with
        // a pause of 10, the button works again at 110.
        nextTime = ServerClock.Now + GlobalConfig.Instance.teamInvitationUpdateListCDTime;
        Load(() => WeakTipCtrl.CreateTip("team_invitation_update_list_success"));
    }

    /// <summary>An answer for a page that was left meanwhile is not shown.</summary>
    private void Load(Action? done = null)
    {
        // Remembered to compare with the open page when the answer comes. A late answer is dropped
        // whole, and done with its success tip isn't called either.
        var page = pages.Index;
        new SocketIOCommand(this, NetProtocol.TEAM_INVITATION_LIST, reply =>
        {
            if (page != pages.Index || GameUtil.GetServerJsonToData(reply, NetCall.ON_TEAM_INVITATION_LIST) is not { } data)
                return;
            invitationList = [.. data["gamers"].Select(player => new InvitationMemberInfo(player))];
            done.Call();
            Stale();
        })
        {
            ["type"] = page,
            ["level"] = Room?.GetTeamChapterConfig()?.OpenLevel ?? 1,
        }.Send();
    }
}

/// <summary>Somebody who can be invited.</summary>
public sealed class TeamInvitationItem : Component
{
    private PlayerHeadCtrl headParent = null!;
    private Label palyerName = null!, swordValue = null!, lineStatus = null!, asked = null!;
    private Button invitationBtn = null!;
    private InvitationMemberInfo player = null!;

    /// <summary>What the room plays is still closed to him.</summary>
    private bool IsTooLow => player.isOnline && player.level < TeamChapterManager.Instance.GetMyTeamInfo()?.OpenLevel;

    public void Show(InvitationMemberInfo info)
    {
        player = info;
        headParent.Init(info.icon, info.frame, level: 0);
        palyerName.Text = $"{Label.Plain(info.name)}  [{Palette.Mist.Hex}]{LanguageTool.GetText("society_level_text", info.level)}[-]";
        swordValue.Text = $"{info.battleSword:N0}";
        lineStatus.Text = LanguageTool.GetText(info.isOnline ? "team_invitation_on_line" : "team_invitation_off_line");
        // IsTooLow covers online players only, so an offline one gets a grey button with the usual
        // text. With an OpenLevel of 30, level 29 is too low and 30 is not.
        invitationBtn.Grey = !info.isOnline || IsTooLow;
        invitationBtn.Text = LanguageTool.GetText(IsTooLow ? "team_invitation_lab_gray" : "team_invitation_lab");
        // Asked at 1000 with a cool time of 60, the player shows as asked through 1059, and the
        // button returns at 1060.
        var isAsked = info.invieteTime > ServerClock.Now;
        (invitationBtn.Object.Active, asked.Object.Active) = (!isAsked, isAsked);
    }

    private void OnInvite()
    {
        if (IsTooLow)
            WeakTipCtrl.CreateTip("team_invitation_lab_gray");
        else
            Object.Above<TeamInvitationController>()!.Invite(player, invitationBtn);
    }
}
