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

    public TipNote? Note { get; set; }

    public bool IsEmpty => Text == "" && Note == null;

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
        if (isOver && !Pointer.Held && !IsEmpty && Pointer.IsAsking)
            After(RestSeconds, Show, TimeKind.Real);
    }

    private void Show()
    {
        var corners = Object.Below<Widget>()!.Corners;
        shown = Tell(Text, corners[0].AsVector2(), corners[2].AsVector2(), Object.Get<MenuButton>() is null ? 0 : CaptionRoom, Note);
    }

    /// <summary>Shows a text below what it explains, or above in the lower half of the screen.</summary>
    /// <param name="low">The lower left corner of what is explained, in the interface's world.</param>
    /// <param name="captionRoom">What is written below that corner.</param>
    internal static SceneObject Tell(
        string text, Vector2 low, Vector2 high, float captionRoom = 0, TipNote? note = null) => Tell(text, size =>
    {
        // However many lines there are, what they explain stays in sight.
        var away = Gap + size.Y / 2;
        return new((low.X + high.X) / 2, low.Y > 0 ? low.Y - away - captionRoom : high.Y + away);
    }, note);

    /// <param name="placeFor">Gets the size of the tip, and tells its middle in the interface's world.</param>
    internal static SceneObject Tell(string text, Func<Vector2, Vector2> placeFor, TipNote? note = null)
    {
        var stack = UIManager.GetInstance();
        // One tip is read at a time.
        stack.GetUIAnchor().Child(Name)?.Destroy();
        var shown = SceneObject.Create(Name, stack.GetUIAnchor());
        shown.Add<Panel>();
        var band = SceneObject.Create("band", shown).Add<ToastBand>();
        (band.IsQuiet, band.Text, band.Note) = (true, text, note);
        stack.CreateTopLayer(shown);
        var room = (Screen.Size - band.Size) / 2 - new Vector2(Margin);
        band.Transform.LocalPosition = new(Vector2.Clamp(placeFor(band.Size), -room, room), 0);
        band.Alpha = 0;
        Motion.Fade(band.Object, 1, FadeSeconds);
        return shown;
    }
}
