namespace Sixways.Engine;

public enum Movement { Horizontal, Vertical, Unrestricted }

/// <summary>
/// Scrolls what its panel clips: the object moves one way and the clip's offset the other.
/// The start is where the template has put the content, unless some of it lies before the clip.
/// </summary>
public sealed partial class ScrollView : Component
{
    private const float NearEnough = .5f;

    private (string Name, Box Places)? limits;
    [NotCopied] private (int Tree, int Frame)? measured;
    [NotCopied] private Box? content;
    [NotCopied] private float springStrength;
    private Action? springDone;

    public event Action? DragStarted;
    public event Action? DragFinished;
    public event Action? MomentumMoved;

    /// <summary>Raised when the view has come to rest after a drag or the wheel.</summary>
    public event Action? Stopped;

    public Movement Movement { get; set; } = Movement.Vertical;

    /// <summary>Whether the view comes back when it is moved beyond its content.</summary>
    public bool KeepInside { get; set; } = true;

    /// <summary>Whether content that fits the view stays still under a drag.</summary>
    public bool OnlyIfNeeded { get; set; } = true;

    /// <summary>Whether there is more content than the view shows.</summary>
    public bool CanScroll => (Offsets.Size * Axes).Length() > NearEnough;

    /// <summary>Whether there is more before and after what the view shows now.</summary>
    public (bool Before, bool After) Hidden
    {
        get
        {
            const float Unseen = 12;
            var (at, inside) = (Panel.ClipOffset, Offsets);
            return Movement == Movement.Horizontal
                ? (at.X > inside.Left + Unseen, at.X < inside.Right - Unseen)
                : (at.Y < inside.Top - Unseen, at.Y > inside.Bottom + Unseen);
        }
    }

    /// <summary>The local position that the last spring was sent to.</summary>
    [field: NotCopied]
    public Vector3 SpringTarget { get; private set; }

    /// <summary>The size of the panel's clip, so that a template's box is what the view shows.</summary>
    public Vector2 Size
    {
        get => Panel.Size;
        set => Panel.Clip = Panel.Clip with { Width = value.X, Height = value.Y };
    }

    public Panel Panel => Object.GetOrAdd<Panel>();

    /// <summary>1 for each direction in which it moves.</summary>
    internal Vector2 Axes => new(Movement == Movement.Vertical ? 0 : 1, Movement == Movement.Horizontal ? 0 : 1);

    /// <summary>The clip offsets at which the view stays inside its content; the start is the upper left one.</summary>
    private Box Offsets
    {
        get
        {
            if (measured != (SceneObject.TreeVersion, Clock.Frame))
                content = Extent.Below(Object);
            measured = (SceneObject.TreeVersion, Clock.Frame);
            if (content is not { } all)
                return default;
            var view = Box.Around(Panel.Clip.Min, Panel.Size);
            var (left, top) = (Math.Min(0, all.Left - view.Left), Math.Max(0, all.Top - view.Top));
            var beyond = new Vector2(all.Right - view.Right, view.Bottom - all.Bottom);
            var right = beyond.X > left + NearEnough ? beyond.X + Panel.Soft.X : left;
            var bottom = -beyond.Y < top - NearEnough ? -beyond.Y - Panel.Soft.Y : top;
            return Box.Between(new(left, bottom), new(right, top));
        }
    }

    /// <summary>The move that would bring the view back inside its content.</summary>
    private Vector2 WayBack =>
        KeepInside && Offsets is var inside ? WayTo(Vector2.Clamp(Panel.ClipOffset, inside.Min, inside.Max)) : default;

    private Vector2 OwnScale => Transform.LocalScale is { X: not 0, Y: not 0 } scale ? scale.AsVector2() : Vector2.One;

    /// <summary>Goes to the start.</summary>
    public void Reset() => SetAmount(0, 0);

    /// <summary>Jumps to a share of the way: 0 is the left or upper end, 1 the other.</summary>
    public void SetAmount(float x, float y)
    {
        Halt();
        measured = null;
        var inside = Offsets;
        Shift(WayTo(new(inside.Left + inside.Width * x.AsShare(), inside.Top - inside.Height * y.AsShare())));
    }

    /// <summary>Moves the content, in units of the view's parent.</summary>
    public void MoveBy(Vector3 by) => Shift(by.AsVector2());

    /// <summary>Glides to a local position, closing 1 - e^(-strength * seconds) of the way.</summary>
    public void SpringTo(Vector3 place, float strength, Action? done = null)
    {
        Halt();
        SpringTarget = place;
        springStrength = strength > 0 ? strength : float.MaxValue;
        springDone = done;
    }

    public void StopSpring()
    {
        springStrength = 0;
        springDone = null;
    }

    /// <summary>Says that the content has changed; a view that is now beyond it comes back.</summary>
    public void UpdateBounds()
    {
        measured = null;
        unsettled = true;
    }

    /// <summary>Keeps the local y between up and down, and x between left and right, while the object bears this name.</summary>
    public void SetLimits(string name, float up, float down, float left, float right)
    {
        var (one, other) = (new Vector2(left, up), new Vector2(right, down));
        limits = (name, Box.Between(Vector2.Min(one, other), Vector2.Max(one, other)));
    }

    protected override void OnCreated() => _ = Panel;

    private Vector2 WayTo(Vector2 offset) => (Panel.ClipOffset - offset) * OwnScale * Axes;

    private Vector2 Limited(Vector2 place) =>
        limits is var (name, places) && name == Object.Name ? Vector2.Clamp(place, places.Min, places.Max) : place;

    private void Shift(Vector2 by)
    {
        var from = Transform.LocalPosition;
        by = Limited(from.AsVector2() + by) - from.AsVector2();
        if (Dead || by == Vector2.Zero)
            return;
        Transform.LocalPosition = from + new Vector3(by, 0);
        Panel.ClipOffset -= by / OwnScale;
    }

    private void Spring()
    {
        var way = Limited(SpringTarget.AsVector2()) - Transform.LocalPosition.AsVector2();
        if (!Close(way, springStrength))
            return;
        var done = springDone;
        StopSpring();
        done.Call();
    }

    /// <summary>Goes this frame's share of a way; true when it has arrived.</summary>
    private bool Close(Vector2 way, float strength)
    {
        var step = way * Share(strength);
        var arrives = (way - step).Length() < NearEnough;
        Shift(arrives ? way : step);
        return arrives;
    }

    private static float Share(float strength) => 1 - MathF.Exp(-strength * Clock.RealStep);
}
