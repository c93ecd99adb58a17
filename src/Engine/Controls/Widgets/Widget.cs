namespace Sixways.Engine;

/// <summary>A rectangle of the interface: the base of labels, sprites and pictures, and alone an invisible frame.</summary>
public partial class Widget : Component, IRectangular, IFading
{
    /// <summary>How far shadows and edges reach beyond the rectangle at most.</summary>
    private const float Overhang = 24;

    private Vector2 size = new(100);
    private Colour colour = Colour.White;
    private Canvas? canvas;
    [NotCopied] private (int Place, int Glyphs, float Alpha, float PixelScale) painted;

    public int Width
    {
        get => (int)MathF.Round(Size.X);
        set => Resize(size with { X = value }, withHeight: false);
    }

    public int Height
    {
        get => (int)MathF.Round(Size.Y);
        set => Resize(size with { Y = value }, withHeight: true);
    }

    public Vector2 Size
    {
        get => size = Measured(size);
        set => Resize(value, withHeight: true);
    }

    /// <summary>Within a panel, greater depths lie on top; equal ones follow the tree.</summary>
    public int Depth
    {
        get;
        set
        {
            if (field != value)
                SceneObject.TreeChanged();
            field = value;
        }
    }

    public Colour Colour
    {
        get => colour;
        set => Restyle(ref colour, value);
    }

    /// <summary>The alpha of <see cref="Colour"/>; it multiplies everything below.</summary>
    public float Alpha
    {
        get => colour.A;
        set => colour = colour.WithAlpha(value.AsShare());
    }

    /// <summary>A new pivot leaves the picture and the children where they are, and moves the origin.</summary>
    public Pivot Pivot
    {
        get;
        set
        {
            if (!Object.IsBeingBuilt)
                MoveOrigin((value.Shares() - field.Shares()) * Size);
            Restyle(ref field, value);
        }
    } = Pivot.Centre;

    /// <summary>Lets it stand between pixels: less sharp, but what moves slowly does not go in steps.</summary>
    public bool Drifts { get; set => Restyle(ref field, value); }

    public Box LocalRect => Box.Between(-Pivot.Shares() * Size, (Vector2.One - Pivot.Shares()) * Size);

    /// <summary>Bottom left, top left, top right, bottom right, in the world.</summary>
    public Vector3[] Corners => Transform.CornersOf(LocalRect);

    public Vector3 Centre => Transform.ToWorld(new(LocalRect.Centre, 0));

    [field: NotCopied]
    internal int TreeIndex { get; set; }

    /// <summary>The colour without its alpha, which the canvas brings along from above.</summary>
    private protected Colour Tint => colour.WithAlpha(1);

    internal void Draw(DrawList list, Box seen, Vector2 shift, float alpha)
    {
        var now = (Transform.Version, GlyphPages.Generation, alpha, list.PixelScale);
        if (now != painted)
        {
            if (!LocalRect.Grown(new(Overhang)).Placed(Transform.Matrix).Overlaps(seen))
                return;
            painted = now;
            canvas ??= new();
            canvas.Begin(Transform.Matrix, shift, alpha, list.PixelScale);
            Paint(canvas);
        }
        canvas!.HandTo(list);
    }

    internal void Repaint() => painted = default;

    private protected virtual void Paint(Canvas canvas) { }

    /// <summary>The size that it takes when it was given this one.</summary>
    private protected virtual Vector2 Measured(Vector2 given) => given;

    private protected virtual void Resize(Vector2 value, bool withHeight)
    {
        if (Restyle(ref size, Vector2.MaxNumber(value, Vector2.Zero)))
            OnResized();
    }

    /// <summary>After it was given another size.</summary>
    protected virtual void OnResized() { }

    /// <summary>Sets a value that shows in the picture; true when it is a new one.</summary>
    private protected bool Restyle<T>(ref T held, T value)
    {
        if (EqualityComparer<T>.Default.Equals(held, value))
            return false;
        held = value;
        Repaint();
        return true;
    }

    private void MoveOrigin(Vector2 by)
    {
        var local = new Vector3(by, 0);
        Transform.LocalPosition += Vector3.Transform(local * Transform.LocalScale, Transform.LocalRotation);
        foreach (var child in Object.ChildArray)
            child.Transform.LocalPosition -= local;
    }
}
