/*
 * Lists the grades from the highest down with their bonuses, and sends a request to change the
 * artifact's grade for a cost. CanRise steers the page: while it is false, no cost is shown and a
 * click gives the reason instead of sending. Refine notes the old grade so that OnRefined can tell
 * better, worse and equal apart.
 */
namespace Sixways.Game.Hero;

/// <summary>Another grade for an artifact that was made for a hero, better or worse.</summary>
public sealed class ArtifactQualityChangeCtrl : ArtifactPage
{
    private UIEndlessList grades = null!;
    private Label gradeMaxDesc = null!;
    private KnapsackItemCtr[] costItems = [];
    private Button gradeChangeBtn = null!;
    private int gradeBefore;

    private bool CanRise => Artifact.isExclusive && Artifact.grade < Artifacts.Growth.MaxGrade;

    public override void Draw()
    {
        grades.Show([.. Artifacts.Growth.Grades.Values.OrderByDescending(row => row.Grade)], (K_equipAttr row, ArtifactGradeEntity grade) =>
            row.Show(LineOf(grade)));
        gradeMaxDesc.Text = CanRise ? ""
            : LanguageTool.GetText(Artifact.isExclusive ? "artifact_max_grade_tip" : "artifact_change_quality_only_exclusive");
        // A cost is looked up only while the grade can rise, and there must then be one for this
        // artifact's id.
        costItems.ShowCosts(CanRise ? [Artifacts.Growth.RefiningCost(Artifact.id)!] : []);
        gradeChangeBtn.Grey = !Artifact.CanRefine();
    }

    private K_equipAttr.Line LineOf(ArtifactGradeEntity grade)
    {
        // The artifact's own grade stands out in Honey, those below it are Mist and those above it
        // Ivory.
        var colour = grade.Grade == Artifact.grade ? Palette.Honey : grade.Grade < Artifact.grade ? Palette.Mist : Palette.Ivory;
        var name = WidgetUtility.GetTextWithColor(colour, LanguageTool.GetText(grade.Desc));
        // The ratio counts in thousandths, with 1000 for no bonus: 1250 shows as +25% and 1125 as
        // +12.5%.
        return new(name, $"+{(grade.GradeAdditionRatio - 1000) / 10f:0.#}%", Colour: colour);
    }

    private void OnChangeQuality()
    {
        // Reuses the text that Draw has put there, so both must go by CanRise.
        if (!CanRise)
            WeakTipCtrl.Create(gradeMaxDesc.Text);
        else if (Bag.IsItemEnoughWithTip([Artifacts.Growth.RefiningCost(Artifact.id)!]))
            gradeChangeBtn.SendOnce(Refine);
    }

    private void Refine()
    {
        gradeBefore = Artifact.grade;
        Artifacts.Refine(Artifact, OnRefined);
    }

    private void OnRefined(ArtifactInfo artifact)
    {
        if (artifact.grade > gradeBefore)
            Bench.Cheer();
        WeakTipCtrl.CreateTip(
            artifact.grade > gradeBefore ? "artifact_quality_change_dialog_down"
            : artifact.grade < gradeBefore ? "artifact_quality_change_dialog_up"
            : "artifact_quality_change_dialog_equals",
            artifact.GetGradeText());
    }
}
