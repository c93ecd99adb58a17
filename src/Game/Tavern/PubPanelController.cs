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

    protected override string Music => "BGMgonghui";

    private static PubManager Pub => PubManager.Instance;

    private static PlayerManager Board => PlayerManager.Instance;

    [Function(WndType.Pub)]
    public static PubPanelController Create() => Create<PubPanelController>(PATH);

    /// <summary>Shows the back of this card and the front of all others.</summary>
    public void SetCurItem(int task)
    {
        turned = task;
        Stale();
    }

    /// <summary>Whoever is free has already stepped forward when the player looks at the back.</summary>
    internal void Turn(BarTaskInfo task)
    {
        Pub.ChooseQuickly(task);
        SetCurItem(task.taskId);
    }

    /// <summary>The next errand for which there are heroes turns round by itself.</summary>
    internal void TurnNext() => SetCurItem(Board.GetBarTaskInfos().Find(task => !task.IsStarted && Pub.ChooseQuickly(task))?.taskId ?? 0);

    /// <summary>If others are home as well, it is their turn to tell.</summary>
    internal void CollectNext()
    {
        if (Board.GetBarTaskInfos().Find(task => task.IsFinished) is { } next)
            this.SendOnce(() => Pub.Collect(next));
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
        grid.Show(Board.GetBarTaskInfos(), (PubTaskItemCtr card, BarTaskInfo task) => card.Init(this, task, task.taskId == turned));
        remainV.Value = $"{Pub.PurchasesLeft}/{Board.GetBarTaskRefreshCount()}";
        refreshB.Show(Pub.Price.Type, Pub.Price.Num);
        refreshB.Grey = Pub.IsFull || Pub.PurchasesLeft == 0;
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

    private static bool MayBuy()
    {
        if (Pub.IsFull)
            WeakTipCtrl.CreateTip("bar_task_max");
        else if (Pub.PurchasesLeft == 0)
            WeakTipCtrl.CreateTip("refresh_count_not_enough");
        else
            return KnapsackManager.Instance.IsItemEnoughWithTip(Pub.Price.Type, Pub.Price.Num);
        return false;
    }

    private void OnBuyTask()
    {
        if (MayBuy())
            CostConfirmDlg.Create(Pub.Price.Type, Pub.Price.Num, Buy, title: LanguageTool.GetText("buy_confirm"),
                tipString: LanguageTool.GetText("buy_task_cost"));
    }

    /// <summary>Errands come by themselves while the question stands open.</summary>
    private void Buy()
    {
        if (MayBuy())
            refreshB.SendOnce(Pub.Buy);
    }

    private void OnBg() => SetCurItem(0);

    private void OnClickPandora() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Pandora);
}
