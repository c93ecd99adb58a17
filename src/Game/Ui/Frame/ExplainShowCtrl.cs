namespace Sixways.Game.Ui;

/// <summary>
/// Shows one of the explanation pages by its number; without such a page, only its button. A page with a close mark of its own needs none.
/// </summary>
public sealed class ExplainShowCtrl : UIComponent
{
    private const string PATH = "ExplainShowPanel", PATH_OTHER = "ExplainShowIndex{0}";

    private SceneObject pos = null!, confirmBtn = null!;

    public static ExplainShowCtrl Create(int id)
    {
        var screen = Create<ExplainShowCtrl>(PATH);
        if (Resources.Load<Template>(string.Format(PATH_OTHER, id))?.Create(screen.pos).Below<CloseMark>() is { } closeBtn)
        {
            closeBtn.SetClick(screen.End);
            screen.confirmBtn.Active = false;
        }
        return screen;
    }
}
