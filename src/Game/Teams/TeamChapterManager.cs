namespace Sixways.Game.Teams;

/// <summary>
/// The team room: the server owns it, this knows how it last stood, opens the screen that goes with its status, and sends the members'
/// commands. Every change is told by "team_info_update". It also keeps the line-ups of all plays, and the rules of the team plays.
/// </summary>
public sealed partial class TeamChapterManager : FeatureManager<TeamChapterManager>
{
    private const int Agrees = 1, Refuses = 0;

    private MyTeamInfo? myTeamInfo;
    private ConfirmDlg? teamChangeDialog;

    public override void Init()
    {
        ClearPlays();
        ReadPlays();
    }

    public override void Clear()
    {
        ClearPlays();
        ClearLineUps();
        (myTeamInfo, teamChangeDialog) = (null, null);
    }

    /// <summary>Null when the player is in no room.</summary>
    public MyTeamInfo? GetMyTeamInfo() => myTeamInfo;

    /// <summary>Without an id it asks for the player.</summary>
    public bool isTeamCaptain(string? gpId = null) =>
        myTeamInfo != null && myTeamInfo.captainId == (string.IsNullOrEmpty(gpId) ? PlayerInfo.Instance.GpId : gpId);

    /// <summary>Reads the room anew, or forgets it when the player has none.</summary>
    public void LoadTeamInfo()
    {
        if (PlayerInfo.Instance.currRoomId == "")
            Leave();
        else
            new SocketIOCommand(NetProtocol.TEAM_LOAD, null, _ => Leave()).Send();
    }

    /// <summary>Opens the screen that goes with what the room does. One that is open already stays.</summary>
    public void CheckTeamStatus()
    {
        if (myTeamInfo is not { } room || BattleManager.Instance.IsUnderWay)
            return;
        switch (room.roolStatus)
        {
            case TeamRoomStatus.Matching:
                TeamMatchCtrl.Create();
                break;
            case TeamRoomStatus.BanningHeroes or TeamRoomStatus.PlacingHeroes when room.PlayId == PvpPlayId.TeamStory:
                TeamArrayCopyCtrl.Create();
                break;
            case TeamRoomStatus.BanningHeroes or TeamRoomStatus.PlacingHeroes
                when room.PlayId is PvpPlayId.TeamArena5V5 or PvpPlayId.TeamArena3V3:
                TeamArrayAreanCtrl.Create();
                break;
        }
    }

    /// <summary>How much more the team earns together, in whole percent.</summary>
    public int GetTeamOutPut()
    {
        if (myTeamInfo is not { PlayId: not PvpPlayId.SocietyWar } room || room.GetMemberSortList().Count < 2)
            return 0;
        var captain = room.GetMemberInfo(room.captainId);
        var guild = SocietyManager.Instance.SocietyId;
        var people = room.GetMemberSortList().Select(room.GetMemberInfo)
            .Where(member => member is { IsRobot: false } && member != captain).ToList();
        var ownGuild = captain is { societyId: not "" } && captain.societyId == guild
            ? people.Count(member => member!.societyId == guild)
            : 0;
        var settings = GlobalConfig.Instance;
        return room.PlayId switch
        {
            PvpPlayId.TeamStory => Percent(settings.teamChapterGamerAddRatio, people.Count),
            PvpPlayId.TeamArena5V5 or PvpPlayId.TeamArena3V3 =>
                Percent(TeamArenaRules.Of(settings, room.PlayId).CompanyAdd, people.Count + ownGuild),
            _ => 0,
        };

        // In floats, five times 0.02 would be 9 percent.
        static int Percent(float each, int count) => (int)((decimal)each * count * 100);
    }

    /// <summary>What every way out of the room asks first.</summary>
    public void AskToLeave(Component asking)
    {
        var (title, question, room) =
            (LanguageTool.GetText("dialog_confirm_title"), LanguageTool.GetText("my_team_leave"), myTeamInfo?.roomId);
        ConfirmDlg.CreateWarning(() => asking.SendOnce(Send), title, question);

        // It may have ended, or another one have been joined, while the question stood open.
        void Send()
        {
            if (myTeamInfo != null && myTeamInfo.roomId == room)
                new SocketIOCommand(NetProtocol.TEAM_LEAVE, null, _ => LoadTeamInfo()) { ["roomId"] = room ?? "" }.Send();
        }
    }

