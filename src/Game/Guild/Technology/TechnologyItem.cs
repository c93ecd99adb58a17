/*
 * Draws one technology of the list and lets the player study it or open the panel that speeds it
 * up. SetInfo keeps the row and draws at once; after that a timer draws again while a study runs.
 * UpdateData chooses between a running study, one that can be started, a guild level that is too
 * low and the top level. OnStudy looks at the state anew before it sends.
 */
namespace Sixways.Game.Guild;

/// <summary>A technology: what it does, what the next level will do, and the study of it.</summary>
public sealed class TechnologyItem : Component
{
    private Sprite icon = null!;
    private Label nameLab = null!, effectLab = null!, nextLab = null!, hintLab = null!;
    private Badge levelLab = null!;
    private Progress bar = null!;
    private PriceButton studyBtn = null!;
    private Button speedUpBtn = null!;
    private TechnologyEntity row = null!;

    public void SetInfo(TechnologyEntity entity)
    {
        row = entity;
        UpdateData();
    }

    protected override void OnStarted() => Repeat(1, 1, Tick);

    /// <summary>While a study runs its bar moves, and the step after its end shows the new level.</summary>
    private void Tick()
    {
        // The visible bar serves as the flag for a running study. The draw that finds the study
        // over hides the bar, and so ends the redrawing until something else draws the item.
        if (bar.Object.Active)
            UpdateData();
    }

    private void UpdateData()
    {
        var (step, guild) = (TechnologyStep.Of(row), SocietyManager.Instance);
        (icon.SpriteName, nameLab.Text, levelLab.Text) = (row.Icon, LanguageTool.GetText(row.Name), $"Lv.{step.Level}");
        (effectLab.Text, nextLab.Text) = (step.Effect, step.NextEffect);
        (bar.Object.Active, speedUpBtn.Object.Active) = (step.IsRunning, step.IsRunning);
        // Without guild info the comparison is false, and the technology counts as not ready. If
        // the next level unlocks at guild level 10, a guild of level 9 gets the hint and one of
        // level 10 the study button.
        var isReady = !step.IsRunning && step.Next != null && guild.Info?.Level >= step.Next.UnlockLevel;
        (studyBtn.Object.Active, studyBtn.Grey) = (isReady, guild.IsStudyingAll());
        hintLab.Object.Active = !step.IsRunning && !isReady;
        if (step.IsRunning)
            (bar.Value, bar.Text) = (step.Done, TimeUtility.Countdown(step.Study.Remaining));
        else if (isReady && step.Next!.CostInfo.Count > 0)
            studyBtn.Show(step.Next.CostInfo, 1);
        else if (step.Next is { } next)
            (hintLab.Text, hintLab.Colour) =
                (LanguageTool.GetText(LanguageConstant.SOCIETY_TECHNOLOGY_LEVEL_NOT_ENOUGH, next.UnlockLevel), Palette.Bad);
        else
            (hintLab.Text, hintLab.Colour) = (LanguageTool.GetText(LanguageConstant.SOCIETY_TECHNOLOGY_LEVEL_FULL), Palette.Good);
    }

    private void OnStudy()
    {
        // Next is worked out again here, since level and items may have changed after the last
        // draw. At the top level there is none, and the click does nothing.
        if (TechnologyStep.Of(row).Next is not { } next || !KnapsackManager.Instance.IsItemEnoughWithTip(next.CostInfo))
            return;
        // The same test greys the button in UpdateData; here it decides between a refusal and the
        // request.
        if (SocietyManager.Instance.IsStudyingAll())
            WeakTipCtrl.Refuse(Refused.TooMuchResearch);
        else
            studyBtn.SendOnce(() =>
                new SocketIOCommand(NetProtocol.ON_SOCIETY_TECHONLOGY_STUDY) { ["techId"] = row.TechId, ["level"] = next.Level }.Send());
    }

    private void OnSpeedUp() => SocietyTechnologyAcceleratePanel.Create(row);
}
