/*
 * Draws the wild boss screen from the state held in WildBossManager, which also sends its
 * requests. Creating or resuming the screen, a change of a boss's state and a deadline that has
 * passed each lead to LoadList, and the listener set in OnCreated hands incoming lists to the
 * manager. The switch isLoud decides which of the two balls is counted, shown and spent.
 */
namespace Sixways.Game.Bosses;

/// <summary>The wild bosses that are there just now, the balls that call another, and the player's chests.</summary>
public sealed class WildBossListCtrl : UIComponent
{
    /// <summary>
    /// The deadline is part of the key, so a boss that gets a new deadline can be asked about
    /// again, while one that stays overdue does not cause a request every second.
    /// </summary>
    private readonly HashSet<(string Boss, long Deadline)> asked = [];
    private UIEndlessList bosses = null!;
    private KnapsackItemCtr ball = null!;
    private Label hintLab = null!;
    private Button callBtn = null!;
    private Countdown boxRest = null!;
    private WildBossBoxItem[] boxes = [];
    private bool isLoud;

    private static WildBossManager Boss => WildBossManager.Instance;

    private int Ball => isLoud ? KnapsackType.AdvancedBossCallTicket : KnapsackType.NormalBossCallTicket;

    [Function(WndType.WildBossList), Function(WndType.WildBossBattle)]
    public static WildBossListCtrl Create() => Create<WildBossListCtrl>("WildBossListPanel");

    public override void OnResume()
    {
        base.OnResume();
        Boss.LoadList();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        NetReceiveManager.Instance.Listen(NetCall.ON_LOAD_FIELD_BOSS_LIST_INFO, Boss.UpdateBossList);
        Listen(SceneEvent.CLOSE_WILD_BOSS_STATUE_CHANGE, _ => Boss.LoadList());
        Boss.LoadList();
        Boss.Log.Load();
        Repeat(1, 1, AskAtDeadlines);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        NetReceiveManager.Instance.StopListening(NetCall.ON_LOAD_FIELD_BOSS_LIST_INFO, Boss.UpdateBossList);
    }

    protected override void DrawState()
    {
        bosses.Show(Boss.Bosses, (WildBossItemCtrl item, WildBossListConfig boss) => item.Init(boss));
        ball.Init(Ball);
        ball.SetNumLab($"{KnapsackManager.Instance.GetItemNum(Ball):N0}");
        callBtn.Grey = Boss.Mine.id != "";
        callBtn.Red = !callBtn.Grey && KnapsackManager.Instance.GetItemNum(Ball) > 0;
        // Needs at least two entries, the start and the end; with a shorter list the hint stays
        // blank.
        hintLab.Text = GlobalConfig.Instance.wildBossPeakPeriod is [var from, var to, ..]
            ? LanguageTool.GetText("call_hight_boss_rate_in_time_format", from, to)
            : "";
        // An end of 0 stands for no rest, and the next line hides the countdown by it.
        boxRest.End = Boss.BoxRestEnd > ServerClock.Now ? Boss.BoxRestEnd : 0;
        boxRest.Object.Active = boxRest.End > 0;
        foreach (var (place, box) in boxes.Index())
        {
            // Places are counted from 0, so a limit of 3 shows places 0 to 2. Hidden places are
            // still initialised, and a place beyond the player's chests gets the default value.
            box.Object.Active = place < GlobalConfig.Instance.wildBossMaxBoxCount;
            box.Init(Boss.Mine.boxList.ElementAtOrDefault(place));
        }
    }

    /// <summary>When a boss's time is up, its next state is asked for, once.</summary>
    private void AskAtDeadlines()
    {
        // Any stops at the first overdue boss that is new to the set, so each tick records one at
        // most. If two run out together and the list has not changed by then, the second is
        // recorded on the next tick and causes another request.
        if (Boss.Bosses.Any(boss => boss.deadline > 0 && boss.deadline <= ServerClock.Now && asked.Add((boss.id, boss.deadline))))
            Boss.LoadList();
    }

    private void OnSwitchType()
    {
        isLoud = !isLoud;
        Stale();
    }

    private void OnCall()
    {
        if (Boss.Mine.id != "")
            WeakTipCtrl.CreateTip("please_battle_cur_boss");
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(Ball, 1))
            callBtn.SendOnce(() => Boss.Call(Ball));
    }

    private void OnCompose() => WildBossComposeCtrl.Create();
}
