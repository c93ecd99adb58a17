namespace Sixways.Game.Player;

/// <summary>What shows one step of a guide. It ends the step by telling the <see cref="GuideView"/>.</summary>
public abstract class GuideViewModel : Component
{
    protected GuideStepEntity mStepData { get; private set; } = new();

    protected static GuideView View => GuideView.Instance!;

    protected static GuideTaskEntity Guide => BaseGuideDataManager.Instance.GetTaskData() ?? new();

    public virtual void StartGuide(GuideStepEntity step) => mStepData = step;
}
