namespace Sixways.Engine;

/// <summary>A group of widgets with a depth of its own, which may clip its content.</summary>
public sealed class Panel : Component, IFading
{
    /// <summary>Raised inside the call by every change of the clip or its offset.</summary>
    public event Action<Panel>? ClipMoved;

    public int Depth { get; set => Reorder(ref field, value); }

    /// <summary>Counts before the depth.</summary>
    public int SortingOrder { get; set => Reorder(ref field, value); }

    /// <summary>While set, nothing in the panel takes touches.</summary>
    public bool Resting { get; set => Reorder(ref field, value); }

    public float Alpha { get; set => field = value.AsShare(); } = 1;

    /// <summary>How large the panel and those in it are drawn, around the screen's middle. Their places and touches don't change.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>X and Y are the clip's middle, not its corner. Without width or height nothing is clipped.</summary>
    public Box Clip { get; set => MoveClip(ref field, value); }

    public Vector2 ClipOffset { get; set => MoveClip(ref field, value); }

    /// <summary>How many units inside the clip's edges the widgets fade out.</summary>
    public Vector2 Soft { get; set; }

    /// <summary>Kept for screens that set it; anchors follow the clip's offset in any case.</summary>
    public bool AnchorOffset { get; set; }

    public Vector2 Size => Clips ? Clip.Size : Screen.Size;

    /// <summary>What the panel shows, in its own space.</summary>
    public Box LocalRect => Box.Around(Clips ? Clip.Min + ClipOffset : Vector2.Zero, Size);

    /// <summary>Bottom left, top left, top right, bottom right, in the world.</summary>
    public Vector3[] Corners => Transform.CornersOf(LocalRect);

    internal bool Clips => !Clip.IsEmpty;

    /// <summary>What this panel and all above it leave to be seen; null when none of them clips.</summary>
    internal Box? WorldClip
    {
        get
        {
            var outer = Outer?.WorldClip;
            if (!Clips)
                return outer;
            var own = LocalRect.Placed(Transform.Matrix);
            return outer?.Intersect(own) ?? own;
        }
    }

    internal float WorldZoom => Zoom * (Outer?.WorldZoom ?? 1);

    internal Vector2 WorldSoft => Clips ? Soft * Vector2.Abs(Transform.Scale.AsVector2()) : Outer?.WorldSoft ?? default;

    private Panel? Outer => Object.Parent?.Above<Panel>();

    private static void Reorder<T>(ref T held, T value) where T : IEquatable<T>
    {
        if (!held.Equals(value))
            SceneObject.TreeChanged();
        held = value;
    }

    private void MoveClip<T>(ref T held, T value) where T : IEquatable<T>
    {
        if (held.Equals(value))
            return;
        held = value;
        ClipMoved.Call(this);
    }
}
