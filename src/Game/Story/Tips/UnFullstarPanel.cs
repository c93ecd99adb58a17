namespace Sixways.Game.Story;

/// <summary>After a victory with fewer than three stars: the ways to do better. One that is not open yet says from when on.</summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    private Stars stars = null!;
    private UIEndlessList list = null!;
    private Action? covered;

    /// <param name="covered">A press beside it has opened something. What it is told for lies below that.</param>
    public static UnFullstarPanel Create(int starCount, Action? covered = null)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
        panel.covered = covered;
        panel.stars.Lit = starCount;
        return panel;
    }

    protected override void DrawState()
    {
        FullStarStrategyEntity[] tips = [.. StoryManager.Instance.GetFullStarStrategyDic().Values];
        list.Show(tips, (FullStarItem item, FullStarStrategyEntity row) => item.Init(row));
    }

    /// <summary>A press beside it is meant for the result, and counts there.</summary>
    protected override void OnMaskClick()
    {
        End();
        var stack = UIManager.GetInstance();
        var result = stack.PeakUIComponent();
        Interface.Click(Interface.At(Pointer.Position, except: GetMaskPanel()!.Object));
        if (stack.PeakUIComponent() != result)
            covered.Call();
    }
}
