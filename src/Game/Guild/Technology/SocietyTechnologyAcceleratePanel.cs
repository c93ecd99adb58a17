/*
 * Shows how far one study has come and the items that shorten it. DrawState works out a new
 * TechnologyStep from config at each draw and hands that same step to the item rows, so that they
 * and the bar agree. A change in the knapsack and a timer of one second ask for the draws.
 */
namespace Sixways.Game.Guild;

/// <summary>A study that is running, and what helps it along.</summary>
public sealed class SocietyTechnologyAcceleratePanel : UIComponent
{
    private const string GUI_PATH = "SocietyTechnologyAcceleratePanel";

    private DialogFrame frame = null!;
    private Sprite icon = null!;
    private Label effectLab = null!, nextLab = null!;
    private Progress bar = null!;
    private AccelerateItem[] kinds = [];
    private TechnologyEntity config = null!;

    public static SocietyTechnologyAcceleratePanel Create(TechnologyEntity config)
    {
        var panel = Create<SocietyTechnologyAcceleratePanel>(GUI_PATH);
        // DrawState reads config, so the first draw has to come after this.
        panel.config = config;
        return panel;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        RedrawOn(Stale, SceneEvent.ON_KNAPSACK_CHANGE);
        // The study ends with the clock, and no message.
        Repeat(1, 1, Stale);
    }

    protected override void DrawState()
    {
        var step = TechnologyStep.Of(config);
        frame.Text = $"{LanguageTool.GetText(config.Name)}  Lv.{step.Level}";
        (icon.SpriteName, effectLab.Text, nextLab.Text) = (config.Icon, step.Effect, step.NextEffect);
        // Rows of the table beyond the places on the panel are left out, which keeps the index
        // within kinds.
        foreach (var (place, row) in SocietyManager.Instance.Rows.SpeedUps.Take(kinds.Length).Index())
            kinds[place].SetInfo(row, step);
        // Done gives 0 at the top level, where no next level exists, so an ended study is set to
        // full here.
        bar.Value = step.IsRunning ? step.Done : 1;
        bar.Text = step.IsRunning
            ? TimeUtility.Countdown(step.Study.Remaining)
            : LanguageTool.GetText(LanguageConstant.SOCIETY_TECHNOLOGY_ACCELERATE_OVER);
    }
}
