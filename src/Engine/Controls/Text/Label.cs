using System.Text;

namespace Sixways.Engine;

/// <summary>Shows a text with colour codes, links and inline pictures. Its pivot also aligns the lines.</summary>
public sealed partial class Label : Widget
{
    /// <summary>Below this a text that must shrink is cut instead.</summary>
    private const int LeastShrunkSize = 11;

    private static readonly TextLayout Ruler = new();

    private readonly TextLayout layout = new();
    private Face face;
    private int fontSize = 18;
    private Overflow overflow;
    private bool faceGiven;
    private bool sizeGiven;
    private bool overflowGiven;
    [NotCopied] private bool laidOut;
    [NotCopied] private float shownSize;

    public string Text { get; set => Relay(ref field, value ?? ""); } = "";

    public Face Face
    {
        get => face;
        set
        {
            faceGiven = true;
            Relay(ref face, value);
        }
    }

    public int FontSize
    {
        get => fontSize;
        set
        {
            sizeGiven = true;
            Relay(ref fontSize, Math.Max(1, value));
        }
    }

    /// <summary>If not set: free; "tall" if the template sets a width, "shrinking" if it sets a box.</summary>
    public Overflow Overflow
    {
        get => overflow;
        set
        {
            overflowGiven = true;
            Relay(ref overflow, value);
        }
    }

    /// <summary>The distance of two lines in font sizes.</summary>
    public float LineHeight { get; set => Relay(ref field, value); } = 1.4f;

    /// <summary>When false, codes and symbols are shown as they are written.</summary>
    public bool ReadsMarkup { get; set => Relay(ref field, value); } = true;

    public Effect Effect { get; set => Restyle(ref field, value); }
    public Colour EffectColour { get; set => Restyle(ref field, value); } = Colour.Black;
    public Vector2 EffectDistance { get; set => Restyle(ref field, value); } = Vector2.One;
    public (Colour Top, Colour Bottom)? Gradient { get; set => Restyle(ref field, value); }

    /// <summary>Resets colour, effect and gradient, then sets its own. In a template the label's own values win.</summary>
    public LabelStyle Style
    {
        get;
        set
        {
            Apply(TextStyle.Of(value), Object.IsBeingBuilt ? TextStyle.Of(field) : null);
            field = value;
        }
    }

    /// <summary>The whole text as the player reads it: without codes, inline pictures as stars.</summary>
    public string Shown
    {
        get
        {
            Ruler.Read(Text, face, ReadsMarkup);
            var shown = new StringBuilder();
            foreach (var mark in Ruler.Marks)
                shown.Append(char.ConvertFromUtf32(mark.Letter.Code));
            return shown.ToString();
        }
    }

    /// <summary>Whether a clamped or shrunk label had to leave some of its text out.</summary>
    public bool IsCut => Laid.IsCut;

    /// <summary>The room that the text takes as it is shown, with all its lines.</summary>
    public Vector2 TextSize => new Vector2(Laid.Width, Laid.Lines * LineHeight) * shownSize;

    /// <summary>Set by the input that this label shows.</summary>
    internal Caret? Caret { get; set => Relay(ref field, value); }

    /// <summary>The size of the letters after shrinking.</summary>
    internal float ShownSize
    {
        get
        {
            _ = Size;
            return shownSize;
        }
    }

    internal TextLayout Laid
    {
        get
        {
            _ = Size;
            return layout;
        }
    }

    /// <summary>Makes what a player has typed show as it is, brackets included.</summary>
    public static string Plain(string typed) => Markup.Escape(typed);

    /// <summary>The size that a text would take in this label: wrapped at its width when it is tall, else unbroken.</summary>
    public Vector2 Measure(string text)
    {
        Ruler.Read(text, face, ReadsMarkup);
        Ruler.Wrap(overflow == Overflow.Tall ? Size.X / fontSize : float.MaxValue);
        return SizeOf(Ruler);
    }

    /// <summary>Moves a sign in front of the words, which are centred and stand in one line.</summary>
    public void PutBefore(Widget sign, float gap)
    {
        var words = Transform.LocalPosition;
        sign.Transform.LocalPosition = words with { X = words.X - (Measure(Text).X + sign.Width) / 2 - gap };
    }

