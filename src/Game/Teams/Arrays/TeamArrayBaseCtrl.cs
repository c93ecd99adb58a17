/*
 * Runs the screen on which a team places its heroes before a fight. Server updates reach Take,
 * which stores them in teamArrayInfo; DrawState draws members, plan and free heroes from that
 * dictionary and from Room. DropOn and TakeOff do not touch the dictionary, they only send.
 * Subclasses say whose heroes stand on the plan, how many are allowed and whether order counts. A
 * tick each second keeps the clock and asks the server again when a phase has overrun.
 */
namespace Sixways.Game.Teams;

/// <summary>
/// The team stands over the plan and places its heroes, everybody their own. The server keeps the plan: each drop is a command, and all see
/// what has come of it. The screen goes when the battle has loaded, or when the room gathers again.
/// </summary>
public abstract class TeamArrayBaseCtrl : HeroBoard
{
    private const int SecondsToAskAgain = 4;

    /// <summary>
    /// One entry per member, by gpId. The player's own is missing until the first update, so Mine
    /// can be null.
    /// </summary>
    private readonly Dictionary<string, TeamArrayInfo> teamArrayInfo = [];
    private TeamArrayTable table = null!;
    private double pausedAt;

    /// <summary>Whoever is ready has chosen.</summary>
    internal sealed override bool MayDrag => Mine?.IsReady != true;

    protected sealed override IReadOnlyList<TeamEmbattlePitCtrl> Pits => table.plan.pits;

    protected sealed override SceneObject ListArea => table.listArea;

    protected static MyTeamInfo? Room => TeamChapterManager.Instance.GetMyTeamInfo();

    protected IEnumerable<TeamArrayInfo> Arrays => teamArrayInfo.Values;

    protected TeamArrayInfo? Mine => teamArrayInfo.GetValueOrDefault(PlayerInfo.Instance.GpId);

    /// <summary>The heroes that stand on the plan: everybody's, or only the player's.</summary>
    protected abstract IEnumerable<TeamArrayHeroInfo> OnPlan { get; }

    protected abstract int MostHeroes { get; }

    /// <summary>Whether the order of the members is the order in which they fight.</summary>
    protected abstract bool OrderCounts { get; }

    protected static bool IsPlacing => Room?.roolStatus == TeamRoomStatus.PlacingHeroes;

    /// <summary>What happens now, and until which server second.</summary>
    protected virtual (string Title, long End) Phase =>
        ("select_hero", Room!.beginEmbattleTime + GlobalConfig.Instance.teamEmbattleTimeLimit);

    protected override void OnCreated()
    {
        base.OnCreated();
        table.plan.Open(Room?.pvpBattleConfig?.BattleLineupArray ?? []);
        table.chatInput.MostWidth = GlobalConfig.Instance.chatContentMaxCount;
        table.onSureBtn.SetClick(OnBattleReady);
        table.sendMsgBtn.SetClick(OnSendMsg);
        // Hidden by hand at first, because Changed only speaks up once the text changes.
        table.sendMsgBtn.Object.Active = false;
        table.chatInput.Changed += () => table.sendMsgBtn.Object.Active = table.chatInput.Value != "";
        Listen(SceneEvent.TEAM_BATTLE_ARRAY_UPDATE, arguments => Take((JsonValue)arguments[0], isChange: (bool)arguments[1]));
        Listen(SceneEvent.ON_CHAT_INFO_ADD, arguments => Hear((BaseChatInfo)arguments[0]));
        Listen(SceneEvent.SCENE_LOAD_OVER, _ => End());
        RedrawOn(Stale, SceneEvent.TEAM_INFO_UPDATE);
        Repeat(0, 1, TimeTic);
        // Stands last, so that the listeners above are in place before the answer comes.
        ReqUpdateTeamInfo();
    }

    protected override void OnAppPause(bool paused)
    {
        // Asks anew only after an absence of more than a second: paused at 100 and back at 130
        // does, back at 100.5 does not.
        if (!paused && Clock.SinceStart - pausedAt > 1)
            ReqUpdateTeamInfo();
        pausedAt = Clock.SinceStart;
    }

    protected override void DrawState()
    {
        // Only banning and placing keep the screen open. Any other status closes it silently, a
        // vanished room with a tip.
        if (Room is not { roolStatus: TeamRoomStatus.BanningHeroes or TeamRoomStatus.PlacingHeroes } room)
        {
            if (Room == null)
                WeakTipCtrl.CreateTip("team_abnormal_disbandment");
            End();
            return;
        }
        table.placing.Active = IsPlacing;
        DrawMembers(room);
        DrawPlan(room);
        var mine = Mine?.heroInfos ?? [];
        // The list offers what can still be placed: neither the banned hero nor those the player
        // already has on the plan.
        var free = HeroManager.Instance.GetHeroInfoList()
            .FindAll(hero => hero.heroId != room.BannedHero && !mine.Any(placed => placed.heroId == hero.heroId));
        table.myHeroPanel.Show(free, (DragTeamController row, HeroInfo hero) => row.Show(hero.heroId, 0));
        table.allowBattleNum.Value = $"{mine.Count}/{MostHeroes}";
        table.sword.Value = $"{OnPlan.Sum(hero => hero.battleSword):N0}";
        table.onSureBtn.Text = LanguageTool.GetText(Mine?.IsReady == true ? "cancel" : "my_team_member_ready");
        // Sets title and time at once, or a new phase would wear the old title until the next
        // tick.
        TimeTic();
    }