    public void CreateTeam(int instanceId, int level) =>
        new SocketIOCommand(NetProtocol.TEAM_CTREATE) { ["instanceId"] = instanceId, ["level"] = level }.Send();

    /// <param name="type">1 for five against five, 0 for three against three.</param>
    public void CreatePVPTeam(int type) => new SocketIOCommand(NetProtocol.PVP_TEAM_CTREATE) { ["type"] = type }.Send();

    public void FastJoinRoom(int playId) => new SocketIOCommand(NetProtocol.TEAM_ROOM_FAST_JOIN) { ["playId"] = playId }.Send();

    /// <summary>Asks somebody into the player's room. The answer is heard as long as the asking screen is there.</summary>
    public void Invite(Component asking, string gpId, Action<JsonValue> done)
    {
        if (GetMyTeamInfo() is { } room && !MayFight(room))
            return;
        new SocketIOCommand(asking, NetProtocol.TEAM_INVITATION_SEND, reply =>
        {
            // In their place stands the next one.
            Pointer.EndClick();
            done(reply);
        })
        {
            ["targetId"] = gpId,
            ["roomId"] = PlayerInfo.Instance.currRoomId,
        }.Send();
    }

    public void InvitationAccept(string fromGpId) =>
        new SocketIOCommand(NetProtocol.TEAM_INVITATION_OPERATOR) { ["fromGpId"] = fromGpId }.Send();

    public void RemoveMember(string gpId, Action<JsonValue>? done) => SendAbout(NetProtocol.TEAM_REMOVE_MEMBER, gpId, done);

    public void MoveMemberPos(string gpId, Action<JsonValue>? done) => SendAbout(NetProtocol.TEAM_MOVE_MEMBER_POS, gpId, done);

    public void ChangeCaptain(string gpId, Action<JsonValue>? done) => SendAbout(NetProtocol.TEAM_CHANGE_LEADER, gpId, done);

    public void CancelMatch(Action<JsonValue>? done) => new SocketIOCommand(NetProtocol.TEAM_CANCEL_MATCH, done).Send();

    private static void TeamChangeIndexReqAnswer(int agree, string requestId) =>
        new SocketIOCommand(NetProtocol.TEAM_CHANGE_REQ_ANSWER) { ["requestId"] = requestId, ["agree"] = agree }.Send();

    private void SendAbout(int code, string gpId, Action<JsonValue>? done)
    {
        if (myTeamInfo == null)
            return;
        var command = new SocketIOCommand(code, done) { ["targetId"] = gpId };
        if (myTeamInfo.roomId is { } roomId)
            command["roomId"] = roomId;
        command.Send();
    }

    private void Leave()
    {
        PlayerInfo.Instance.currRoomId = "";
        myTeamInfo = null;
        ChatManager.Instance.ClearTeamChat();
        WQMsgDispatcher.FireMsg(SceneEvent.TEAM_INFO_UPDATE);
    }

    /// <summary>After the login, the town asks as it opens.</summary>
    [Reads("currentTeamRoomId")]
    private void OnRoomChanged()
    {
        if (!SVSceneManager.GetInstance().IsLoginScene())
            LoadTeamInfo();
    }

    [Push(NetCall.ON_TEAM_INFO, Member = NetStatus.DATA)]
    private void JoinTeam(JsonValue room)
    {
        var known = myTeamInfo?.roomId;
        myTeamInfo = new(room);
        var isNew = myTeamInfo.roomId != known;
        if (!myTeamInfo.IsGuard || isNew)
            SVSceneManager.WhenThere(() => ShowRoom(isNew));
        SVSceneManager.WhenThere(CheckTeamStatus);
    }

    /// <summary>
    /// Nobody is torn out of a battle for it: the town asks for the room anew. Nor does a room that is known already come up over a page
    /// that was opened from it.
    /// </summary>
    private void ShowRoom(bool isNew)
    {
        if (myTeamInfo != null && !BattleManager.Instance.IsOnBattle && (isNew || UIManager.Find<MyTeamController>() is null))
            MyTeamController.Create();
    }

