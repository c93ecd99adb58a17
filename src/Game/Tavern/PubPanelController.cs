namespace Sixways.Game.Tavern;

/// <summary>The tavern: errands hang from the beam, and a card turns round when one picks the heroes for it.</summary>
public sealed class PubPanelController : UIRootComponent
{
    private const string PATH = "PubPanel";
    private const float PandoraRoom = 180;

    private UIEndlessList grid = null!;
    private Countdown timeL = null!;
    private Fact remainV = null!;
    private PriceButton refreshB = null!;
    private Button pandoraBtn = null!;
    private Widget purchase = null!;

    /// <summary>The errand whose card shows its back; 0 for none.</summary>
    private int turned;

    /// <summary>Whom the player has chosen for the turned card: a hero or 0 for each place. A card that turns back forgets them.</summary>
    internal int[] HeroIds { get; private set; } = [];

    public override string Music => "BGMgonghui";

    private static PubManager Pub => PubManager.Instance;

    private static PlayerManager Board => PlayerManager.Instance;

    [Function(WndType.Pub)]
    public static PubPanelController Create() => Create<PubPanelController>(PATH);

    /// <summary>Shows the back of this errand's card and the front of all others; of all, when its heroes have been sent.</summary>
    public void SetCurItem(BarTaskInfo? task)
    {
        if (task == null || task.taskId != turned)
            (turned, HeroIds) = task == null ? (0, []) : (task.taskId, new int[Board.GetBarTaskEntity(task.taskId)!.Camps.Count]);
        Stale();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        pandoraBtn.Object.Active = GlobalConfig.Instance.pandoraBoxSwitch == 1 && GotoFucManager.Instance.IsLevelFull(WndType.Pandora);
        if (!pandoraBtn.Object.Active)
            purchase.Transform.LocalPosition += new Vector3(PandoraRoom, 0, 0);
        Repeat(0, 1, UpDataForSecond);
    }

    protected override void DrawState()
    {
        // An errand that has begun or is gone takes its choice along.
        if (!Board.GetBarTaskInfos().Exists(task => task.taskId == turned && !task.IsStarted))
            turned = 0;
        grid.Show(Board.GetBarTaskInfos(), (PubTaskItemCtr card, BarTaskInfo task) => card.Init(this, task, task.taskId == turned));
        remainV.Value = $"{Pub.PurchasesLeft}/{Board.GetBarTaskRefreshCount()}";
        refreshB.Show(Pub.Price.Type, Pub.Price.Num);
        refreshB.Grey = Pub.IsFull;
        pandoraBtn.Red = RedDots.Instance.IsLit(WndType.Pandora);
        timeL.End = Pub.IsFull ? 0 : Board.produceNextTaskTime;
        timeL.Text = Pub.IsFull ? "" : LanguageTool.GetText("next_bar_task");
        if (Pub.IsFull)
            timeL.Value = LanguageTool.GetText("bar_task_max");
    }

    private void UpDataForSecond()
    {
        Pub.ProduceNextTask();
        Stale();
    }

    private void OnBuyTask()
    {
        if (Pub.IsFull)
            WeakTipCtrl.CreateTip("bar_task_max");
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(Pub.Price.Type, Pub.Price.Num))
            CostConfirmDlg.Create(Pub.Price.Type, Pub.Price.Num, Buy, title: LanguageTool.GetText("buy_confirm"),
                tipString: LanguageTool.GetText("buy_task_cost"));
    }

    /// <summary>Errands come by themselves while the question stands open.</summary>
    private void Buy()
    {
        if (Pub.IsFull)
            WeakTipCtrl.CreateTip("bar_task_max");
        else if (Pub.PurchasesLeft == 0)
            WeakTipCtrl.CreateTip("refresh_count_not_enough");
        else
            refreshB.SendOnce(Pub.Buy);
    }

    private void OnBg() => SetCurItem(null);

    private void OnClickPandora() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Pandora);
}
