namespace Sixways.Game.Player;

/// <summary>The step at which the tutorial stands.</summary>
public sealed class BaseGuideDataManager : Singleton<BaseGuideDataManager>
{
    private GuideStepEntity? step;

    public GuideStepEntity? GetCurStepData() => step;

    public void SetCurStepData(GuideStepEntity? current) => step = current;
}
