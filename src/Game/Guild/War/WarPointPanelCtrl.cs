/*
 * Shows one war point and lets the player attack it or join its defence. Create stores the point
 * id and asks for the point's details; a refresh event asks again. DrawState and the handlers read
 * the state from GuildWarManager each time instead of keeping a copy, so a press is judged by the
 * newest state and not by what was drawn.
 */
namespace Sixways.Game.Guild;

/// <summary>One point of the war: what it earns, who holds and defends it, and the button that takes it or helps to keep it.</summary>
public sealed class WarPointPanelCtrl : UIComponent, IEnds
{
    private const string GUI_PATH = "SocietyWarPointPanel";

    private DialogFrame frame = null!;
    private Sprite icon = null!;
    private SocietyIconCtrl badge = null!;
    private Fact occupyName = null!, speedVal = null!, powerVal = null!;
    private PlayerHeadCtrl[] teamGrid = [];
    private RewardRow rewardGrid = null!;
    private Button btn = null!;
    private int pointId;

    /// <summary>That of the war in which it was opened.</summary>
    public long EndTime { get; private set; }

    private static GuildWarManager War => GuildWarManager.Instance;

    private WarPointInfo? State => War.StateOf(pointId);

    /// <summary>
    /// Without a row for this kind of battle the limit is 0, and OnBtn then reports an own point as
    /// full.
    /// </summary>
    private static int MostDefenders => PvpBattleLogManager.Instance.GetBattleTotalFunctionEntity(PvpPlayId.SocietyWar)?.MaxPlayer ?? 0;

    public static WarPointPanelCtrl Create(int pointId)
    {
        var panel = Create<WarPointPanelCtrl>(GUI_PATH);
        // Set only once the panel exists; the handlers in OnCreated read the field when they run,
        // not when they are registered.
        panel.pointId = pointId;
        panel.EndTime = War.Hours.End;
        War.LoadPoint(pointId);
        return panel;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        Listen(SceneEvent.SOCIETY_WAR_POINT_REFRESH, _ => War.LoadPoint(pointId));
        // Each callback keeps its own seat, since foreach makes new variables for each round.
        foreach (var (seat, head) in teamGrid.Index())
            head.SetCallback(() => OnSelectPlayer(seat));
    }

    protected override void DrawState()
    {
        // Either the point's table row or its state can be missing; the panel then gives a tip and
        // closes instead of drawing half of it.
        if (War.GetWarPoint(pointId) is not { } row || State is not { } state)
        {
            WeakTipCtrl.CreateTip("point_not_exict");
            End();
            return;
        }
        (frame.Text, icon.SpriteName) = (LanguageTool.GetText(row.Name), $"war_point_{row.Level}");
        badge.Object.Active = state.SocietyId != "";
        badge.Badge = state.Badge;
        (occupyName.Value, speedVal.Value, powerVal.Value) = (
            state.SocietyId == "" ? LanguageTool.GetText("none") : Label.Plain(state.Society), $"{row.Productivity}/S",
            $"{state.defendBattleSword:N0}");
        // Heads beyond the last defender are hidden. An NPC's head is drawn as a robot and takes
        // no clicks.
        foreach (var (seat, head) in teamGrid.Index())
        {
            head.Object.Active = seat < state.Defenders.Count;
            if (state.Defenders.At(seat) is not { } defender)
                continue;
            head.Init(defender.Icon, defender.IconFrame, level: 0, isClick: !defender.isNpc);
            head.SetRobot(defender.isNpc);
        }
        // The last row for the level counts; with none, the reward row is emptied.
        rewardGrid.Show(Tables.Load<GameConfigSocietyWarPointReward>().Root
            .LastOrDefault(reward => reward.Level == row.Level)?.RewardInfo ?? []);
        btn.Text = LanguageTool.GetText(state.IsOwn ? "society_def" : "war_attack");
        // Grey while the player already belongs to a point; OnBtn tests the same value again
        // before it sends.
        btn.Grey = War.currentSocietyPointId != 0;
    }

    private void OnSelectPlayer(int seat)
    {
        if (State?.Defenders.At(seat) is { isNpc: false } defender)
            PlayerInfoPanelController.CreateByGpId(defender.GpId);
    }

    private void OnBtn()
    {
        // The state may have changed since the drawing, so it is read once here and used for all
        // the choices below.
        if (State is not { } state || !War.IsOpenWar(tip: true) || War.currentSocietyPointId != 0)
            return;
        // NPCs take no place: with a limit of 5, four players and one NPC still leave room, while
        // five players do not. A point of another guild skips this and needs an attack left, or
        // else one to buy.
        if (state.IsOwn && state.Defenders.Count(defender => !defender.isNpc) >= MostDefenders)
            WeakTipCtrl.CreateTip("point_full_go_other_point");
        else if (state.IsOwn)
            Send(NetProtocol.SOCIETY_WAR_DEF, OnJoined);
        else if (War.AttacksLeft > 0)
            Send(NetProtocol.SOCIETY_WAR_FIGHT, CloseImmediately);
        else if (War.PurchasesLeft > 0)
            War.BuyAttack(btn.Object);
        else
            WeakTipCtrl.CreateTip("battle_count_is_over_again_tomorrow");
    }

    /// <summary>Behind the room the point now shows the player among those who hold it.</summary>
    private void OnJoined()
    {
        WeakTipCtrl.CreateTip("success_join_defend_team");
        War.LoadPoint(pointId);
    }

    /// <summary>The answer brings the room, which opens by itself.</summary>
    private void Send(int code, Action done) =>
        btn.SendOnce(() => new SocketIOCommand(this, code, _ => done()) { ["pointId"] = pointId }.Send());
}
