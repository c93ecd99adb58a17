namespace Sixways.Game.Story;

/// <summary>After a victory with fewer than three stars: the ways to do better. One that is not open yet says from when on.</summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    /// <summary>It comes by itself, so a press of its first moment was not meant for it.</summary>
    private const float SecondsToSee = 0.7f;

    private Stars stars = null!;
    private UIEndlessList list = null!;
    private SceneObject rest = null!;

    public static UnFullstarPanel Create(int starCount)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
        panel.stars.Lit = starCount;
        panel.After(SecondsToSee, () => panel.rest.Active = false, TimeKind.Real);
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
