namespace Sixways.Game.Story;

/// <summary>After a victory with fewer than three stars: the ways to grow stronger.</summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    private Stars stars = null!;
    private UIEndlessList list = null!;

    public static UnFullstarPanel Create(int starCount)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
        panel.stars.Lit = starCount;
        panel.list.Show([.. StoryManager.Instance.GetFullStarStrategyDic().Values],
            (FullStarItem item, FullStarStrategyEntity row) => item.Init(row));
        return panel;
    }
}
