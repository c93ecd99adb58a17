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
        canvas.Add(Texture, canvas.Place(LocalRect, Texture.Whole, Tint) with { Grey = Grey });
    }
}
