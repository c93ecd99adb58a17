namespace Sixways.Game.Player;

/// <summary>
/// The main quest in town. It pays what is finished, leads to what is to be done, and tells the level that is missing. A hand points at
/// it while the quest is young.
/// </summary>
public sealed class MainLineCtrl : Component
{
    /// <summary>By which guides point at it.</summary>
    public const string GuidePath = "MainMenuPanel/mainLine";

    private const int RunesStep = 4;

    private static readonly int[] SkillCounters = [20, 21];

    /// <summary>From the bar's middle, so that the hand covers no word.</summary>
    private static readonly Vector3 HandPlace = new(140, -14, 0);

    private Sprite flagSp = null!;
    private Label titleLab = null!, contentLab = null!;
    private SceneObject mainLineEffect = null!;
    private readonly List<PriceUnit> gains = [];
    private WeakGuidePoint? guidePoint;
    private MainLineTaskEntity? quest;
    private TaskState state = TaskState.None;

    public static MainLineCtrl? instance { get; private set; }

    /// <summary>A hand leads the newcomer through it, while no guide plays.</summary>
    private bool IsYoung => quest is not null && GlobalConfig.Instance.weakGuideMainLineTask.Contains(quest.Id)
        && !GuideManager.Instance.IsGuiding();

    private bool IsOnRoad => quest?.FunctionId == (int)WndType.Copy && state == TaskState.Doing;

    private string Title => quest!.IsCount == 1 ? LanguageTool.GetText(quest.Title) : LanguageTool.GetText(quest.Title, "");

    private string Content => LanguageTool.GetText(quest!.Content, quest.TargetValue).Replace("\\n", "\n");

    private MainCtrl? Town => Object.Above<MainCtrl>();

    private static TaskManager Tasks => TaskManager.Instance;

    /// <summary>Whoever comes to town for his reward gets it, unless a guide has just shown him how to take it.</summary>
    /// <param name="wayBack">Where he goes on once he has seen it, unless somebody speaks to him, or a hand points elsewhere.</param>
    public static void PayOnArrival(GotoPageInfo? wayBack = null) => GotoFucManager.Instance.EnqueueFunc(() =>
    {
        if (instance is { state: TaskState.Complete } bar)
        {
            bar.Town?.WayBack = wayBack;
            bar.TakeReward();
        }
        GotoFucManager.Instance.DequeueFunc();
    });

    public void RefreshInfo()
    {
        quest = Tasks.GetMainLineConfigOfId(Tasks.GetCurMainLineTaskId());
        state = Tasks.GetMainLineTaskStateOfId(Tasks.GetCurMainLineTaskId());
        Object.Active = quest is not null;
        if (quest is null)
            return;
        var isDone = state == TaskState.Complete;
        flagSp.SpriteName = isDone ? "zjm_renwu_iconwancheng" : "zjm_renwu_icon";
        titleLab.Text = $"[{(isDone ? "FFB800" : "88C7FF")}]{Title}[-] {LanguageTool.GetText($"main_menu_task_status_{(int)state}")}";
        // What there was to do is done: now it matters what that brings.
        ShowGains(isDone ? quest.RewardInfo : []);
        contentLab.Text = isDone ? "" : Content;
        mainLineEffect.Active = isDone;
        SetWeakGuide();
    }

    /// <summary>For the first quests a hand points here, or at the way to the road, while no guide plays.</summary>
    public void SetWeakGuide()
    {
        var (isYoung, isOnRoad) = (IsYoung, IsOnRoad);
        if (isYoung && !isOnRoad)
            ShowWeakGuideObj();
        else
            HideWeakGuideObj();
        Town?.ShowHand(toRoad: isYoung && isOnRoad);
    }

    public void HideWeakGuideObj()
    {
        if (guidePoint.Alive())
            guidePoint.Object.Active = false;
    }

    public void ShowWeakGuideObj()
    {
        if (!guidePoint.Alive())
        {
            guidePoint = WeakGuidePoint.Create(Object, null);
            guidePoint.Transform.LocalPosition += HandPlace;
        }
        guidePoint.Object.Active = true;
        guidePoint.SetArrow(WeakGuidePoint.Glow);
    }

    protected override void OnCreated()
    {
        instance = this;
        Tasks.AddUpdateMainLineTaskDel(RefreshInfo);
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_PLAYER_LEVEL_CHANGE, DoRefresh);
        WQMsgDispatcher.RegisterMsg(SceneEvent.GUIDING_STATE_CHANGE, DoRefresh);
    }

    protected override void OnStarted() => RefreshInfo();

    protected override void OnDestroyed()
    {
        Tasks.RemoveUpdateMainLineTaskDel(RefreshInfo);
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_PLAYER_LEVEL_CHANGE, DoRefresh);
        WQMsgDispatcher.RemoveMsg(SceneEvent.GUIDING_STATE_CHANGE, DoRefresh);
    }

    private void ShowGains(IReadOnlyList<BaseEntity.Types.RewardInfo> rewards)
    {
        foreach (var (place, gain) in gains.Index())
        {
            gain.Object.Active = place < rewards.Count;
            if (gain.Object.Active)
                gain.SetPriceShow(rewards[place].Type, rewards[place].Num);
        }
    }

    private void DoRefresh(object[] arguments) => RefreshInfo();

    private void TakeReward() =>
        Object.SendOnce(() => new SocketIOCommand(this, NetProtocol.GET_MAIN_LINE_TASK_REWARD, _ => OnPaid(), _ => StayInTown())
        {
            ["mainlineId"] = quest!.Id
        }.Send());

    private void OnPaid()
    {
        RefreshInfo();
        // Whoever has come for his reward goes on with nothing left to claim.
        if (Town?.WayBack is not null && state == TaskState.Complete)
        {
            TakeReward();
            return;
        }
        if (IsYoung && !IsOnRoad)
            StayInTown();
        Town?.LeadOn();
    }

    private void StayInTown() => Town?.WayBack = null;

    private void OnClick_Bg()
    {
        switch (state)
        {
            case TaskState.Complete:
                TakeReward();
                break;
            case TaskState.Doing:
                Lead(quest!);
                break;
            case TaskState.UnCondition:
                WeakTipCtrl.CreateTip("task_level_limit", quest!.OpenLevel);
                break;
        }
    }

    private static void Lead(MainLineTaskEntity quest)
    {
        HeroDetailPanelCtrl.isShowDialog = quest.Id == RunesStep;
        HeroDetailPanelCtrl.isGoToSkill = quest.Id != RunesStep && SkillCounters.Contains(quest.TaskId);
        GotoFucManager.Instance.GotoFunctionOfId(quest.FunctionId, quest.FunctionValue);
    }
}
