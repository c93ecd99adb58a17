/*
 * Switches an object found by path, or a battle hero found by id, on or off as "isActive" says,
 * and ends the step in the same call. The step ends even if nothing was found.
 */
namespace Sixways.Game.Player;

/// <summary>Shows or hides something, a control or a hero of the battle, and goes on at once.</summary>
public sealed class GuideViewDisplay : GuideViewModel
{
    private const float GrowSeconds = 0.3f;

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        var isShown = step.GetGameIntByKey("isActive") > 0;
        if (step.GetGameIntByKey("isBattle") == 1)
            ShowHero(step, isShown);
        else
            FindObjWQUtility.Find(step.Path, isCreate: isShown)?.Active = isShown;
        View.OnPostClickStep();
    }

    private static void ShowHero(GuideStepEntity step, bool isShown)
    {
        // Here the path holds the hero's id as text.
        if (BattleManager.Instance.agentManager.agentHeroList.Find(agent => $"{agent.id}" == step.Path) is not AgentHero hero)
        {
            WQDebug.Log($"-----------not find agent {step.Path}");
            return;
        }
        // Only the hero's box is switched in this case; his figure stays as it is.
        if (step.GetGameIntByKey("collider") == 1)
        {
            hero.Controller.Box.Enabled = isShown;
            return;
        }
        if (!isShown)
        {
            hero.Controller.HideHero();
            return;
        }
        hero.Controller.ShowHero();
        // The scale is kept before it is set to zero, since the growth needs it as its goal.
        var scale = hero.Controller.Transform.LocalScale;
        hero.Controller.Transform.LocalScale = default;
        Motion.Scale(hero.Controller.Object, scale, GrowSeconds);
    }
}
