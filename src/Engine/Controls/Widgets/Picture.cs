namespace Sixways.Engine;

/// <summary>Shows a whole texture: a scenery, an illustration, a captured screen.</summary>
public sealed class Picture : Widget
{
    public Texture? Texture
    {
        get;
        set
        {
            Restyle(ref field, value);
            Name = value?.Name ?? "";
        }
    }

    /// <summary>The name that the picture was loaded by; empty without one.</summary>
    public string Name { get; private set; } = "";

    public bool Grey { get; set => Restyle(ref field, value); }

    /// <summary>Fills the box without distorting the picture; what doesn't fit is cut off.</summary>
    public bool Cut { get; set => Restyle(ref field, value); }

    /// <summary>The point of a cut picture that is in the middle if possible, from 0,0 at its lower left to 1,1.</summary>
    public Vector2 Focus { get; set => Restyle(ref field, value); } = new(.5f);

    /// <summary>How much a cut picture is enlarged.</summary>
    public float Zoom { get; set => Restyle(ref field, value); } = 1;

    /// <summary>False for a missing picture; the old one stays then.</summary>
    public bool Load(string name)
    {
        if (Resources.Load<Texture>(name) is not { } found)
            return false;
        Texture = found;
        Name = name;
        return true;
    }

    public void SizeToPicture(float factor = 1)
    {
        if (Texture != null)
            Size = Texture.Whole.Size * factor;
    }

    private protected override void Paint(Canvas canvas)
    {
        if (Texture == null)
            return;
        if (!Drifts)
            canvas.SnapAt(LocalRect.Min);
        canvas.Add(Texture, canvas.Place(LocalRect, Cut ? Shown(Texture.Whole.Size) : Texture.Whole, Tint) with { Grey = Grey });
    }

    /// <summary>The part of a picture of this size that is shown, counted from its upper left.</summary>
    private Box Shown(Vector2 whole)
    {
        var size = Size * (MathF.Min(whole.X / Width, whole.Y / Height) / MathF.Max(1, Zoom));
        var corner = new Vector2(Focus.X, 1 - Focus.Y) * whole - size / 2;
        return Box.Between(Vector2.Zero, size).Moved(Vector2.Clamp(corner, Vector2.Zero, whole - size));
    }
}
