/*
 * Shows a one-line tip beside a control once the pointer has rested there. OnHover first clears a
 * visible or waiting tip, then may schedule Show. The tip hangs under the shared UI anchor and not
 * under its control, so a press or deactivation has to remove it explicitly.
 */
namespace Sixways.Game.Ui;

/// <summary>Explains in a line what the pointer rests on.</summary>
public sealed class HoverTip : Component
{
    internal const float RestSeconds = 0.45f;

    private const string Name = "hoverTip";
    private const float FadeSeconds = 0.12f, Gap = 17, CaptionRoom = 24, Margin = 10;

    private SceneObject? shown;

    /// <summary>Empty for none.</summary>
    public string Text { get; set; } = "";

    [TextKey]
    public string Key
    {
        get;
        set => Text = LanguageTool.GetText(field = value);
    } = "";

    protected override void OnCreated()
    {
        ClickListener.Of(Object).Hovering += OnHover;
        ClickListener.Of(Object).Press += (_, _) => OnHover(false);
    }

    protected override void OnDeactivated() => OnHover(false);

    private void OnHover(bool isOver)
    {
        Cancel(Show);
        shown?.Destroy();
        shown = null;
        // Whoever holds something is told more.
        if (isOver && !Pointer.Held && Text != "" && Pointer.IsAsking)
            After(RestSeconds, Show, TimeKind.Real);
    }

    /// <summary>Below what it explains, or above in the lower half of the screen.</summary>
    private void Show()
    {
        var stack = UIManager.GetInstance();
        // One tip is read at a time.
        stack.GetUIAnchor().Child(Name)?.Destroy();
        shown = SceneObject.Create(Name, stack.GetUIAnchor());
        shown.Add<Panel>();
        var band = SceneObject.Create("band", shown).Add<ToastBand>();
        (band.IsQuiet, band.Text) = (true, Text);
        stack.CreateTopLayer(shown);
        var corners = Object.Below<Widget>()!.Corners;
        var (low, high, away) = (corners[0], corners[2], Gap + band.Height / 2f);
        var captionRoom = Object.Get<MenuButton>() is null ? 0 : CaptionRoom;
        // Y counts upwards from the middle of the screen. With a band 40 high, away is 17 + 20 =
        // 37: a control whose lower edge is at 100 gets its tip at 63, or at 39 with a caption.
        var place = new Vector2((low.X + high.X) / 2, low.Y > 0 ? low.Y - away - captionRoom : high.Y + away);
        // Bounds the band's centre, not its edges: a screen 1000 wide and a band 300 wide leave
        // 340 to either side.
        var room = (Screen.Size - band.Size) / 2 - new Vector2(Margin);
        band.Transform.LocalPosition = new(Vector2.Clamp(place, -room, room), 0);
        band.Alpha = 0;
        Motion.Fade(band.Object, 1, FadeSeconds);
    }
}
