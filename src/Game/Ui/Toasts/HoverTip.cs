namespace Sixways.Game.Ui;

/// <summary>Explains in a line what the pointer rests on.</summary>
public sealed class HoverTip : Component
{
    private const float RestSeconds = 0.45f, FadeSeconds = 0.12f, Gap = 34, CaptionRoom = 24, Margin = 10;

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
        // What only comes to lie under a pointer that rests where it has clicked wasn't asked for.
        if (isOver && Text != "" && Pointer.Position != Pointer.LastRelease.Place)
            After(RestSeconds, Show, TimeKind.Real);
    }

    private void Show()
    {
        var stack = UIManager.GetInstance();
        shown = SceneObject.Create("hoverTip", stack.GetUIAnchor());
        shown.Add<Panel>();
        var band = SceneObject.Create("band", shown).Add<ToastBand>();
        (band.IsQuiet, band.Text) = (true, Text);
        stack.CreateTopLayer(shown);
        band.Transform.LocalPosition = new(PlaceFor(band), 0);
        band.Alpha = 0;
        Motion.Fade(band.Object, 1, FadeSeconds);
    }

    /// <summary>Below what it explains, or above in the lower half of the screen.</summary>
    private Vector2 PlaceFor(ToastBand band)
    {
        var corners = Object.Get<Widget>()!.Corners;
        var (low, high) = (Local(corners[0]), Local(corners[2]));
        var below = Gap + (Object.Get<MenuButton>() is null ? 0 : CaptionRoom);
        var place = new Vector2((low.X + high.X) / 2, low.Y > 0 ? low.Y - below : high.Y + Gap);
        var room = (Screen.Size - band.Size) / 2 - new Vector2(Margin);
        return Vector2.Clamp(place, -room, room);

        Vector2 Local(Vector3 corner) => shown!.Transform.ToLocal(corner).AsVector2();
    }
}
