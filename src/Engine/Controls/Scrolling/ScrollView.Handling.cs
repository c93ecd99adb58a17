/*
 * Turns drags and wheel notches into moves, which all go through Shift. BeginDrag, Drag and
 * EndDrag follow one another; Drag moves the content at once and measures a speed, while EndDrag
 * and Roll only leave speed or distance behind. OnMotion spends these, one kind of motion a frame:
 * spring, wheel, flight, return to the content, and last the report of the stop.
 */
namespace Sixways.Engine;

// How the view reacts to drags and the wheel. Speeds are units a second, strengths those of a spring.
public sealed partial class ScrollView
{
    private const float WheelNotch = 110;
    private const float WheelStrength = 18;
    private const float ReturnStrength = 13;
    private const float Friction = 3.5f;
    private const float FrictionOutside = 30;
    private const float SpeedSmoothing = 25;
    private const float GiveOutside = .4f;
    private const float LeastSpeed = 12;
    private const float FlyingSpeed = 150;
    private const float TopSpeed = 5000;

    [NotCopied] private Vector2 speed;
    /// <summary>
    /// The distance that the wheel has asked for and the view has not yet gone.
    /// </summary>
    [NotCopied] private Vector2 wheelOwed;
    [NotCopied] private bool unsettled;
    [NotCopied] private bool stopOwed;

    [field: NotCopied]
    public bool IsDragged { get; private set; }

    private ScrollView? Outer => Object.Parent?.Above<ScrollView>();

    private CentreOnChild? Pager { get => field is { ActiveAndEnabled: true } ? field : null; set; }

    /// <summary>
    /// A view that yields nothing passes the drag to the one around it. Content that fits still
    /// takes drags when there is a pager or the view may leave its content.
    /// </summary>
    private bool Yields => ActiveAndEnabled && (!OnlyIfNeeded || !KeepInside || Pager != null || CanScroll);

    /// <summary>The nearest view that moves along a drag; failing that, the nearest that moves at all.</summary>
    internal ScrollView? ForDrag(Vector2 way) =>
        Along(Math.Abs(way.X) > Math.Abs(way.Y) ? Vector2.UnitX : Vector2.UnitY) ?? Along(Vector2.One);

    internal ScrollView? ForWheel() => ForDrag(Vector2.UnitY);

    internal void PageBy(CentreOnChild pager) => Pager = pager;

    /// <summary>Stops a flight under a press; true when it was a fast one.</summary>
    internal bool Catch()
    {
        var wasFlying = speed.Length() > FlyingSpeed;
        speed = wheelOwed = default;
        return wasFlying;
    }

    internal void BeginDrag()
    {
        // This drops a running spring together with its callback, which is then not called.
        Halt();
        IsDragged = true;
        DragStarted.Call();
    }

    /// <param name="by">In screen units; zero in a frame in which the hand rests.</param>
    internal void Drag(Vector2 by)
    {
        if (!IsDragged)
            return;
        // The difference of two converted points leaves out the parent's position and keeps its
        // scale and rotation.
        if (Object.Parent?.Transform is { } parent)
            by = (parent.ToLocal(new(by, 0)) - parent.ToLocal(Vector3.Zero)).AsVector2();
        by *= Axes;
        // A resting hand must get this far, as its zero moves wear the speed down before the
        // release.
        if (Clock.RealStep > 0)
            speed = Vector2.Lerp(speed, by / Clock.RealStep, Share(SpeedSmoothing));
        if (by == Vector2.Zero)
            return;
        var before = WayBack;
        // Beyond the edge only a part of the move stays: 10 units outwards are taken back by 6,
        // leaving 4. Moves back inwards count in full.
        Shift(by);
        var fartherOut = WayBack - before;
        if (Vector2.Dot(WayBack, by) < 0)
            Shift(fartherOut * (1 - GiveOutside));
    }

    internal void EndDrag()
    {
        if (!IsDragged)
            return;
        IsDragged = false;
        speed = Vector2.Clamp(speed, new(-TopSpeed), new(TopSpeed));
        // All state is set before the event, since a pager answers it with a spring that replaces
        // the flight.
        unsettled = stopOwed = true;
        DragFinished.Call();
    }

    internal void Roll(float notches)
    {
        if (Pager is { } pager)
        {
            pager.Turn(-Math.Sign(notches));
            return;
        }
        StopSpring();
        speed = default;
        // Notches add up while the view still glides: two quick ones owe 220 units.
        wheelOwed += notches * WheelNotch * (Movement == Movement.Horizontal ? Vector2.UnitX : -Vector2.UnitY);
        unsettled = stopOwed = true;
    }

    protected override void OnMotion()
    {
        if (IsDragged)
            return;
        if (springStrength > 0)
            Spring();
        else if (wheelOwed != Vector2.Zero)
            FollowWheel();
        else if (speed != Vector2.Zero)
            Fly();
        else if (unsettled && Pager == null)
            ComeBack();
        else if (stopOwed)
            ReportStop();
    }

    protected override void OnDeactivated()
    {
        speed = wheelOwed = default;
        IsDragged = false;
        unsettled = true;
    }

    private ScrollView? Along(Vector2 direction) => Vector2.Dot(Axes, direction) > 0 && Yields ? this : Outer?.Along(direction);

    /// <summary>Ends any flight, glide or spring where the view stands.</summary>
    public void Halt()
    {
        speed = wheelOwed = default;
        StopSpring();
    }

    private void FollowWheel()
    {
        // A share alone would never use up the rest, so less than 1 unit is gone at once.
        var step = wheelOwed.Length() < 2 * NearEnough ? wheelOwed : wheelOwed * Share(WheelStrength);
        wheelOwed -= step;
        Shift(step);
        // The wheel has no give: a step that ends outside is put back to the edge and the rest
        // dropped.
        if (WayBack is var back && Vector2.Dot(back, step) < 0)
        {
            wheelOwed = default;
            Shift(back);
        }
        MomentumMoved.Call();
    }

    private void Fly()
    {
        Shift(speed * Clock.RealStep);
        var outside = WayBack.Length() > NearEnough;
        speed *= 1 - Share(outside ? FrictionOutside : Friction);
        // Outside, a flight ends at a higher speed, because ComeBack gets its turn only once the
        // speed is zero.
        if (speed.Length() < (outside ? FlyingSpeed : LeastSpeed))
            speed = default;
        MomentumMoved.Call();
    }

    private void ComeBack()
    {
        var place = Transform.LocalPosition.AsVector2();
        // The way is limited as Shift limits it; a target out of reach would leave the view
        // unsettled for good.
        var way = Limited(place + WayBack) - place;
        unsettled = way != Vector2.Zero && !Close(way, ReturnStrength);
    }

    private void ReportStop()
    {
        // Cleared first, so that a handler which rolls the view again is owed a new report.
        stopOwed = false;
        Stopped.Call();
    }
}
