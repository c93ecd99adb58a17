namespace Sixways.Game.Story;

/// <summary>One way to grow stronger. It leads to its function, if it has one.</summary>
public sealed class FullStarItem : Component
{
    private Sprite icon = null!;
    private Label nameLab = null!, descLab = null!;
    private SceneObject arrow = null!;
    private int functionId;

    public void Init(FullStarStrategyEntity row)
    {
        (functionId, icon.SpriteName) = (row.FunctionId, row.Icon);
        (nameLab.Text, descLab.Text) = (LanguageTool.GetText(row.Name), LanguageTool.GetText(row.Desc));
        arrow.Active = functionId != 0;
    }

    private void OnOpenWnd()
    {
        if (functionId != 0)
            GotoFucManager.Instance.GotoFunctionOfId(functionId);
    }
}
