namespace Sixways.Game.Story;

/// <summary>After a victory with fewer than three stars: the ways to grow stronger that are open already.</summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    private Stars stars = null!;
    private UIEndlessList list = null!;

    public static UnFullstarPanel Create(int starCount)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
        panel.stars.Lit = starCount;
        var tips = StoryManager.Instance.GetFullStarStrategyDic().Values
            .Where(tip => tip.FunctionId == 0 || GotoFucManager.Instance.IsLevelFull(tip.FunctionId)).ToList();
        panel.list.Show(tips, (FullStarItem item, FullStarStrategyEntity row) => item.Init(row));
        return panel;
    }
}
