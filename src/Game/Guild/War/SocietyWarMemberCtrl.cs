/*
 * Loads guild members page by page, either to invite them into a room or only to look at them.
 * Create sets isInRoom before it asks for the first page, because the request's type depends on
 * it. Drawing the member that was loaded last asks for the next page; GetSuccess adds the answer
 * to datas and calls for a redraw, and so on until a page comes back short.
 */
namespace Sixways.Game.Guild;

/// <summary>What the members do in the war; or, for the captain of a room, those who could come along.</summary>
public sealed class SocietyWarMemberCtrl : UIComponent
{
    private const string GUI_PATH = "SocietyWarMemberPanel";
    private const int PAGE_NUM = 10, FirstPage = 1, ToInvite = 0, ToSee = 1;

    private UIEndlessList list = null!;
    private Label about = null!, statueText = null!;
    private Button refreshBtn = null!;
    private List<SocietyWarMemberInfo> datas = [];
    private bool isInRoom, isLoading, isAtEnd;
    private int page;
    /// <summary>
    /// Server time until which OnRefreshList does nothing; it starts at 0, so the first refresh
    /// goes through.
    /// </summary>
    private long refreshTime;

    public static SocietyWarMemberCtrl Create(bool isInRoom)
    {
        var screen = Create<SocietyWarMemberCtrl>(GUI_PATH);
        screen.isInRoom = isInRoom;
        screen.about.Text = LanguageTool.GetText(isInRoom ? "society_war_invite_hint" : "society_war_state_hint");
        (screen.refreshBtn.Object.Active, screen.statueText.Object.Active) = (isInRoom, !isInRoom);
        screen.GetPage(FirstPage);
        return screen;
    }

    internal void Invite(SocietyWarMemberInfo member, Button button) =>
        button.SendOnce(() =>
            TeamChapterManager.Instance.Invite(this, member.GpId, _ => WeakTipCtrl.CreateTip("team_invitation_sended")));

    protected override void OnCreated()
    {
        base.OnCreated();
        Repeat(1, 1, Stale);
        // A team change goes through CloseWithRoom, which either ends the screen or redraws it.
        RedrawOn(CloseWithRoom, SceneEvent.TEAM_INFO_UPDATE);
    }

    protected override void DrawState()
    {
        // Whoever has come meanwhile needs no invitation.
        if (isInRoom)
            datas.RemoveAll(member => TeamChapterManager.Instance.GetMyTeamInfo()?.GetMemberInfo(member.GpId) != null);
        list.Show([.. InOrder()], (SocietyWarMemberItemCtr row, SocietyWarMemberInfo member) =>
        {
            row.Init(member, isInRoom);
            // datas keeps the order of arrival while the list is sorted, so the row that asks for
            // more may stand anywhere in it. The two flags keep the redraw of each second from
            // asking for a page that is under way or past the end.
            if (member == datas.LastOrDefault() && !isAtEnd && !isLoading)
                GetPage(page + 1);
        });
        // What is left of the wait: 20 if refreshTime is 1030 and the clock 1010, and 0 or less
        // once it is over.
        refreshBtn.Pause("team_invitation_update_list", refreshTime - ServerClock.Now);
    }

    /// <summary>Company by what it is worth. Else those who are free first, and the guards by their points.</summary>
    private IEnumerable<SocietyWarMemberInfo> InOrder() => isInRoom
        ? datas.OrderByDescending(member => (member.AvailableCount, member.BattleSword))
        : datas.OrderBy(member => member.AvailableCount == 0).ThenBy(member => member.Status)
            .ThenByDescending(member => (member.AvailableCount, member.BattleSword));

    /// <summary>There is nobody to invite into a room that is full or gone.</summary>
    private void CloseWithRoom()
    {
        // The pattern fails for a missing team as well as for a full one, so both end the screen.
        // Without isInRoom the team does not matter.
        if (isInRoom && TeamChapterManager.Instance.GetMyTeamInfo() is not { isFull: false })
            End();
        else
            Stale();
    }

    private void OnRefreshList()
    {
        if (refreshTime > ServerClock.Now)
            return;
        // Set before the answer comes, so a failed request uses up the wait too.
        refreshTime = ServerClock.Now + GlobalConfig.Instance.societyInvateRefreshTime;
        GetPage(FirstPage);
    }

    private void GetPage(int number)
    {
        // Both callbacks lower this again; if it stayed up, drawing would ask for no further page.
        isLoading = true;
        new SocketIOCommand(this, NetProtocol.SOCIETY_WAR_ACT_STATE, reply => GetSuccess(number, reply), _ => isLoading = false)
        {
            ["pageNo"] = number,
            ["pageSize"] = PAGE_NUM,
            ["type"] = isInRoom ? ToInvite : ToSee,
        }.Send();
    }

    private void GetSuccess(int number, JsonValue reply)
    {
        // Lowered before the data is tested: an answer without data leaves page as it was, and a
        // later draw can ask for the same page again.
        isLoading = false;
        if (GameUtil.GetServerJsonToData(reply, NetCall.SOCIETY_WAR_ACT_STATE) is not { } data)
            return;
        // Fewer than 10 in the answer mark the end, counted before known members are dropped. With
        // exactly 20 members, page 2 is full, and only the empty page 3 ends the loading.
        List<SocietyWarMemberInfo> told = [.. data["membersInfo"].Select(SocietyWarMemberInfo.Of)];
        (page, isAtEnd) = (number, told.Count < PAGE_NUM);
        // The first page replaces the list, which is how a refresh starts over. Later pages add
        // only members with a new GpId, so one who is told of on two pages appears once.
        datas = number == FirstPage ? told : [.. datas, .. told.Where(member => !datas.Exists(known => known.GpId == member.GpId))];
        Stale();
    }
}
