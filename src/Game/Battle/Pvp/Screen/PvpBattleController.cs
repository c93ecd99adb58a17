using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>
/// The screen over a battle between camps. It starts the replay, introduces who meets, and can hasten or skip the battle.
/// </summary>
public sealed class PvpBattleController : UIComponent
{
    private const int FastestSpeed = 3;
    private const float FaceWidth = 86, RowWidth = 470;
    private const float MeetingSeconds = 1, CampsSeconds = 2, KillTipSeconds = 1, SecondsAMinute = 60;

    private static PvpBattleController? instance;

    private SceneObject topObj = null!, attackIconGrid = null!, defendIconGrid = null!, stopPanel = null!;
    private PvpCampPlate attackPlayer = null!, defendPlayer = null!;
    private Label timeLab = null!;
    private Grid rightGrid = null!;
    private IconButton stopBtn = null!, speedBtn = null!, msgDMBtn = null!;
    private PvpBattleShowTipController killTipController = null!;
    private PvpCampBattleController campBattleControl = null!;
    private PvpSkillCall attackCall = null!, defendCall = null!;
    private int timeScale, shownSeconds = -1;
    private bool isStopping;

    /// <summary>Null outside such a battle.</summary>
    public static PvpBattleController? Instance => instance.Alive() ? instance : null;

    private static PvpScheduler Scheduler => PvpScheduler.Instance!;

    private static PvpBattleManager Battle => Scheduler.Battle;

    private static PvpPlayNum PlayNum => (PvpPlayNum)Battle.Play.PlayNum;

    /// <summary>Where all teams of a side are one player's, the next one comes at once.</summary>
    private static bool IntroducesTeams => PlayNum is not (PvpPlayNum.MPeakGameScoreBattle or PvpPlayNum.CampTrial);

    public static PvpBattleController Create() => Create<PvpBattleController>("PvpBattlePanel");

    /// <summary>
    /// While the result stands in front, the field is enough behind it. A replay begins as the battle did, before anybody has met.
    /// </summary>
    public bool IsSeen
    {
        set
        {
            GetPanel().Alpha = value ? 1 : 0;
            // An introduction that was skipped sends nobody off.
            Cancel(GoOn);
            SceneObject[] told =
            [
                topObj, attackIconGrid, defendIconGrid, attackCall.Object, defendCall.Object, killTipController.Object,
                campBattleControl.Object, stopPanel,
            ];
            foreach (var part in told)
                part.Active = false;
            CloseLiveChat();
        }
    }

    /// <summary>From 1 to 3.</summary>
    public void SetTimeScale(int scale)
    {
        timeScale = scale;
        Scheduler.CurTimeScale = scale;
        speedBtn.Text = $"{LanguageTool.GetText("battle_button_speedup")} x{scale}";
        speedBtn.Kind = scale > 1 ? ButtonKind.Main : ButtonKind.Plain;
    }

    /// <summary>Somebody uses a rage skill on these.</summary>
    public void Call(PvpActionPlayer caster, int skillId, IReadOnlyList<PvpActionPlayer> struck) =>
        (caster.IsAttacker ? attackCall : defendCall).Show(caster, skillId, struck);

    /// <summary>The rows of those who fight one after the other; in other plays there are none.</summary>
    public void RefreshDownData(int attackIndex, int defendIndex)
    {
        Fill(attackIconGrid, PvpCampType.Attack, attackIndex);
        Fill(defendIconGrid, PvpCampType.Defend, defendIndex);
    }