    /// <summary>The key of the link at a point of the world; empty where there is none.</summary>
    public string LinkAt(Vector3 point)
    {
        var local = Transform.ToLocal(point).AsVector2();
        foreach (var mark in Laid.Marks)
        {
            if (mark.Link != null && CellOf(mark).Contains(local))
                return mark.Link;
        }
        return "";
    }

    /// <summary>The left end of a line at half its height, in the label's space.</summary>
    internal Vector2 LineStart(int line)
    {
        var (shares, pitch) = (Pivot.Shares(), ShownSize * LineHeight);
        var top = (1 - shares.Y) * pitch * layout.Lines;
        return new Vector2(-shares.X * layout.WidthOf(line) * shownSize, top - pitch * (line + .5f)) + (Caret?.Scroll ?? default);
    }

    /// <summary>The room that a letter takes in its line, in the label's space.</summary>
    internal Box CellOf(in Mark mark)
    {
        var start = LineStart(mark.Line);
        var pitch = shownSize * LineHeight;
        return new(start.X + mark.X * shownSize, start.Y - pitch / 2, mark.Letter.Advance * shownSize, pitch);
    }

    private protected override Vector2 Measured(Vector2 given)
    {
        if (laidOut)
            return given;
        laidOut = true;
        shownSize = fontSize;
        layout.Read(Text, face, ReadsMarkup);
        switch (Caret == null ? overflow : (Overflow?)null)
        {
            case Overflow.Free:
                layout.Wrap(float.MaxValue);
                return SizeOf(layout);
            case Overflow.Tall:
                layout.Wrap(given.X / fontSize);
                return given with { Y = SizeOf(layout).Y };
            case Overflow.Clamp or Overflow.Shrink:
                Fit(given, overflow == Overflow.Shrink ? LeastShrunkSize : fontSize);
                return given;
            default:
                layout.Wrap(Caret!.MultiLine ? given.X / fontSize : float.MaxValue, isBeingTyped: true);
                return given;
        }
    }

    private protected override void Resize(Vector2 value, bool withHeight)
    {
        if (!overflowGiven && Object.IsBeingBuilt)
            overflow = withHeight || overflow == Overflow.Shrink ? Overflow.Shrink : Overflow.Tall;
        base.Resize(value, withHeight);
        laidOut = false;
    }

    private protected override void Stretch(Vector2 span)
    {
        if (!overflowGiven)
            overflow = span.Y > 0 ? Overflow.Shrink : Overflow.Tall;
        base.Stretch(span);
    }

    private Vector2 SizeOf(TextLayout text) => new(MathF.Ceiling(text.Width * fontSize), MathF.Round(text.Lines * LineHeight * fontSize));

    private void Fit(Vector2 room, int leastSize)
    {
        for (; ; shownSize--)
        {
            // The first line needs no more than the height of its letters.
            var lines = Math.Max(1, 1 + (int)((room.Y - shownSize) / (shownSize * LineHeight)));
            layout.Wrap(room.X / shownSize);
            if (layout.Lines <= lines && !layout.SplitsWord)
                return;
            if (shownSize > leastSize)
                continue;
            layout.Cut(lines, room.X / shownSize, Typefaces.Of(face, new Rune('…')));
            return;
        }
    }

    /// <param name="before">While a template is read: only values that are still this style's are replaced.</param>
    private void Apply(TextStyle style, TextStyle? before)
    {
        if (before == null || Tint == before.Colour)
            Colour = style.Colour.WithAlpha(Alpha);
        if (before == null || Effect == before.Effect)
            Effect = style.Effect;
        if (before == null || EffectColour == before.EffectColour)
            EffectColour = style.EffectColour;
        if (before == null || EffectDistance == new Vector2(before.Distance))
            EffectDistance = new(style.Distance);
        if (before == null)
            Gradient = null;
        if (style.Voice is { } voice)
        {
            Relay(ref face, before != null && faceGiven ? face : voice.Face);
            Relay(ref fontSize, before != null && sizeGiven ? fontSize : voice.Size);
        }
        else if (before == null)
        {
            Overflow = Overflow.Free;
        }
    }

    private void Relay<T>(ref T held, T value) => laidOut &= !Restyle(ref held, value);
}
