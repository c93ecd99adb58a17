namespace Sixways.Game.Teams;

/// <summary>The rooms that still have a seat, for each team play that is open now.</summary>
public sealed class TeamListController : UIComponent
{
    private const int FirstPage = 1;

    private UIEndlessList endLessTeams = null!;
    private SubTabs pageGrid = null!;
    private Button fastJoinBtn = null!;
    private List<PvpBattleFunctionEntity> plays = [];
    private List<TeamListItemInfo> teamInfoList = [];

    /// <summary>The play whose rooms stand there: those of a page that has just been opened come a moment later.</summary>
    private PvpBattleFunctionEntity? listed;

    private int currPage, totalNum;
    private bool isLoading;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    private PvpBattleFunctionEntity? CurrConfig => plays.ElementAtOrDefault(pageGrid.Index);

    public static TeamListController Create(int playId)
    {
        var screen = Create<TeamListController>("TeamListPanel");
        screen.plays = PvpBattleLogManager.Instance.GetTeamPageList()
            .FindAll(play => play.Id != PvpPlayId.SocietyWar || GuildWarManager.IsOpenForGuild);
        foreach (var play in screen.plays)
            screen.pageGrid.Add(LanguageTool.GetText($"pvp_{play.Id}"));
        // A play that is closed now has no page, and the rooms of another one are not what the player looks for.
        screen.pageGrid.Index = screen.plays.FindIndex(play => play.Id == playId);
        screen.ResetTeamInfo();
        return screen;
    }

    public void ResetTeamInfo() => Load(FirstPage);

    internal void Join(TeamListItemInfo room, Button button)
    {
        if (MayJoin(listed))
        {
            button.SendOnce(() => new SocketIOCommand(this, NetProtocol.TEAM_ROOM_JOIN, _ => End(), _ => ResetTeamInfo())
            {
                ["roomId"] = room.roomId,
            }.Send());
        }
    }

    protected override void DrawState()
    {
        endLessTeams.Show(teamInfoList, (TeamListItem row, TeamListItemInfo room) =>
        {
            row.Show(room, listed?.Id ?? 0);
            if (room == teamInfoList.LastOrDefault() && teamInfoList.Count < totalNum && !isLoading)
                Load(currPage + 1);
        });
    }

    private void OnPage(int page)
    {
        endLessTeams.ToStart();
        ResetTeamInfo();
    }

    private void OnFastJoin()
    {
        if (MayJoin(CurrConfig))
            fastJoinBtn.SendOnce(() => new SocketIOCommand(this, NetProtocol.TEAM_ROOM_FAST_JOIN, _ => End(), _ => ResetTeamInfo())
            {
                ["playId"] = CurrConfig!.Id,
            }.Send());
    }

    private static bool MayJoin(PvpBattleFunctionEntity? play) =>
        play != null && Teams.MayFight(play.Id) && (play.Id != PvpPlayId.SocietyWar || GuildWarManager.Instance.MayAttack());

    /// <summary>
    /// One page is asked for at a time. It takes the place of whatever stood there, and counts only for the play it was asked for.
    /// </summary>
    private void Load(int page)
    {
        if (CurrConfig is not { } play)
            return;
        isLoading = true;
        new SocketIOCommand(this, NetProtocol.TEAM_SEARCH, reply => Take(play, page, reply), _ => isLoading = false)
        {
            ["playId"] = play.Id,
            ["pageNo"] = page,
        }.Send();
    }

    private void Take(PvpBattleFunctionEntity play, int page, JsonValue reply)
    {
        isLoading = false;
        if (play != CurrConfig || GameUtil.GetServerJsonToData(reply, NetCall.ON_TEAM_SEARCH) is not { } data)
            return;
        var rooms = data["rooms"].Select(room => new TeamListItemInfo(room));
        teamInfoList = page == FirstPage ? [.. rooms] : [.. teamInfoList, .. rooms];
        (listed, currPage, totalNum) = (play, page, data.GetInt("totalNum"));
        Stale();
    }
}

/// <summary>An open room: what it fights, who leads it, how many there are.</summary>
public sealed class TeamListItem : Component
{
    private Label chapterName = null!, captainName = null!;
    private Fact recommendLevel = null!, teamMemberNum = null!;
    private Button joinBtn = null!;
    private TeamListItemInfo room = null!;

    public void Show(TeamListItemInfo info, int playId)
    {
        room = info;
        var chapter = TeamChapterManager.Instance.GetTeamChapterEntityByDifficulty(info.instanceId, info.level);
        var side = LanguageTool.GetText(info.IsAttack ? "war_attack" : "war_def");
        chapterName.Text = info.WarPointId > 0 ? $"{SocietyManager.Instance.GetWarPointName(info.WarPointId)} ({side})"
            : chapter == null ? LanguageTool.GetText($"pvp_{playId}")
            : $"{LanguageTool.GetText(chapter.Name)} {TeamChapterManager.DifficultyText(chapter.Difficulty)}";
        captainName.Text = Label.Plain(info.captainName);
        (recommendLevel.Object.Active, recommendLevel.Value) =
            (info.OpenLevel > 0, LanguageTool.GetText("society_level_text", info.OpenLevel));
        teamMemberNum.Value = $"{info.currentGameCount}/{info.gamerCountlimit}";
        joinBtn.Grey = !info.IsForPlayer;
    }

    private void OnJoin()
    {
        if (!room.IsForPlayer)
            WeakTipCtrl.CreateTip("main_function_level_full", room.OpenLevel);
        else
            Object.Above<TeamListController>()!.Join(room, joinBtn);
    }
}