    /// <summary>Leads out only where the button does.</summary>
    public override bool GoBack()
    {
        if (stopBtn.Object.Active)
            OnStop();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        instance = this;
        WQMsgDispatcher.RegisterMsg(SceneEvent.UPDATE_LEFT_TIME, OnUpdateLeftTime);
        WQMsgDispatcher.RegisterMsg(SceneEvent.BATTLE_FINISH_ENTER, OnBattleFinish);
        WQMsgDispatcher.RegisterMsg(SceneEvent.SHOW_BEFORE_BATTLE_CAMP, ShowBeforeBattleCamp);
        WQMsgDispatcher.RegisterMsg(SceneEvent.SHOW_BATTLE_CAMP_PLAYER, ShowBattleCampPlayer);
        WQMsgDispatcher.RegisterMsg(SceneEvent.SHOW_KILL_TIP, ShowKillTip);
        RedrawOn(Stale, SceneEvent.LIVE_CHAT_SWITCHED);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        SetUp(stopBtn, Battle.Play.JumpCondition);
        SetUp(speedBtn, Battle.Play.SpeedCondition);
        rightGrid.Arrange();
        SetTimeScale(1);
        DrawState();
        Scheduler.PlayGame();
    }

    protected override void OnFrame()
    {
        if (!topObj.Active || PvpScheduler.Instance is not { } scheduler)
            return;
        attackPlayer.ShowHealth(scheduler.View.GetActionCamp(PvpCampType.Attack));
        defendPlayer.ShowHealth(scheduler.View.GetActionCamp(PvpCampType.Defend));
        // A call takes the place of its camp's row.
        attackIconGrid.Active = !attackCall.Object.Active;
        defendIconGrid.Active = !defendCall.Object.Active;
    }

    protected override void DrawState() => msgDMBtn.Grey = !ChatManager.Instance.IsOpenMsgDM;

    /// <summary>The battle goes on behind it. It would shine through the result, and stand over the page after that.</summary>
    private static void CloseLiveChat()
    {
        foreach (var open in (UIComponent?[])[UIManager.Find<MsgDMHistoryPanel>(), UIManager.Find<MsgDMPanel>()])
        {
            // One that was opened before the battle waits for its end.
            if (open?.IsMoveOut() == false)
                open.CloseImmediately();
        }
    }

    private static void SetUp(IconButton button, PvpJumpCondition? condition)
    {
        button.Object.Active = condition is not { IsNotOpen: true };
        button.Lock = RefusalOf(condition) is null ? ""
            : condition!.Level > 0 ? LanguageTool.GetText("society_level_text", condition.Level)
            : $"{LanguageTool.GetText("vip")} {condition.VipLevel}";
    }

    /// <summary>Null when the condition is met. Where it names level and VIP level, one of them is enough.</summary>
    private static string? RefusalOf(PvpJumpCondition? condition)
    {
        var (level, vip) = (condition?.Level ?? 0, condition?.VipLevel ?? 0);
        var (hasLevel, hasVip) = (PlayerInfo.Instance.Level >= level, PlayerInfo.Instance.VipLevel >= vip);
        return (level > 0, vip > 0) switch
        {
            (true, true) when !hasLevel && !hasVip => LanguageTool.GetText("vipLevel_or_level_limit_open", vip, level),
            (true, false) when !hasLevel => LanguageTool.GetText("level_limit_open", level),
            (false, true) when !hasVip => LanguageTool.GetText("vipLevel_limit_open", vip),
            _ => null,
        };
    }

    private void OnSpeed()
    {
        if (RefusalOf(Battle.Play.SpeedCondition) is { } refusal)
            WeakTipCtrl.Create(refusal);
        else
            SetTimeScale(timeScale % FastestSpeed + 1);
    }

    private void OnStop()
    {
        if (PvpScheduler.Instance is not { } scheduler)
            return;
        if (RefusalOf(Battle.Play.JumpCondition) is { } refusal)
        {
            WeakTipCtrl.Create(refusal);
            return;
        }
        if (isStopping)
            return;
        isStopping = true;
        scheduler.View.OnEndGame();
        isStopping = false;
    }

    /// <summary>Halts the battle. The last blow has time of its own.</summary>
    private void OnPause()
    {
        if (Clock.Scale < timeScale)
            return;
        stopPanel.Active = true;
        Clock.Scale = 0;
    }