    /// <summary>Without a room the player has none any more.</summary>
    [Push(NetCall.ON_TEAM_UPDATE)]
    private void UpdateTeamInfo(JsonValue item)
    {
        var room = item[NetStatus.DATA];
        if (room.IsNull())
            myTeamInfo = null;
        else if (myTeamInfo == null)
            myTeamInfo = new(room);
        else
            myTeamInfo.UpdateTeamMember(room);
        SVSceneManager.WhenThere(CheckTeamStatus);
        WQMsgDispatcher.FireMsg(SceneEvent.TEAM_INFO_UPDATE);
    }

    [Push(NetCall.ON_TEAM_HAS_MEMBER_LEAVE, Member = NetStatus.DATA)]
    private void HasMemeberChange(JsonValue changes) => WQMsgDispatcher.FireMsg(SceneEvent.TEAM_HAS_MEMBER_CHANGE, changes);

    [Push(NetCall.ON_TEAM_MEMBER_LEAVE_FOR_ME)]
    private static void LeavelTeamForMe(JsonValue _) =>
        SVSceneManager.WhenThere(() => ConfirmDlg.CreateInfo(LanguageTool.GetText(LanguageConstant.TEAM_MEMBER_LEAVE_FOR_ME)));

    [Push(NetCall.ON_TEAM_ARRAY_INFO, Member = NetStatus.DATA)]
    private void TeamBattleArray(JsonValue members) => WQMsgDispatcher.FireMsg(SceneEvent.TEAM_BATTLE_ARRAY_UPDATE, members, false);

    [Push(NetCall.ON_TEAM_ARRAY_UPDATE, Member = NetStatus.DATA)]
    private void TeamBattleArrayUpdate(JsonValue members) => WQMsgDispatcher.FireMsg(SceneEvent.TEAM_BATTLE_ARRAY_UPDATE, members, true);

    [Push(NetCall.ON_TEAM_INVITATION_TARGET, Member = NetStatus.DATA)]
    private void RecvBeInvitationInfo(JsonValue invitation) => SVSceneManager.WhenThere(() => AskToJoin(invitation));

    /// <summary>Nobody is torn out of a battle or a line-up by an invitation.</summary>
    private void AskToJoin(JsonValue invitation)
    {
        if (isEmBattle || BattleManager.Instance.IsOnBattle)
            return;
        var (sender, play) = (Label.Plain(invitation["fromGpName"].GetText()), invitation.GetInt("playId"));
        var text = play == PvpPlayId.TeamStory && GetTeamChapterEntityByDifficulty(invitation.GetInt("instanceId"),
            invitation.GetInt("level")) is { } row
            ? LanguageTool.GetText(LanguageConstant.TEAM_INVITATION_TIPS_MSG, sender, LanguageTool.GetText(row.Name),
                DifficultyText(row.Difficulty))
            : LanguageTool.GetText(LanguageConstant.TEAM_INVITATION_TIPS_MSG1, sender, LanguageTool.GetText($"pvp_{play}"));
        var title = LanguageTool.GetText(LanguageConstant.TEAM_INVITATION_TIPS_TITLE);
        var question = LanguageTool.GetText(LanguageConstant.TEAM_INVITATION_TIPS_TIP);
        ConfirmDlg.CreateTwo(() => InvitationAccept(invitation["fromGpId"].GetText()), null, title, text, question).CloseBgClick();
    }

    [Push(NetCall.ON_TEAM_CHANGE_INDEX_REQ, Member = NetStatus.DATA)]
    private void TeamChangeIndexReq(JsonValue request) => SVSceneManager.WhenThere(() => AskToChangeSeats(request));

    private void AskToChangeSeats(JsonValue request)
    {
        if (teamChangeDialog.Alive())
            return;
        var id = request["requestId"].GetText();
        teamChangeDialog = ConfirmDlg.CreateTwo(
            () => TeamChangeIndexReqAnswer(Agrees, id),
            () => TeamChangeIndexReqAnswer(Refuses, id),
            LanguageTool.GetText("team_change_index_req_title"),
            LanguageTool.GetText("team_change_index_req_content", Label.Plain(request["fromGp"].GetText())),
            confirm: LanguageTool.GetText("society_ok"), cancel: LanguageTool.GetText("society_no"));
    }
}
