namespace Sixways.Game.Story;

/// <summary>
/// After a victory with fewer than three stars: why, and what would help now.
/// </summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    private Stars stars = null!;
    private Label whyLab = null!, pastLab = null!, tipLab = null!;
    private Window window = null!;
    private UIEndlessList list = null!;
    private Action? covered;
    private bool isToGrow;

    /// <param name="covered">A press beside it has opened something. What it is told for lies below that.</param>
    public static UnFullstarPanel Create(int starCount, Action? covered = null)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
        panel.covered = covered;
        panel.stars.Lit = starCount;
        (panel.whyLab.Text, panel.pastLab.Text) = (FightReview.HealthKept, FightReview.GotPast);
        (panel.tipLab.Text, panel.isToGrow) = FightReview.AdviceAfterVictory;
        return panel;
    }

    /// <summary>Ways that lead nowhere now are not offered, and none to whoever should only play it in another way.</summary>
    protected override void DrawState()
    {
        list.Show([.. StoryManager.Instance.GetFullStarStrategyDic().Values.Where(row => isToGrow && FullStarItem.Helps(row))],
            (FullStarItem item, FullStarStrategyEntity row) => item.Init(row));
        window.EndAt(list, list.UsedHeight);
    }

    /// <summary>
    /// A press beside it is meant for the result, and counts there. One that meets nothing leaves it to be read.
    /// </summary>
    protected override void OnMaskClick()
    {
        if (IsMeantForBelow() && EndAndPressBelow())
            covered.Call();
    }
}
