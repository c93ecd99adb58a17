namespace Sixways.Game.Hero;

/// <summary>A window between the hero and the pages, for the thing picked on a page. The hero steps aside for it.</summary>
public abstract class HeroSidePanel : Component
{
    private const float Way = 40, Seconds = .18f;

    public bool IsOpen { get; private set; }

    private HeroDetailPanelCtrl? Window => Object.Above<HeroDetailPanelCtrl>();

    /// <summary>Shows the panel and has the page drawn again, which fills it.</summary>
    public void Open()
    {
        Window?.Redraw();
        if (IsOpen)
            return;
        (IsOpen, Object.Active) = (true, true);
        Window?.PlayOutAnim(this);
        Object.StopMotions();
        Object.GetOrAdd<Widget>().Alpha = 0;
        Transform.LocalPosition = new(Way, 0, 0);
        Motion.Fade(Object, 1, Seconds);
        Motion.Move(Object, default, Seconds).Ease(Ease.OutQuad);
    }

    internal void Hide()
    {
        (IsOpen, Object.Active) = (false, false);
        Window?.Redraw();
    }

    /// <summary>Outside the hero window the panel is a screen by itself.</summary>
    protected void OnClose()
    {
        if (Window is { } window)
            window.PlayBackAnim();
        else
            Object.Above<UIComponent>()?.End();
    }
}
