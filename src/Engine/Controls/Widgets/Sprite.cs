namespace Sixways.Engine;

/// <summary>How a sprite's picture covers its rectangle. A picture with a border is always sliced.</summary>
public enum SpriteType { Simple, Sliced, Tiled, Filled, Advanced, Mirrored, Quarter, Custom }

/// <summary>Where a partly filled sprite begins; the round ones begin at the top.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Clockwise, Anticlockwise }

public enum Flip { None, Horizontal, Vertical, Both }

/// <summary>Shows a picture of the sprite index by its name. A name that the index lacks draws nothing and is no error.</summary>
public sealed class Sprite : Widget
{
    /// <summary>All atlases show the one index; a grey one draws it grey.</summary>
    public Atlas? Atlas { get; set => Restyle(ref field, value); }

    [SpriteName]
    public string SpriteName { get; set => Restyle(ref field, value ?? ""); } = "";
    public SpriteType Type { get; set => Restyle(ref field, value); }

    /// <summary>The share that is shown. A sliced bar keeps both its ends.</summary>
    public float Fill { get; set => Restyle(ref field, value.AsShare()); } = 1;

    public FillFrom FillFrom { get; set => Restyle(ref field, value); }
    public Flip Flip { get; set => Restyle(ref field, value); }
    public (Colour Top, Colour Bottom)? Gradient { get; set => Restyle(ref field, value); }
    public bool Grey { get; set => Restyle(ref field, value); }

    /// <summary>Cuts the circle that fits the rectangle.</summary>
    public bool Round { get; set => Restyle(ref field, value); }

    /// <summary>Adds its light to what lies below: glows and sparks.</summary>
    public bool Additive { get; set => Restyle(ref field, value); }

    /// <summary>Shown in place of <see cref="SpriteName"/> while a press lasts.</summary>
    [field: NotCopied]
    internal string? StandIn { get; set => Restyle(ref field, value); }

    /// <summary>Above 0 it shines under the pointer, below 0 it is darkened by a press.</summary>
    [field: NotCopied]
    internal float Light { get; set => Restyle(ref field, value); }

    public void SizeToPicture(float factor = 1)
    {
        if (SpriteIndex.Find(SpriteName) is { } frame)
            Size = new Vector2(frame.BodyWidth, frame.BodyHeight) * factor;
    }

    private protected override void Paint(Canvas canvas)
    {
        var name = StandIn ?? SpriteName;
        var rect = LocalRect;
        if (Fill <= 0 || rect.IsEmpty || SpriteIndex.Find(name, rect.Height) is not { } frame)
            return;
        if (!frame.IsSliced && Type != SpriteType.Tiled)
            frame = SpriteIndex.Find(name, rect.Height * canvas.Zoom) ?? frame;
        if (SpritePages.Of(frame) is not { } page)
            return;

        if (!Drifts)
            canvas.SnapAt(rect.Min);
        if (frame.Margin > 0)
            canvas.Body = rect.Placed(canvas.Matrix);
        var mirror = new Vector3(Flip is Flip.Horizontal or Flip.Both ? -1 : 1, Flip is Flip.Vertical or Flip.Both ? -1 : 1, 1);
        if (Flip != Flip.None)
            canvas.Matrix = Matrix4x4.CreateScale(mirror, new Vector3(rect.Centre, 0)) * canvas.Matrix;

        var shade = 1 + Math.Min(Light, 0);
        var tint = Tint * new Colour(shade, shade, shade);
        var (top, bottom) = Gradient ?? (Colour.White, Colour.White);
        var look = new Quad
        {
            Top = tint * top,
            Bottom = tint * bottom,
            Grey = Grey || frame.Grey || Atlas is { Grey: true },
            Round = Round,
            Additive = Additive,
        };
        new SpriteShape(this, canvas, page, frame, look).Paint();
        if (Light <= 0)
            return;
        var shine = tint.WithAlpha(Light);
        new SpriteShape(this, canvas, page, frame, look with { Top = shine, Bottom = shine, Additive = true }).Paint();
    }
}
