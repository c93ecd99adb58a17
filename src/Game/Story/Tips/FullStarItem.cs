namespace Sixways.Game.Story;

/// <summary>One way to grow stronger. It leads to its function, if it has one, and has a dot when that would help at once.</summary>
public sealed class FullStarItem : Component
{
    private Card card = null!;
    private Sprite icon = null!, arrow = null!;
    private Label nameLab = null!;
    private HoverTip desc = null!;
    private int functionId;

    public void Init(FullStarStrategyEntity row)
    {
        functionId = row.FunctionId;
        var isOpen = functionId == 0 || GotoFucManager.Instance.IsLevelFull(functionId);
        (icon.SpriteName, icon.Grey) = (row.Icon, !isOpen);
        (nameLab.Text, desc.Text) = (LanguageTool.GetText(row.Name), LanguageTool.GetText(row.Desc));
        arrow.SpriteName = functionId == 0 ? "" : isOpen ? "sign_arrow" : "sign_lock";
        card.Red = functionId != 0 && RedDots.Instance.IsLit((WndType)functionId);
    }

    private void OnOpenWnd()
    {
        if (functionId != 0)
            GotoFucManager.Instance.GotoFunctionOfId(functionId);
    }
}
