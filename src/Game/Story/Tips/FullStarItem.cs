namespace Sixways.Game.Story;

/// <summary>A way to grow stronger, which leads to its function.</summary>
public sealed class FullStarItem : Component
{
    private Sprite icon = null!;
    private Label nameLab = null!;
    private HoverTip desc = null!;
    private int functionId;

    /// <summary>Whether the player can do something there at once.</summary>
    public static bool Helps(FullStarStrategyEntity row) => WayToGrow.Helps((WndType)row.FunctionId);

    public void Init(FullStarStrategyEntity row)
    {
        functionId = row.FunctionId;
        icon.SpriteName = row.Icon;
        (nameLab.Text, desc.Text) = (LanguageTool.GetText(row.Name), LanguageTool.GetText(row.Desc));
    }

    private void OnOpenWnd() => GotoFucManager.Instance.GotoFunctionOfId(functionId);
}
