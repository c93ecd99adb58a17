namespace Sixways.Game.Story;

/// <summary>After a victory with fewer than three stars: the ways to do better. One that is not open yet says from when on.</summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    private Stars stars = null!;
    private UIEndlessList list = null!;

    public static UnFullstarPanel Create(int starCount)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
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
        Interface.Click(Interface.At(Pointer.Position, except: GetMaskPanel()!.Object));
    }
}
