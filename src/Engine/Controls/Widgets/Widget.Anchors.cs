namespace Sixways.Engine;

public partial class Widget
{
    private static readonly PerApplication<List<Widget>> Anchored = new(() => []);

    [NotCopied] private Box? anchoredTo;

    /// <summary>
    /// Left, bottom, right and top as shares of the nearest widget or panel above, which it follows from then on. If two opposite edges are
    /// equal, it keeps its own size and its origin is placed there.
    /// </summary>
    public Vector4? Anchors
    {
        get;
        set
        {
            field = value;
            FollowAnchors();
        }
    }

    /// <summary>Units that are added to the anchored left, bottom, right and top edge.</summary>
    public Vector4 Offsets
    {
        get;
        set
        {
            field = value;
            FollowAnchors();
        }
    }

    public void Anchor(float left, float bottom, float right, float top) => Anchors = new(left, bottom, right, top);

    internal void ApplyAnchors()
    {
        if (Anchors is not { } shares)
            return;
        var host = HostRect();
        anchoredTo = host;
        var min = host.Min + host.Size * new Vector2(shares.X, shares.Y) + new Vector2(Offsets.X, Offsets.Y);
        var max = host.Min + host.Size * new Vector2(shares.Z, shares.W) + new Vector2(Offsets.Z, Offsets.W);
        var span = max - min;
        if (span != Vector2.Zero)
            Stretch(span);
        Transform.LocalPosition = new(min + span * Pivot.Shares(), Transform.LocalPosition.Z);
    }

    protected override void OnActivated() => FollowAnchors();

    /// <summary>Takes the size between its anchors; a side of 0 is not anchored.</summary>
    private protected virtual void Stretch(Vector2 span) => Size = new(span.X > 0 ? span.X : size.X, span.Y > 0 ? span.Y : size.Y);

    [StageWork(Stage.Layout, order: 1)]
    private static void FollowHosts()
    {
        Anchored.Value.RemoveAll(static widget => !widget.ActiveAndEnabled || widget.Anchors == null);
        foreach (var widget in Anchored.Value)
        {
            if (widget.HostRect() != widget.anchoredTo)
                widget.ApplyAnchors();
        }
    }

    private void FollowAnchors()
    {
        if (Anchors == null || Object.IsBeingBuilt)
            return;
        Anchored.Value.AddByAge(this);
        ApplyAnchors();
    }

    /// <summary>In the space of the object's parent. Local values only, so that a screen may be scaled to nothing as it opens.</summary>
    private Box HostRect()
    {
        var toHost = Matrix4x4.Identity;
        for (var above = Object.Parent; above != null; above = above.Parent)
        {
            if ((above.Get<Widget>()?.LocalRect ?? above.Get<Panel>()?.LocalRect) is { } rect)
                return !toHost.IsIdentity && Matrix4x4.Invert(toHost, out var back) ? rect.Placed(back) : rect;
            toHost *= Extent.ToParent(above);
        }
        return Box.Around(-toHost.Translation.AsVector2(), Screen.Size);
    }
}
