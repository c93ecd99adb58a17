namespace Sixways.Game.Story;

/// <summary>A way to grow stronger, which leads to its function.</summary>
public sealed class FullStarItem : Component
{
    private Sprite icon = null!;
    private Label nameLab = null!;
    private HoverTip desc = null!;
    private int functionId;

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>Whether the player can do something there at once that would have helped.</summary>
    public static bool Helps(FullStarStrategyEntity row) =>
        WayToGrow.HelpsNow((WndType)row.FunctionId, Battle.agentManager.Fought, Battle.plan.HasBoss);

    public void Init(FullStarStrategyEntity row)
    {
        functionId = row.FunctionId;
        icon.SpriteName = row.Icon;
        var step = WayToGrow.StepOf((WndType)functionId, Battle.agentManager.Fought, Battle.plan.HasBoss);
        (nameLab.Text, desc.Text) = (step?.Text ?? LanguageTool.GetText(row.Name), step?.Advice ?? LanguageTool.GetText(row.Desc));
    }

    private void OnOpenWnd()
    {
        foreach (var page in WayToGrow.PagesOf((WndType)functionId, Battle.agentManager.Fought, Battle.plan.HasBoss))
            GotoFucManager.Instance.GotoFunctionOfId(page.Id, page.Values);
    }
}
