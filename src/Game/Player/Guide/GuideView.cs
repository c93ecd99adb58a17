namespace Sixways.Game.Player;

/// <summary>
/// Shows the steps of a guide, one at a time, over all screens but the questions. It never holds the player: a step whose target does not
/// come lets everything be used, and in the end the guide gives up until its next moment.
/// </summary>
public sealed partial class GuideView : Component
{
    /// <summary>Above every screen, below the questions and toasts.</summary>
    private const int Depth = 200;

    /// <summary>In real seconds: how long a press may be kept from the screen, and how long a step waits for its target.</summary>
    private const float BlockSeconds = 1.5f, Patience = 8;

    private const int LastOfTheTutorial = 480, FirstArenaFight = 680;

    /// <summary>So many clicks end the tutorial, each within a second of the one before.</summary>
    private const int ClicksToFinish = 3;

    private static GuideView? instance;

    private readonly List<SceneObject> mRemovedListObj = [];
    private SceneObject mUiCollider = null!, mCommonMask = null!, mFinishGuideBtn = null!;
    private GuideViewModel? mGuideViewModel;
    private Routine? showing;
    private bool mIsTriggerGoEvent, isReported;
    private int finishClicks;
    private double lastFinishClick;

    public static GuideView? Instance => instance.Alive() ? instance : null;

    private static BaseGuideDataManager Guides => BaseGuideDataManager.Instance;

    private static bool IsBattleGuide => Guides.GetTaskData() is { } guide && GuideManager.IsBattleType(guide.Type);

    public GuideStepEntity? GetGuideStepEntity() => Guides.GetCurStepData();

    /// <summary>Goes with the step.</summary>
    public void AddToRemovedList(SceneObject made) => mRemovedListObj.Add(made);

    public void StartGuide(GuideStepEntity step)
    {
        showing?.Stop();
        isReported = false;
        mUiCollider.Active = step.IsSkip != 1;
        showing = Run(Show(step));
    }

    /// <summary>The player has acted. A target gets the press that the pointer has taken from it.</summary>
    public void OnClickStep(SceneObject? target)
    {
        if (mGuideViewModel is null || mIsTriggerGoEvent)
            return;
        mIsTriggerGoEvent = true;
        try
        {
            FindObjWQUtility.TriggerEvent(target);
        }
        finally
        {
            mIsTriggerGoEvent = false;
        }
        OnPostClickStep();
    }

    /// <summary>The step is done. The last one reports its guide.</summary>
    public void OnPostClickStep()
    {
        ReportLastStep();
        DeleteObj();
        Guides.DoNextGuideStep();
    }

    /// <summary>Tells the server that the guide is over. The game goes on meanwhile, whatever the answer.</summary>
    public void SendGuideStep()
    {
        if (GetGuideStepEntity() is not { } step)
            return;
        Guides.MarkEnd(step.Id);
        new SocketIOCommand(NetProtocol.GUIDE_END, GuideEnd, GuideEnd)
        {
            BlockType = BlockType.NoBlock,
            DoGlobalHandle = false,
            ["guideId"] = step.Id,
            ["guideStep"] = step.Step,
            ["guideIsEnd"] = 1,
        }.Send();
        if (step.Id == LastOfTheTutorial)
            StatManager.GetInstance().OnStat(StatType.TutorialCompletion);
        else if (step.Id == FirstArenaFight)
            StatManager.GetInstance().OnStat(StatType.FirstPvp);
    }

    public void DeleteObj()
    {
        mRemovedListObj.ForEach(made => made.Destroy());
        mRemovedListObj.Clear();
        mGuideViewModel = null;
    }

    /// <summary>Takes everything off the screen.</summary>
    public void CompleteGuide()
    {
        showing?.Stop();
        DeleteObj();
        mUiCollider.Active = mCommonMask.Active = false;
    }

    protected override void OnCreated()
    {
        instance = this;
        UIComponent.AllocateDepth(Object, Depth);
        mUiCollider.Active = mCommonMask.Active = false;
        mFinishGuideBtn.Active = PlatformMetaData.Instance.isDebugMode;
    }

    /// <summary>The developers' way out of the tutorial.</summary>
    private void OnFinishGuide()
    {
        if (GetGuideStepEntity() is null)
            return;
        finishClicks = Clock.Real - lastFinishClick < 1 ? finishClicks + 1 : 1;
        lastFinishClick = Clock.Real;
        if (finishClicks < ClicksToFinish)
            return;
        GuideManager.Instance.isGuide = false;
        Guides.ClearCurTaskData();
        Object.Destroy();
    }

    private void ReportLastStep()
    {
        if (isReported || GetGuideStepEntity() is not { } step || (step.Complete != GuideComplete.GcompleteTask && Guides.HasNextStep()))
            return;
        isReported = true;
        MainLineCtrl.instance?.SetWeakGuide();
        SendGuideStep();
    }

    private static void GuideEnd(JsonValue reply) => Guides.OnEndGuideTask();

