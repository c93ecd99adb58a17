/*
 * Shows the step a hero can save for, as a skill or else as an item, and keeps it so that a click
 * can choose where to lead.
 */
namespace Sixways.Game.Hero;

/// <summary>Beside the last level stands what is worth saving for next. A click leads there.</summary>
public sealed class HeroAhead : Component
{
    private SkillItem skill = null!;
    private KnapsackItemCtr item = null!;
    private Label stepName = null!, promise = null!;
    private HoverTip hint = null!;
    private GreatStep? step;

    /// <summary>False where there is nothing to save for.</summary>
    public bool Show(GreatStep? ahead)
    {
        // Kept even when null, so that OnAhead has no earlier step left to act on.
        step = ahead;
        Object.Active = ahead != null;
        if (ahead == null)
            return false;
        (skill.Object.Active, item.Object.Active) = (ahead.Skill > 0, ahead.Item > 0);
        if (ahead.Skill > 0)
            skill.SetInfo(ahead.Skill, isOutType: false, null, -1, 0);
        else
            item.Init(ahead.Item);
        (stepName.Text, promise.Text, hint.Text) = (ahead.Name, ahead.Promise, ahead.Hint);
        return true;
    }

    private void OnAhead()
    {
        if (step is not { } ahead)
            return;
        // The skill is asked first, as in Show, so the click matches the picture. For an item,
        // IsAtHand decides between the stars page and GetPathTips.
        if (ahead.Skill > 0)
            Object.Above<HeroDetailPanelCtrl>()!.GoToTalent(ahead.Skill);
        else if (ahead.IsAtHand)
            Object.Above<HeroDetailPanelCtrl>()!.GoToPage(HeroPages.Stars);
        else
            GetPathTips.Create(ahead.Item);
    }
}
