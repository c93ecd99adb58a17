/*
 * Shows the present main quest as a bar and answers a press according to its state. RefreshInfo
 * reads quest and state together from TaskManager and redraws all, the hand included; it runs at
 * the start, on each change that TaskManager reports, and on messages of a new level or of
 * guiding. OnClick_Bg relies on the two fields it left behind. What OnCreated registers,
 * OnDestroyed must take off again.
 */
namespace Sixways.Game.Player;

/// <summary>
/// The main quest in town. It pays what is finished, leads to what is to be done, and tells the level that is missing. A hand points at the
/// first ones.
/// </summary>
public sealed class MainLineCtrl : Component
{
    /// <summary>
    /// Compared with a quest's Id, whereas SkillCounters are compared with its TaskId.
    /// </summary>
    private const int RunesStep = 4;

    private static readonly int[] SkillCounters = [20, 21];

    /// <summary>From the bar's middle, so that the hand covers no word.</summary>
    private static readonly Vector3 HandPlace = new(140, -14, 0);

    private Sprite flagSp = null!;
    private Label titleLab = null!, contentLab = null!;
    private SceneObject mainLineEffect = null!;
    private WeakGuidePoint? guidePoint;
    private MainLineTaskEntity? quest;
    private TaskState state = TaskState.None;

    public static MainLineCtrl? instance { get; private set; }

    private static TaskManager Tasks => TaskManager.Instance;

    public void RefreshInfo()
    {
        quest = Tasks.GetMainLineConfigOfId(Tasks.GetCurMainLineTaskId());
        state = Tasks.GetMainLineTaskStateOfId(Tasks.GetCurMainLineTaskId());
        // The listeners stay registered while the bar is hidden, so a later quest brings it back.
        Object.Active = quest is not null;
        if (quest is null)
            return;
        var isDone = state == TaskState.Complete;
        flagSp.SpriteName = isDone ? "zjm_renwu_iconwancheng" : "zjm_renwu_icon";
        var title = quest.IsCount == 1 ? LanguageTool.GetText(quest.Title) : LanguageTool.GetText(quest.Title, "");
        titleLab.Text = $"[{(isDone ? "FFB800" : "88C7FF")}]{title}[-] {LanguageTool.GetText($"main_menu_task_status_{(int)state}")}";
        // The text may hold a backslash and an n as two characters, which become a real line break
        // here.
        contentLab.Text = LanguageTool.GetText(quest.Content, quest.TargetValue).Replace("\\n", "\n");
        mainLineEffect.Active = isDone;
        SetWeakGuide();
    }

    /// <summary>For the first quests a hand points here, while no guide plays.</summary>
    public void SetWeakGuide()
    {
        if (quest is not null && GlobalConfig.Instance.weakGuideMainLineTask.Contains(quest.Id) && !GuideManager.Instance.IsGuiding())
            ShowWeakGuideObj();
        else
            HideWeakGuideObj();
    }

    public void HideWeakGuideObj()
    {
        if (guidePoint.Alive())
            guidePoint.Object.Active = false;
    }

    public void ShowWeakGuideObj()
    {
        // The hand is made when first needed and then only shown or hidden; one that has been
        // destroyed is made anew. The offset is added at creation alone, because adding it at each
        // showing would move the hand further every time.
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
        // The level decides between UnCondition and Doing, so the state can change while the quest
        // stays the same.
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_PLAYER_LEVEL_CHANGE, DoRefresh);
        // SetWeakGuide hides the hand while a guide plays and has to be asked again when that
        // begins or ends.
        WQMsgDispatcher.RegisterMsg(SceneEvent.GUIDING_STATE_CHANGE, DoRefresh);
    }

    protected override void OnStarted() => RefreshInfo();

    protected override void OnDestroyed()
    {
        Tasks.RemoveUpdateMainLineTaskDel(RefreshInfo);
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_PLAYER_LEVEL_CHANGE, DoRefresh);
        WQMsgDispatcher.RemoveMsg(SceneEvent.GUIDING_STATE_CHANGE, DoRefresh);
    }

    private void DoRefresh(object[] arguments) => RefreshInfo();

    private void TakeReward() =>
        Object.SendOnce(() => new SocketIOCommand(this, NetProtocol.GET_MAIN_LINE_TASK_REWARD, _ => RefreshInfo())
        {
            ["mainlineId"] = quest!.Id
        }.Send());

    private void OnClick_Bg()
    {
        // In these three cases the quest is not null, because TaskManager gives None for an id
        // without a row, and None does nothing here.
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
        // Both flags are static and written at each press, also as false, so that the choice of an
        // earlier quest does not linger. They are set before the jump, so that what opens finds
        // them ready. Quest 4 sets only the first; another quest with TaskId 20 sets only the
        // second.
        HeroDetailPanelCtrl.isShowDialog = quest.Id == RunesStep;
        HeroDetailPanelCtrl.isGoToSkill = quest.Id != RunesStep && SkillCounters.Contains(quest.TaskId);
        GotoFucManager.Instance.GotoFunctionOfId(quest.FunctionId, quest.FunctionValue);
    }
}
