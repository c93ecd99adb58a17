namespace Sixways.Game.Story;

/// <summary>
/// After a victory with fewer than three stars: why, and the ways to do better. One that is not open yet says from when on.
/// </summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    private const int MostNames = 2;

    private Stars stars = null!;
    private Label whyLab = null!, pastLab = null!;
    private UIEndlessList list = null!;
    private Action? covered;

    /// <param name="covered">A press beside it has opened something. What it is told for lies below that.</param>
    public static UnFullstarPanel Create(int starCount, Action? covered = null)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
        panel.covered = covered;
        panel.stars.Lit = starCount;
        panel.TellWhy(BattleManager.Instance.agentManager);
        return panel;
    }

    protected override void DrawState()
    {
        FullStarStrategyEntity[] tips = [.. StoryManager.Instance.GetFullStarStrategyDic().Values];
        list.Show(tips, (FullStarItem item, FullStarStrategyEntity row) => item.Init(row));
    }

    /// <summary>How much health was left, and who took the rest: the worst first.</summary>
    private void TellWhy(AgentManager fight)
    {
        whyLab.Text = fight.mainHeroAgent is { } lord
            ? LanguageTool.GetText("full_star_kept", (int)(lord.ShareLeft * 100))
            : LanguageTool.GetText("full_star_rule");
        var past = fight.Arrived.GroupBy(static stray => LanguageTool.GetText(stray.name))
            .OrderByDescending(static kind => kind.Sum(stray => stray.GetAttack()))
            .Select(static kind => kind.Count() > 1 ? $"{kind.Count()} × {kind.Key}" : kind.Key).ToList();
        pastLab.Text = past.Count == 0 ? ""
            : LanguageTool.GetText("full_star_past", string.Join(", ", past.Take(MostNames)) + (past.Count > MostNames ? " …" : ""));
    }

    /// <summary>A press beside it is meant for the result, and counts there.</summary>
    protected override void OnMaskClick()
    {
        if (EndAndPressBelow())
            covered.Call();
    }
}