    protected sealed override void DropOn(TeamEmbattlePitCtrl pit, int hero, int from)
    {
        // A pit held by a teammate's hero takes no drop; an empty one or the player's own does.
        if (pit.heroId != 0 && !pit.IsMine)
            return;
        // Counts the heroes that would remain beside the dropped one, leaving out the hero itself
        // and whoever stands in the pit. With a limit of 3 and three placed, moving one or
        // replacing one counts 2 and passes, while a fourth on an empty pit counts 3 and is
        // refused. Without an entry of one's own the comparison is false, and the drop is sent.
        if (Mine?.heroInfos.Count(placed => placed.heroId != hero && placed.index != pit.sort) >= MostHeroes)
            WeakTipCtrl.Refuse(Refused.NoMoreHeroes);
        else
            SetBattleArray(hero, pit.sort);
    }

    /// <summary>
    /// Hero 0 empties the pit.
    /// </summary>
    protected sealed override void TakeOff(int from) => SetBattleArray(0, from);

    private static void ReqUpdateTeamInfo() =>
        new SocketIOCommand(NetProtocol.TEAM_ARRAY_LOAD_BATTLE_HERO, null, _ => TeamChapterManager.Instance.LoadTeamInfo()).Send();

    private void DrawMembers(MyTeamInfo room)
    {
        foreach (var (seat, player) in table.playerListInfos.Index())
        {
            var member = room.GetMemberInfo(seat);
            // An empty seat looks up the key "" and gets no line-up. Turns count from 1; 0 stands
            // for no order.
            player.Init(member, teamArrayInfo.GetValueOrDefault(member?.gpId ?? ""), turn: OrderCounts ? seat + 1 : 0, IsPlacing);
        }
    }

    private void DrawPlan(MyTeamInfo room)
    {
        var standing = OnPlan.LastWins(hero => hero.index);
        foreach (var pit in Pits)
        {
            // Pits without a hero are set too, with null, so that one who has left does not stay
            // in the picture.
            var hero = standing.GetValueOrDefault(pit.sort);
            pit.SetHeroInfo(hero, room.GetMemberInfo(hero?.gpId ?? ""));
        }
    }

    /// <summary>
    /// The answer only redraws; what stands where changes when an update comes through Take.
    /// </summary>
    private void SetBattleArray(int hero, int pit) =>
        new SocketIOCommand(this, NetProtocol.TEAM_ARRAY_BATTLE_HERO, null, _ => Stale()) { ["heroId"] = hero, ["index"] = pit }.Send();

    /// <param name="isChange">It may tell only of those who have changed something.</param>
    private void Take(JsonValue members, bool isChange)
    {
        // A full report replaces everything, so members who have gone disappear. A change keeps
        // the others and overwrites only those it names, each as a whole.
        if (!isChange)
            teamArrayInfo.Clear();
        foreach (var member in members)
        {
            var info = new TeamArrayInfo(member);
            teamArrayInfo[info.gpId] = info;
        }
        Stale();
    }

    private void Hear(BaseChatInfo line)
    {
        if (line is ChatInfo { Type: ChatType.Team } said)
            Array.Find(table.playerListInfos, player => player.gpID == said.Gpid)?.Talk(said.GetMessage());
    }

    private void OnBattleReady() => table.onSureBtn.SendOnce(() => new SocketIOCommand(NetProtocol.TEAM_ARRAY_READY).Send());

    private void OnSendMsg()
    {
        var input = table.chatInput;
        if (!string.IsNullOrWhiteSpace(input.Value))
            table.sendMsgBtn.SendOnce(() => ChatManager.Instance.SendChatMsg(ChatType.Team, input.Send(), input.Sent));
    }

    private void TimeTic()
    {
        // Phase reads Room without a check of its own, so this must come first.
        if (Room == null)
            return;
        var (title, end) = Phase;
        table.timeTitle.Text = LanguageTool.GetText(title);
        // From -1 on the time is blank, and the server is asked whenever the overrun divides by 4:
        // at -4 and -8, not at -1 or -3.
        var left = end - ServerClock.Now;
        table.time.Text = left < 0 ? "" : $"{left}";
        // What ends the phase may have been lost with a connection.
        if (left < 0 && left % SecondsToAskAgain == 0)
            ReqUpdateTeamInfo();
    }
}