    private void OnContinue()
    {
        stopPanel.Active = false;
        Clock.Scale = timeScale;
    }

    /// <summary>Ends the battle where it may be skipped.</summary>
    private void OnEnd()
    {
        OnContinue();
        OnStop();
    }

    private void OnMsgDM() => MsgDMPanel.Create();

    private void OnBattleFinish(object[] arguments) => End();

    private void OnUpdateLeftTime(object[] arguments) => ShowTime(Battle.Info.TimeOut - (float)arguments[0]);

    private void ShowTime(float left)
    {
        var seconds = Math.Max(0, (int)MathF.Round(left, 3));
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        timeLab.Text = $"{seconds / (int)SecondsAMinute}:{seconds % (int)SecondsAMinute:00}";
    }

    private void ShowBeforeBattleCamp(object[] arguments)
    {
        campBattleControl.InitBeforeBattleCamp(Battle.Info.AttackBattleCampInfo!, Battle.Info.DefendBattleCampInfo!);
        Resume(CampsSeconds);
    }

    private void ShowBattleCampPlayer(object[] arguments)
    {
        var (attack, defend) = ((PvpBattleCampPlayerInfo)arguments[0], (PvpBattleCampPlayerInfo)arguments[1]);
        topObj.Active = true;
        ShowPlate(attackPlayer, attack);
        ShowPlate(defendPlayer, defend);
        ShowTime(Battle.Info.TimeOut);
        RefreshDownData(attack.Index, defend.Index);
        if (PlayNum is PvpPlayNum.Mirror or PvpPlayNum.MBossSameTime)
            campBattleControl.ShowStart();
        else if (IntroducesTeams)
            campBattleControl.InitBattleCamp(attack, defend);
        Resume(IntroducesTeams ? MeetingSeconds : 0);
    }

    /// <summary>Time goes on for the introduction, but not for the battle.</summary>
    private void Resume(float seconds) => After(seconds, GoOn, TimeKind.Game);

    private void GoOn()
    {
        campBattleControl.Object.Active = false;
        PvpScheduler.Instance?.View.Begin();
    }

    private void ShowKillTip(object[] arguments)
    {
        killTipController.Object.Active = true;
        killTipController.Init((PvpShowTipInfo)arguments[0], (PvpShowTipInfo)arguments[1]);
        Cancel(HideKillTip);
        After(KillTipSeconds, HideKillTip, TimeKind.Game);
    }

    private void HideKillTip() => killTipController.Object.Active = false;

    private static void ShowPlate(PvpCampPlate plate, PvpBattleCampPlayerInfo team)
    {
        var camp = Battle.Info.GetCamp(team.CampType)!;
        plate.Show(PvpTeamFace.Of(team, PlayNum == PvpPlayNum.MPeakGameScoreBattle ? camp.AreaId : 0), camp.PlayerList.Count - team.Index);
        plate.ShowHeroes(Scheduler.View.GetActionCamp(team.CampType));
    }

    /// <summary>Whoever fights stands next to the middle, those who come after him behind.</summary>
    private static void Fill(SceneObject row, PvpCampType camp, int current)
    {
        foreach (var old in row.Children.ToArray())
            old.Destroy();
        var players = Battle.Info.GetCampInfoList(camp);
        if (players.Count < 2)
            return;
        // The rows begin at the edges of the screen.
        for (var place = players.Count - 1; place >= 0; place--)
        {
            var item = Create<PvpBattlePlayerItem>(nameof(PvpBattlePlayerItem));
            item.Object.SetParent(row, Keep.Local);
            item.Init(players[(current + place) % players.Count], current, PlayNum == PvpPlayNum.MPeakGameScoreBattle);
        }
        var grid = row.Get<Grid>()!;
        // The defenders' row runs to the left.
        grid.CellWidth = MathF.CopySign(MathF.Min(FaceWidth, RowWidth / players.Count), grid.CellWidth);
        grid.Arrange();
    }
}
