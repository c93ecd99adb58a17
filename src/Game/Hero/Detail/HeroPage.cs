namespace Sixways.Game.Hero;

/// <summary>One page of the hero window. It is made when it is first opened; the boxes of its template are those of the screen.</summary>
public abstract class HeroPage : Component
{
    private const float FadeSeconds = .15f;

    protected HeroDetailPanelCtrl Window { get; private set; } = null!;

    /// <summary>All pages but the first are drawn for owned heroes only.</summary>
    protected HeroInfo Hero => Window.mInfo!;

    /// <summary>Shows the window's hero as it is now. It is called after every change of hero, bag, gear or the player's level.</summary>
    public abstract void Draw();

    internal static HeroPage Create(string template, HeroDetailPanelCtrl window, SceneObject parent)
    {
        var made = ResourceManager.Instance.Load(template)!.Create(parent);
        made.Name = template;
        // The page's own panels were not there when the stack gave the window its depth.
        foreach (var panel in made.All<Panel>(hidden: true).Where(panel => panel.Depth <= window.GetDepth()))
            panel.Depth += window.GetDepth();
        var page = made.Get<HeroPage>()!;
        page.Window = window;
        return page;
    }

    internal void FadeIn()
    {
        Object.Active = true;
        Object.StopMotions();
        Object.GetOrAdd<Widget>().Alpha = 0;
        Motion.Fade(Object, 1, FadeSeconds);
    }
}
