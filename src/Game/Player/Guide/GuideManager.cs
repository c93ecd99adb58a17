namespace Sixways.Game.Player;

/// <summary>The tutorial's switch, and whether a step of it is playing: screens hold back their own flow meanwhile.</summary>
public sealed class GuideManager : Component
{
    /// <summary>Off only for developers and for tests that are about something else.</summary>
    public bool isGuide = true;

    private bool isGuiding;

    public static GuideManager Instance => Lasting<GuideManager>.Instance;

    public static bool IsBattleType(TaskType type) => type is TaskType.Gbattle or TaskType.GbattleLoop;

    public static bool IsLoopType(TaskType type) => type is TaskType.Gloop or TaskType.GbattleLoop or TaskType.GstoryLimit;

    public bool IsGuide() => isGuide;

    public bool IsGuiding() => isGuiding;

    /// <summary>The present step waits for the town, and nothing shall lie over it.</summary>
    public bool IsCalledHome() => BaseGuideDataManager.Instance.GetCurStepData()?.targetKey == BaseGuideDataManager.Home;

    public void SetIsGuiding(bool value)
    {
        if (value == isGuiding)
            return;
        isGuiding = value;
        WQMsgDispatcher.FireMsg(SceneEvent.GUIDING_STATE_CHANGE, value);
    }

    protected override void OnCreated() => Lasting<GuideManager>.Adopt(this);
}