    private IEnumerator<Wait> Show(GuideStepEntity step)
    {
        yield return Wait.Frame;
        if (step.Start == GuideStart.GwaitInit)
            yield return Wait.For(Run(Delay(step)));
        var began = Clock.Real;
        while (!IsThere(step))
        {
            var waited = Clock.Real - began;
            if (IsPassed(step))
            {
                OnPostClickStep();
                yield break;
            }
            mUiCollider.Active &= waited < BlockSeconds;
            mCommonMask.Active = false;
            if (waited > Patience)
            {
                Guides.ClearCurTaskData();
                yield break;
            }
            yield return Wait.Frame;
        }
        mUiCollider.Active = false;
        if (NavigationManager.GetPara(step.Path) != "")
        {
            // The press may lead into a battle, and this view goes with its scene.
            if (step.Cmd == GuideCmd.CustomOperate)
                ReportLastStep();
            NavigationManager.Instance.OpenNav(step.Path);
            yield return Wait.Frame;
            yield return Wait.Frame;
        }
        Create(step);
    }

    /// <summary>A battle runs on until the step shows, and is held from then on.</summary>
    private static IEnumerator<Wait> Delay(GuideStepEntity step)
    {
        var holds = IsBattleGuide && Guides.GetTaskData()!.BattleCastType is GuideBattleType.StartGame or GuideBattleType.PlayerDeath
            or GuideBattleType.SkillCanCast;
        if (holds)
            BattleManager.Instance.LetGo();
        yield return Wait.Seconds(step.startTime, holds ? TimeKind.Game : TimeKind.Real);
        if (holds && BattleManager.Instance.GameStart())
            BattleManager.Instance.Hold();
    }

    /// <summary>What the step waits for is on the screen, and complete. The town is there when nothing lies over it.</summary>
    private static bool IsThere(GuideStepEntity step) => !step.IsWaitUI()
        || ((step.targetKey != BaseGuideDataManager.Home || UIManager.GetInstance().IsBasePanel())
            && FindObjWQUtility.Find(step.targetKey, step.Cmd == GuideCmd.OpenWindow) is { ActiveInTree: true } target
            && GuidePause.IsUIReady(target) && GuidePause.IsUIReady(FindObjWQUtility.GetComponentObj(step.targetKey)));

    /// <summary>Nobody speaks of a new level any more whose popup has been closed.</summary>
    private static bool IsPassed(GuideStepEntity step) =>
        (step.passKey != "" && FindObjWQUtility.Find(step.passKey) is { ActiveInTree: true })
        || (Guides.GetTaskData()?.Type == TaskType.Gupgrade && UIManager.Find<PlayerLevelUpController>() is null);

    private void Create(GuideStepEntity step)
    {
        mCommonMask.Active = step.Cmd is GuideCmd.LeftDialog or GuideCmd.RightDialog or GuideCmd.LeftQuestion or GuideCmd.RightQuestion;
        mGuideViewModel = step.Cmd switch
        {
            GuideCmd.GarrowPoint => GuideViewPoint2D.Create(),
            GuideCmd.G3DarrowPoint => GuideViewPoint3D.Create(),
            GuideCmd.LeftDialog => GuideViewDialog.Create(new(DialogPos.Left, step.Content)),
            GuideCmd.RightDialog => GuideViewDialog.Create(new(DialogPos.Right, step.Content)),
            GuideCmd.EmbattleDrag => GuideViewDragPoint.CreateDrag(),
            GuideCmd.CastSkill => GuideViewSkillDrag.CreateDrag(),
            GuideCmd.Condition => GuideViewCondition.Create(),
            GuideCmd.LeftQuestion => GuideViewChoiceQuestion.Create(step.Content, isLeft: true),
            GuideCmd.RightQuestion => GuideViewChoiceQuestion.Create(step.Content, isLeft: false),
            GuideCmd.PlayVideo => GuideViewPlayVideo.Create(),
            GuideCmd.UiobjDisplay => Object.GetOrAdd<GuideViewDisplay>(),
            _ => null,
        };
        if (mGuideViewModel is { } view)
        {
            if (view.Object != Object)
                AddToRemovedList(view.Object);
            view.StartGuide(step);
            return;
        }
        if (step.Cmd == GuideCmd.SetSpeed)
            FightWnd.Instance?.SetSpeedBtnState(int.TryParse(step.Path, out var speed) && speed >= 2 ? 1.5f : 1);
        OnPostClickStep();
    }

    internal static T New<T>(string template) where T : GuideViewModel
    {
        var view = ResourceManager.Instance.Load(template)!.Create(Instance!.Object);
        view.Name = template;
        return view.Get<T>()!;
    }
}

/// <summary>What a dialog says, and where it stands.</summary>
/// <param name="IsMask">It only explains what is pointed at: the player has to act there.</param>
public sealed record DialogWrapper(DialogPos Position, string ContentKey, bool IsMask = false)
{
    public DialogWrapper(JsonValue json) : this((DialogPos)json.GetInt("position"), json.GetString("content")) =>
        (DialogId, Image) = (json.GetInt("id"), json.GetString("image"));

    public int DialogId { get; }

    public string Image { get; } = "";

    public string GetDialogContent() => LanguageManager.GetInstance().GetText(ContentKey);
}
