/*
 * Draws the player's team room and turns clicks on it into requests to the server. DrawState reads
 * the room from TeamChapterManager at each redraw, hands every seat controller its member and
 * lastly lets SetAutoBattle start or stop the countdown. That countdown lives in battleTime, which
 * BattleDownTime reads on a timer to post reminders; neither of them begins a battle. Handlers
 * look at the room again before they send, and TEAM_INFO_UPDATE brings the next redraw. Clicks on
 * a seat arrive from MyTeamMemberController through OnSeat.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Teams;

/// <summary>The room that the player's team gathers in. It shows the manager's room, and goes when that is gone.</summary>
public sealed class MyTeamController : UIComponent
{
    /// <summary>
    /// FewestForCountdown is held against two different counts: people without helpers in
    /// SetAutoBattle, and all taken seats in OnBattle.
    /// </summary>
    private const int LastSeconds = 5, FewestForCountdown = 2, SecondsToAskAgain = 20;

    private MyTeamMemberController[] teamMemberList = [];
    private TeamChatController chatController = null!;
    private Label chapterName = null!, chapterDifficulty = null!;
    private Fact currChapterAdd = null!;
    private SceneObject captainBtns = null!, memberBtns = null!, guardBtns = null!, bonus = null!;
    private Button oneInvitationBtn = null!, battleBtn = null!, readyBtn = null!;
    /// <summary>
    /// Server second at which the countdown ends; 0 when none runs. Once passed it keeps its value,
    /// so the countdown doesn't start over while its conditions still hold.
    /// </summary>
    private long battleTime;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    /// <summary>
    /// Asked of the manager at each use: take it into a local when several steps must see the same
    /// room, and ask again after a dialog.
    /// </summary>
    private static MyTeamInfo? Room => Teams.GetMyTeamInfo();

    /// <summary>Nobody waits for a captain who has begun. The room gathers again while its battle is still being watched.</summary>
    private bool IsAtTheFire => Room is { roolStatus: TeamRoomStatus.Gathering } && !IsMoveOut();

    /// <summary>One at most: one that lies under another page comes up anew.</summary>
    public static MyTeamController Create()
    {
        if (UIManager.FindSeen<MyTeamController>() is { } open)
            return open;
        UIManager.Find<MyTeamController>()?.End();
        return Create<MyTeamController>("MyTeamPanel");
    }

    /// <summary>A seat was clicked, counted from 1.</summary>
    public void OnSeat(int seat)
    {
        if (Room is not { } room)
            return;
        // Seats count from 1 on the screen and from 0 in the room, so seat 1 is index 0. A free
        // seat yields null.
        if (room.GetMemberInfo(seat - 1) is { } member)
            Show(room, member);
        else if (room.IsGuard || !Teams.isTeamCaptain())
            return;
        else if (room.PlayId == PvpPlayId.SocietyWar)
            SocietyWarMemberCtrl.Create(isInRoom: true);
        else
            TeamInvitationController.Create();
    }

    /// <summary>Back from a fight: the captain may have begun the next one.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        Teams.LoadTeamInfo();
    }

    public override bool GoBack()
    {
        OnQuit();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Closing the window runs OnQuit, as GoBack does, because only guards may close the page
        // and still keep their place.
        SetWndPanelCloseEvent(OnQuit);
        Listen(SceneEvent.TEAM_HAS_MEMBER_CHANGE, changes => HasMemberChange((JsonValue)changes[0]));
        RedrawOn(Stale, SceneEvent.TEAM_INFO_UPDATE, SceneEvent.ON_CHAT_INFO_ADD);
        Repeat(1, 1, BattleDownTime);
        // A push may have been lost with a connection.
        Repeat(SecondsToAskAgain, SecondsToAskAgain, Teams.LoadTeamInfo);
    }

    protected override void DrawState()
    {
        if (Room is not { } room)
        {
            base.End();
            return;
        }
        SetTitle(LanguageTool.GetText($"pvp_{room.PlayId}"));
        foreach (var seat in teamMemberList)
        {
            var member = room.GetMemberInfo(seat.pSort - 1);
            // With a MaxPlayer of 3, seats 1 to 3 show and a fourth is hidden; without a config
            // the limit is 0 and hides them all. A guard's room shows taken seats only, since
            // OnSeat lets nobody be asked there.
            seat.Object.Active = seat.pSort <= (room.battleTotalConfig?.MaxPlayer ?? 0) && (member != null || !room.IsGuard);
            seat.SetInfo(member, member != null && Teams.isTeamCaptain(member.gpId), mayInvite: Teams.isTeamCaptain());
        }
        DrawPlay(room);
        DrawButtons(room);
        chatController.Show();
        SetAutoBattle(room);
    }

    /// <summary>The captain can do something with the others, and move up; all else is to be known of them.</summary>
    private static void Show(MyTeamInfo room, MyTeamMemberInfo member)
    {
        // Captains who click themselves get the card only behind the first seat: index 0 opens the
        // plain information, index 2 the card.
        if (Teams.isTeamCaptain() && (!member.isMe || room.GetMemberSort(member.gpId) > 0))
            TeamMemberCard.Create(member);
        else
            PlayerInfoPanelController.CreateByGpId(member.gpId, member.battleSword);
    }

    private void DrawPlay(MyTeamInfo room)
    {
        bonus.Active = room.PlayId != PvpPlayId.SocietyWar;
        if (room.PlayId == PvpPlayId.SocietyWar)
        {
            DrawWar(room);
            return;
        }
        var chapter = room.GetTeamChapterConfig();
        // The arena's play is named in the title.
        chapterName.Text = chapter == null ? "" : LanguageTool.GetText(chapter.Name);
        chapterDifficulty.Text = chapter == null ? "" : LanguageTool.GetText(
            "team_copy_open_level", LanguageTool.GetText($"team_copy_difficulty_{chapter.Difficulty}"), chapter.OpenLevel);
        currChapterAdd.Value = $"+{Teams.GetTeamOutPut()}%";
    }

    private void DrawWar(MyTeamInfo room)
    {
        chapterName.Text = SocietyManager.Instance.GetWarPointName(room.WarPointId);
        chapterDifficulty.Text = room.IsGuard ? LanguageTool.GetText("war_def") : string.Concat(
            LanguageTool.GetText("my_team_battle_sword"), $"{room.attackBattleSword:N0}    ",
            LanguageTool.GetText("enemy_team_battle_sword"),
            $"{room.defendBattleSword:N0}");
    }

    private void DrawButtons(MyTeamInfo room)
    {
        var leads = Teams.isTeamCaptain();
        (captainBtns.Active, memberBtns.Active, guardBtns.Active) = (leads && !room.IsGuard, !leads && !room.IsGuard, room.IsGuard);
        (oneInvitationBtn.Object.Active, oneInvitationBtn.Grey) = (!IsTooEarly(room), room.isFull);
        // The same test as in OnInviteAll, so the text names what a click leads to: inviting
        // everybody, or paying for helpers first.
        oneInvitationBtn.Text = LanguageTool.GetText(MayInviteAll(room) ? "my_team_member_one_invitation" : "team_unlock_robot_title");
        battleBtn.Grey = !room.canBattle;
        readyBtn.Text = LanguageTool.GetText(
            room.GetMyInfo() is { IsReady: true } ? "my_team_member_cancel_ready" : "my_team_member_ready");
    }

    /// <summary>Once people are ready, the captain is reminded not to let them wait.</summary>
    private void SetAutoBattle(MyTeamInfo room)
    {
        // Helpers are left out, and so is an id without member data, because null doesn't match
        // the pattern. A captain with two helpers counts as 1, and no countdown starts.
        var people = room.GetMemberSortList().Count(id => room.GetMemberInfo(id) is { IsRobot: false });
        var runs = IsAtTheFire && room is { canBattle: true, PlayId: PvpPlayId.TeamStory } && people >= FewestForCountdown;
        // Reads as runs == (battleTime > 0). Each redraw comes through here, and without this
        // return every one would move the end further away and repeat the reminder.
        if (runs == battleTime > 0)
            return;
        // Past the return above, a battleTime over 0 means that the countdown has just lost its
        // conditions. Only a lost canBattle is announced; other causes end it silently.
        if (!room.canBattle && battleTime > ServerClock.Now)
            Say(LanguageTool.GetText("my_team_battle_down_time_stop"));
        battleTime = runs ? ServerClock.Now + GlobalConfig.Instance.autoBeginCountDown : 0;
        if (runs)
            Remind(GlobalConfig.Instance.autoBeginCountDown);
    }

    private void BattleDownTime()
    {
        // With 0, left is negative and the check below stays silent. SetAutoBattle can then start
        // a new countdown once the room gathers again.
        if (!IsAtTheFire)
            battleTime = 0;
        var (left, whole) = (battleTime - ServerClock.Now, GlobalConfig.Instance.autoBeginCountDown);
        // A countdown of 30 brings reminders at 15 and from 5 down to 1; one of 15 has its middle
        // at 7, by whole division. The full time is left out because SetAutoBattle has already
        // said it.
        if (left > 0 && left < whole && (left <= LastSeconds || left == whole / 2))
            Remind(left);
    }

    private void Remind(long seconds) => Say(LanguageTool.GetText("my_team_battle_down_time", seconds));

    private void HasMemberChange(JsonValue changes)
    {
        foreach (var change in changes)
        {
            var key = change.GetInt("operator") switch
            {
                0 => "team_member_join_team",
                1 => "team_has_member_leave",
                2 => "team_member_leave_passive",
                _ => "",
            };
            if (key != "")
                Say(LanguageTool.GetText(key, change["quitGpName"].GetText()));
        }
    }

    private void Say(string text)
    {
        ChatManager.Instance.AddChatInfo(new ChatInfo(ChatType.System, text));
        chatController.Show();
    }

    private void OnInviteAll()
    {
        // IsTooEarly is true only with a chapter, which is why the tip below can read OpenLevel
        // without a null check. An OpenLevel of 20 and a level limit of 5 make it name 25.
        if (Room is not { isFull: false } room || !Teams.isTeamCaptain())
            return;
        // Asked first: helpers who are paid for shall also come.
        if (IsTooEarly(room))
            WeakTipCtrl.CreateTip(
                "team_battle_one_key_invite_limit",
                room.GetTeamChapterConfig()!.OpenLevel + GlobalConfig.Instance.teamBattleAutoInviteLevelLimit,
                GlobalConfig.Instance.teamBattleAutoInviteVipLimit);
        else if (!MayInviteAll(room))
            UnlockHelpers(room);
        else if (Teams.MayFight(room))
            oneInvitationBtn.SendOnce(() => Send(NetProtocol.TEAM_INVITATION_ONE, ("roomId", room.roomId)));
    }

    /// <summary>Whoever has just reached a chapter invites one by one.</summary>
    private static bool IsTooEarly(MyTeamInfo room) => room.GetTeamChapterConfig() is not null && !room.CanShowOneInvitation();

    /// <summary>A guild needs no helpers: its own members come.</summary>
    private static bool MayInviteAll(MyTeamInfo room) => room.unlockRobot || room.PlayId == PvpPlayId.SocietyWar;

    private void UnlockHelpers(MyTeamInfo room)
    {
        // The pattern takes the first cost and fails on null or an empty list; then no dialog
        // opens.
        if (GlobalConfig.Instance.teamUnlockRobotCost is not [CostInfo cost, ..] || !Teams.MayFight(room))
            return;
        CostConfirmDlg_1.Create(
            LanguageTool.GetText("team_unlock_robot_title"), cost.Type, cost.Num, LanguageTool.GetText("team_unlock_robot_desc_1"),
            LanguageTool.GetText("team_unlock_robot_desc_2"), "", Unlock);

        // Somebody may have taken the last seat while the player was asked.
        void Unlock()
        {
            if (Room is { isFull: false })
                oneInvitationBtn.SendOnce(new SocketIOCommand(
                    this, NetProtocol.TEAM_UNLOCK_ROBOT, _ => WeakTipCtrl.CreateTip("team_unlock_robot_ok")).Send);
        }
    }

    private void OnBattle()
    {
        if (Room is not { } room || !Teams.isTeamCaptain())
            return;
        var seats = room.GetMemberSortList().Count;
        // The order decides which single answer the captain gets: missing people are named before
        // the general refusal, and the power warning comes before the question to a lone captain.
        // Without a config the comparison with null is false, so that check is passed over.
        if (seats < room.battleTotalConfig?.MinPlayer)
            WeakTipCtrl.CreateTip("team_member_not_enought", room.battleTotalConfig.MinPlayer);
        else if (!room.canBattle)
            WeakTipCtrl.Refuse(Refused.TeamNotReady);
        else if (room.attackBattleSword < room.defendBattleSword
            && SessionManager.GetInstance().SocietyBattleTipTime != ServerClock.Calendar.Today)
            WarnOfTheirPower();
        else if (seats < FewestForCountdown)
            ConfirmDlg.CreateTwo(Begin, null, "", LanguageTool.GetText("team_battle_one_player_dialog"));
        else
            Begin();
    }

    /// <summary>Once a day. Whoever has read it presses the button again.</summary>
    private static void WarnOfTheirPower() => CostConfirmDlg.Create(
        LanguageTool.GetText("team_battle_sword_lower_than_enemy_content"), isShowStatus: true, _ =>
        {
            // Storing the day is what lets the next press get past the check in OnBattle; the
            // warning itself begins nothing.
            SessionManager.GetInstance().SocietyBattleTipTime = ServerClock.Calendar.Today;
            SessionManager.GetInstance().Save();
        }, null, LanguageTool.GetText("today_not_tip"));

    /// <summary>Guards stay where they are when their player only wants to see something else.</summary>
    private void OnQuit()
    {
        if (Room is { IsGuard: true })
            End();
        else
            Teams.AskToLeave(this);
    }

    /// <summary>
    /// Unlike OnQuit, this asks to leave in a guard's room as well.
    /// </summary>
    private void OnLeavePost() => Teams.AskToLeave(this);

    /// <summary>Somebody may have come while the player was asked.</summary>
    private void Begin()
    {
        if (Room is { canBattle: true } room && Teams.MayFight(room))
            battleBtn.SendOnce(() => Send(NetProtocol.TEAM_BATTLE_BEGIN));
    }

    private void OnReady()
    {
        // Taking readiness back needs no MayFight, while becoming ready does. Without a room both
        // halves of the check are false and nothing is sent.
        var isReady = Room?.GetMyInfo() is { IsReady: true };
        if (isReady || (Room is { } room && Teams.MayFight(room)))
            readyBtn.SendOnce(() => Send(NetProtocol.TEAM_MEMBER_READY, ("operator", isReady ? 0 : 1)));
    }

    private void OnBonus() => HelpController.Create(Room?.PlayId == PvpPlayId.TeamStory
        ? "help_desc_team_out_put_by_team_story"
        : "help_desc_team_out_put_by_team_arena", isSmall: false);

    private static void Send(int code, params ReadOnlySpan<(string Key, JsonValue? Value)> fields)
    {
        var command = new SocketIOCommand(code);
        foreach (var (key, value) in fields)
            command[key] = value ?? "";
        command.Send();
    }
}
