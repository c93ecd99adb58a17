namespace Sixways.Game.Hero;

/// <summary>
/// A step within a grade is no feast: what it has brought stands beside the hero, who stays in sight, and a press beside it counts there.
/// </summary>
public sealed class GrowStepCtr : UIComponent
{
    private Label powerGain = null!, awakenVal = null!;
    private AttributeRows rows = null!;

    public static GrowStepCtr Create(HeroInfo before, HeroInfo after)
    {
        GrowShowTipsCtr.HidePanel();
        var card = Create<GrowStepCtr>("GrowStep");
        card.powerGain.Text = GrowShowController.PowerGained(before.battleSword, after.battleSword);
        card.awakenVal.Text = GrowShowController.AwakeningOf(before, after);
        card.rows.Show(GrowShowController.GradeChanges(before, after));
        return card;
    }

    protected override void OnMaskClick() => EndAndPressBelow();
}
