namespace Sixways.Game.Player;

// The guide that plays, and its steps.
public sealed partial class BaseGuideDataManager
{
    internal const string Home = "MainMenuPanel";

    private const string BlockerTemplate = "guide_stop_collider", ViewTemplate = "Panel_NewGuide";

    private GuideTaskEntity? guide;
    private GuideStepEntity? step;
    private int counter = -1;

    /// <summary>The counter was set by a choice, so it does not matter where the step would have led by itself.</summary>
    private bool isJump;
    private Routine? advancing;
    private SceneObject? blocker;
    private int hiddenHero;

    public GuideTaskEntity? GetTaskData() => guide;

    public GuideStepEntity? GetCurStepData() => step;

    public void SetCurStepData(GuideStepEntity? current) => step = current;

    public GuideStepEntity? GetStepData(int number) => guide is null ? null : steps[guide.Id].GetValueOrDefault(number);

    public int GetStep() => guide is null ? -1 : counter;

    public bool IsWeak() => guide?.Type == TaskType.Gweak;

    /// <summary>A hero whom the battle screens leave out until the guide has presented him.</summary>
    public bool NeedHide(int heroId) => hiddenHero != 0 && heroId == hiddenHero;

    /// <summary>The step after this one follows, whatever came before: an answer or a skip has led there.</summary>
    public void SetSkipToStep(int number)
    {
        if (guide is not null)
            (counter, isJump) = (number, true);
    }

    /// <summary>Whether anything follows the present step.</summary>
    public bool HasNextStep() => guide is not null && NextStep() is not null;

    /// <summary>Makes the object that shows the steps; it goes with every change of scene.</summary>
    public void CreateGuideView()
    {
        if (GuideView.Instance is null && UIManager.HasInstance())
            ResourceManager.Instance.Load(ViewTemplate)?.Create(UIManager.GetInstance().GetUIAnchor()).Name = ViewTemplate;
    }

    /// <summary>Goes on with the guide: to its next step, or to its end.</summary>
    public void DoNextGuideStep()
    {
        advancing?.Stop();
        advancing = RoutineHost.DispatchService(Advance());
    }

    /// <summary>Drops the guide that plays. Whatever it has held goes on.</summary>
    public void ClearCurTaskData()
    {
        advancing?.Stop();
        Release();
        GuideView.Instance?.CompleteGuide();
        (guide, step, counter, hiddenHero) = (null, null, -1, 0);
        Switch.SetIsGuiding(false);
    }

    internal void MarkEnd(int id)
    {
        ended.Add(id);
        lastReported = id;
    }

    private void StartNewGuideTask(GuideTaskEntity chosen)
    {
        WQDebug.Log($"start new guide task {chosen.Id}");
        (guide, step, counter, isJump) = (chosen, null, -1, false);
        played.Add(chosen.Id);
        if (happened is { InstanceId: not 0 })
            casters[chosen.Id] = happened.InstanceId;
        if (GuideManager.IsBattleType(chosen.Type) && chosen.BattleCastType == GuideBattleType.SkillCanCast)
            BattleManager.Instance.Hold();
        hiddenHero = GetStepData(0)?.GetGameIntByKey("hideHero") ?? 0;
        MainLineCtrl.instance?.HideWeakGuideObj();
        CreateGuideView();
        DoNextGuideStep();
    }

    private IEnumerator<Wait> Advance()
    {
        var mayReturn = true;
        while (Switch.IsGuide() && guide is { } playing)
        {
            if (NextStep() is not { } next)
            {
                End(playing);
                yield break;
            }
            (counter, step, isJump) = (next, steps[playing.Id][next], false);
            if (IsOverdueBox(step))
            {
                GuideView.Instance?.SendGuideStep();
                // The chest is open already, so the steps that lead to it are left out.
                SetSkipToStep(counter + 3);
                continue;
            }
            Switch.SetIsGuiding(step.IsSkip != 1);
            if (step.Start != GuideStart.GactiveGuide)
            {
                GuideView.Instance?.StartGuide(step);
                yield break;
            }
            if (!mayReturn)
                continue;
            mayReturn = false;
            var goesHome = Places.IsBattleScene();
            yield return Wait.For(RoutineHost.DispatchService(ComeHome())!);
            if (goesHome)
                yield break;
        }
    }

    private int? NextStep() =>
        GuideChoice.NextStep(steps[guide!.Id], isJump ? null : step, counter, Places.IsBattleScene(), lastReported);

    /// <summary>Brings the player back to a quiet town, where the guide goes on or begins anew.</summary>
    private IEnumerator<Wait> ComeHome()
    {
        var isBattle = Places.IsBattleScene();
        blocker ??= ResourceManager.Instance.Load(BlockerTemplate)?.Create(UIManager.GetInstance().GetUIAnchor());
        yield return Wait.Frame;
        UIManager.GetInstance().CloseAllUI(isExceptBasePanel: true, isIncludeActive: true);
        yield return Wait.RealSeconds(1);
        Release();
        if (isBattle)
            MainScene.Load();
    }

    private void End(GuideTaskEntity over)
    {
        GuideView.Instance?.CompleteGuide();
        if (step?.GetGameIntByKey("clear") == 1)
            hiddenHero = 0;
        Release();
        ended.Add(over.Id);
        (guide, step) = (null, null);
        Switch.SetIsGuiding(false);
        WQMsgDispatcher.FireMsg(SceneEvent.GUIDE_ALL_END_EVENT);
    }

    /// <summary>Every way out of a guide lets a battle run on at the player's own speed, and gives the screen back.</summary>
    private void Release()
    {
        blocker?.Destroy();
        blocker = null;
        if (guide is not null && GuideManager.IsBattleType(guide.Type))
            BattleManager.Instance.LetGo();
    }

    /// <summary>A step about a star chest is pointless once that is open, or while its stars are missing.</summary>
    private static bool IsOverdueBox(GuideStepEntity step)
    {
        var level = StoryManager.Instance.GetStoryChapterEntity(step.GetGameIntByKey("StoryStar"));
        return level is not null && !StoryManager.Instance.Standing.CanTakeBox(level, step.GetGameIntByKey("box") + 1);
    }
}
