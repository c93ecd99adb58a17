namespace Sixways.Game.Ui;

/// <summary>Shows one of the explanation pages by its number; without such a page, only its button.</summary>
public sealed class ExplainShowCtrl : UIComponent
{
    private const string PATH = "ExplainShowPanel", PATH_OTHER = "ExplainShowIndex{0}";

    private SceneObject pos = null!;

    public static ExplainShowCtrl Create(int id)
    {
        var screen = Create<ExplainShowCtrl>(PATH);
        Resources.Load<Template>(string.Format(PATH_OTHER, id))?.Create(screen.pos);
        return screen;
    }
}
