/*
 * Shows one mine and lets the player take it, upgrade it or open its chests. Create hands over a
 * MineInfo, and DrawState derives the whole window from it, from the clock and from MineManager.
 * Clicks go to MineManager as requests and change nothing here; the window shows their outcome
 * when it is drawn again and reads the record anew.
 */
namespace Sixways.Game.Mines;

/// <summary>One mine: who digs there, what it yields, its chests, and the way to hold it or to get more out of it.</summary>
public sealed class MineInfoPanelCtrl : UIComponent
{
    private const string PATH = "MineInfoPanel";

    private readonly List<RewardBoxCtrl> boxs = [];
    private readonly List<SceneObject> locks = [];
    private Label titleLab = null!, nameLab = null!, swordLab = null!, societyLab = null!, hintLab = null!;
    private Sprite minePic = null!, vacant = null!;
    private PlayerHeadCtrl head = null!;
    private Fact outputV = null!, gatheredV = null!, levelV = null!;
    private Countdown timeLab = null!;
    private Progress slider = null!;
    private PriceButton fightBtn = null!;
    private MineInfo info = null!;

    private static MineManager Mines => MineManager.Instance;

    private static int StepTime => GlobalConfig.Instance.mineStepTime;

    /// <summary>
    /// The record still names the player after his shift has ended. Asking for IsRunning too makes
    /// such a mine count as free, so the button offers to occupy it.
    /// </summary>
    private bool IsOwn => info is { IsOwn: true, IsRunning: true };

    /// <summary>
    /// The record is set only after the window has been created, so nothing that runs during
    /// creation may read it.
    /// </summary>
    public static void Create(MineInfo info) => Create<MineInfoPanelCtrl>(PATH).info = info;

    protected override void OnStarted()
    {
        base.OnStarted();
        // Time dug, progress and chests falling due depend on the clock alone and raise no event,
        // so the window has to redraw by itself.
        Repeat(1, 1, Stale);
        timeLab.Ended += () => WQMsgDispatcher.FireMsg(SceneEvent.MINE_PAGE);
    }

    protected override void DrawState()
    {
        // The last player is dropped once the shift is over, and everything below then draws the
        // mine as vacant.
        var (row, player) = (info.Entity, info.IsRunning ? info.Player : null);
        (titleLab.Text, minePic.SpriteName) = (info.Title, $"{row.Level}");
        (head.Object.Active, vacant.Object.Active) = (player is not null, player is null);
        head.Init(player?.Icon ?? 0, player?.Frame ?? 0, player?.Level ?? 0);
        nameLab.Text = player is null ? LanguageTool.GetText("none") : Label.Plain(player.Name);
        nameLab.Colour = IsOwn ? Palette.Good : Palette.Sky;
        societyLab.Text = player?.SocietyText ?? LanguageTool.GetText("mine_free_about");
        swordLab.Text = player?.SwordText ?? "";
        (outputV.Value, gatheredV.Value) = ($"{row.Output:N0}", $"{info.Gathered:N0}");
        // Progress counts from 0 but is shown from 1, so a progress of 2 reads as level 3.
        levelV.Value = $"{info.upgradeProgress + 1}/{MineRows.Steps}";
        gatheredV.Object.Active = levelV.Object.Active = info.IsRunning;
        (timeLab.End, slider.Value) = (info.IsRunning ? info.endTime : 0, info.Progress);
        timeLab.Object.Active = info.IsRunning;
        DrawBoxes();
        DrawButton();
    }

    private void DrawBoxes()
    {
        foreach (var (place, box) in boxs.Index())
        {
            // Chests, locks and the row's boxes are matched by place, so the row needs a box for
            // each chest in the window.
            var row = info.Entity.Boxs[place];
            boxs[place].SetBoxState(isGotReward: IsTaken(row), isAnim: CanOpen(row));
            // The id counts steps of time: with a step of 3600, chest 2 is marked with 7200.
            box.Text = TimeUtility.GetTimeHMS(row.Id * StepTime);
            box.SetClick(() => OnClickBox(box, row));
            locks[place].Active = info.IsRunning && !row.IsWithin(info.upgradeProgress);
        }
    }

    private void DrawButton()
    {
        var row = info.Entity;
        fightBtn.Text = LanguageTool.GetText(IsOwn ? "mine_level" : "mine_occupy");
        fightBtn.Show(row.CostType, IsOwn ? row.UpgradeCost(info.upgradeProgress) : row.FightCost());
        // Set before the hint, which reads it; OnFight also relies on it to refuse an upgrade
        // beyond the last.
        fightBtn.Grey = IsOwn && info.upgradeProgress >= MineRows.LastUpgrade;
        // The first case that fits wins. A chest that is due while no openings are left comes
        // first, whoever owns the mine. It asks IsReady because CanOpen is false whenever RobsLeft
        // is 0.
        hintLab.Text = LanguageTool.GetText(Mines.RobsLeft == 0 && row.Boxs.Any(IsReady) ? "mine_hint_tomorrow"
            : !IsOwn ? "mine_hint_fight"
            : fightBtn.Grey ? "mine_hint_full"
            : "mine_hint_upgrade");
    }

    private bool IsTaken(MineBox box) => info.IsRunning && info.achievedBoxIds.Contains(box.Id);

    /// <summary>
    /// Ready means that somebody digs here, the chest is unopened, the upgrades reach it and its
    /// time has come. RobsLeft is left to CanOpen.
    /// </summary>
    private bool IsReady(MineBox box) => info.IsRunning && !IsTaken(box) && box.IsWithin(info.upgradeProgress)
        && box.IsDue(info.occupyTime, StepTime, ServerClock.Now);

    /// <summary>
    /// The count of openings limits the player's own mine as well, since the owner is not asked
    /// for.
    /// </summary>
    private bool CanOpen(MineBox box) => IsReady(box) && Mines.RobsLeft > 0;

    /// <summary>Opens a chest that is due, whoever digs here. Any other shows what it holds.</summary>
    private void OnClickBox(RewardBoxCtrl box, MineBox row)
    {
        if (CanOpen(row))
            box.SendOnce(() => Mines.GetBox(info, row.Id));
        else
            ShowRewardCtrl.Create(row.RewardInfo, LanguageTool.GetText("box_reward"));
    }

    private void OnFight()
    {
        var row = info.Entity;
        // His own mine is upgraded. Another is fought for at once if he holds none in this area;
        // otherwise he must confirm first.
        if (IsOwn)
        {
            if (!fightBtn.Grey && KnapsackManager.Instance.IsItemEnoughWithTip(row.CostType, row.UpgradeCost(info.upgradeProgress)))
                fightBtn.SendOnce(() => Mines.UpgradeMine(info));
        }
        else if (Mines.GetMyMine(info.Area) is null)
            Fight();
        else
            CostConfirmDlg.Create(row.CostType, row.FightCost(), Fight, title: LanguageTool.GetText("mine_occupy_tip"),
                context: LanguageTool.GetText("mine_occupy_tip_1"), tipString: LanguageTool.GetText("mine_occupy_tip_2"));
    }

    private void Fight()
    {
        // Checked here so that it holds both for the direct way and after the dialog.
        if (!KnapsackManager.Instance.IsItemEnoughWithTip(info.Entity.CostType, info.Entity.FightCost()))
            return;
        // A free mine is taken without a fight.
        if (!info.IsRunning || TeamChapterManager.Instance.IsEmBattle(PvpPlayId.Mine, isOpen: true, camp: 0))
            fightBtn.SendOnce(() => Mines.FightMine(info));
    }
}
