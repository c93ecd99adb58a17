namespace Sixways.Game.Player;

/// <summary>Hears when a guide may begin or a step is done: a screen has closed, a scene begun, a reply come, a skill is ready.</summary>
public sealed class GuideInterface : Singleton<GuideInterface>
{
    private readonly List<(string Message, SystemDelegate.WithParams Listener)> heard;

    public GuideInterface() => heard =
    [
        (NetEvent.RESPONSE_EVENT, NetContinue),
        (SceneEvent.UI_CLOSE, StartSelectTaskData),
        (SceneEvent.START_NEW_SCENE_1, OnChangeScene),
        (SceneEvent.BATTLE_STATE_EVENT, OnBattleStateChange),
        (SceneEvent.BATTLE_DEAD_EVENT, OnPlayerDead),
        (SceneEvent.SKILL_CAN_CAST_EVENT, OnCanCastSkill),
    ];

    private static BaseGuideDataManager Guides => BaseGuideDataManager.Instance;

    private static bool MayChoose =>
        Guides.IsNetFetch() && !GuideManager.Instance.IsGuiding() && !SVSceneManager.GetInstance().IsLoadingScene();

    public void Init()
    {
        Clear();
        heard.ForEach(entry => WQMsgDispatcher.RegisterMsg(entry.Message, entry.Listener));
    }

    public void Clear() => heard.ForEach(entry => WQMsgDispatcher.RemoveMsg(entry.Message, entry.Listener));

    /// <summary>What remains of the guide waits for no reply.</summary>
    public bool IsGuideEnd()
    {
        var step = Guides.GetCurStepData();
        return step is null
            || Enumerable.Range(step.Step + 1, Guides.GetCount(step.Id)).All(number => Guides.GetStepData(number) is not { Action: not 0 });
    }

    /// <summary>Begins the guide whose moment this is.</summary>
    public void Choose()
    {
        if (MayChoose)
            Guides.SelectTaskData();
    }

    /// <summary>
    /// A line-up can stand ready before its scene has begun, and before the guide that has led there is over; then its own guide is chosen
    /// with the scene.
    /// </summary>
    private static void SelectBattleTaskData(BattleCastGuideInfo happened)
    {
        if (!Guides.IsNetFetch() || (GuideManager.Instance.IsGuiding() && !SVSceneManager.GetInstance().IsLoadingScene()))
            return;
        Guides.SetBattleCastGuideInfo(happened);
        Instance.Choose();
    }

    private static void StartSelectTaskData(object[] arguments) => Instance.Choose();

    /// <summary>
    /// A step may wait for the answer to a command, which need not come from what it points at. It is done even when that was refused, lest
    /// it wait for ever.
    /// </summary>
    private static void NetContinue(object[] arguments)
    {
        if (GuideManager.Instance.IsGuiding() && Guides.GetCurStepData() is { Action: not 0 and not NetProtocol.GUIDE_END and var code }
            && code == (int)arguments[0])
            GuideView.Instance?.OnPostClickStep();
    }

    private static void OnCanCastSkill(object[] arguments) =>
        SelectBattleTaskData(BattleCastGuideInfo.CreateSkillCanCastEvent((int)arguments[0], (int)arguments[1]));

    private static void OnPlayerDead(object[] arguments) => SelectBattleTaskData(BattleCastGuideInfo.CreateDeadPlayer((int)arguments[0]));

    private static void OnBattleStateChange(object[] arguments) =>
        SelectBattleTaskData(BattleCastGuideInfo.CreateBattleStateInfo((GuideBattleType)(int)arguments[0], (int)arguments[1]));

    /// <summary>Only a line-up belongs to the battle that is just beginning.</summary>
    private static void OnChangeScene(object[] arguments)
    {
        if (!SVSceneManager.GetInstance().IsBattleScene()
            || Guides.GetCurBattleCastGuideInfo() is not { CastType: GuideBattleType.Embattle })
            Guides.SetBattleCastGuideInfo(null);
        if (!Guides.IsNetFetch())
            return;
        Guides.OnChangeScene();
        Guides.SelectTaskData();
    }
}
