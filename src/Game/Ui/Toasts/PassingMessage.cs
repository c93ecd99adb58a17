namespace Sixways.Game.Ui;

/// <summary>
/// What every short message keeps to. It stands on a <see cref="FreePlace"/>, also when its page changes below it, and takes no touches.
/// Where it covers something all the same, it goes as soon as the player points there or presses anything. It belongs to the page that is
/// seen at the first press after it came: what brings a message may also open a page, or close its own. Whoever then goes on to another
/// isn't followed by it.
/// </summary>
internal sealed class PassingMessage : Component
{
    /// <summary>So long a page changes after it has opened or was pressed.</summary>
    private const float SettleSeconds = .5f;

    /// <summary>An answer to a click stands this far from it, and is looked for there so long.</summary>
    private const float Gap = 37, AnswerSeconds = 3;

    private int came;
    private double settlesAt;
    private UIComponent? page, top;
    private Action? leave;

    /// <summary>It is clear to which page it belongs.</summary>
    private bool isSettled;

    private Transform moved = null!;
    private Vector2 size, pointer;
    private Vector2[] starts = [];
    private float reach;
    private FreePlace place;

    public bool IsLeaving => !Enabled;

    /// <summary>Takes on the first shape that finds a free place, or else the first of all.</summary>
    /// <param name="take">Gives the message this shape, and begins it.</param>
    public static void Fit(int[] shapes, Func<int, PassingMessage> take)
    {
        if (!Array.Exists(shapes, shape => take(shape).place.IsFree))
            take(shapes[0]);
    }

    /// <summary>
    /// Where the answer to the latest click belongs: right above or below it. What nobody has clicked for, or in another scene, belongs
    /// about the middle of the screen.
    /// </summary>
    public static Vector2[] BesideTheClick(Vector2 size, bool below)
    {
        var (clicked, time) = Pointer.LastRelease;
        if (Clock.Real - time > AnswerSeconds || time < SVSceneManager.GetInstance().ArrivedAt)
            return [default];
        var (middle, away) = (Interface.ToWorld(clicked), new Vector2(0, Gap + size.Y / 2));
        return below ? [middle - away, middle + away] : [middle + away, middle - away];
    }

    /// <param name="moved">The part that is moved; its place counts from the middle of the screen.</param>
    /// <param name="leave">Is called once, when it has to go before its time.</param>
    /// <param name="starts">Where it would like to stand.</param>
    /// <param name="isOfPage">It tells of what is seen just now, and goes with that at once.</param>
    public static PassingMessage Begin(
        SceneObject message, Transform moved, Vector2 size, Vector2[] starts, Action leave, float reach = float.MaxValue,
        bool isOfPage = false)
    {
        var kept = message.GetOrAdd<PassingMessage>();
        (kept.moved, kept.size, kept.starts, kept.leave, kept.reach) = (moved, size, starts, leave, reach);
        (kept.came, kept.isSettled, kept.pointer, kept.Enabled) = (Clock.Frame, isOfPage, Pointer.Position, true);
        (kept.page, kept.top) = (UIManager.GetInstance().TopPage, UIManager.GetInstance().PeakUIComponent());
        kept.settlesAt = Clock.Real + SettleSeconds;
        kept.Stand(FreePlace.Find(message, size, starts, reach));
        return kept;
    }

    public void Leave()
    {
        if (IsLeaving)
            return;
        Enabled = false;
        leave.Call();
    }

    protected override void OnFrame()
    {
        if (HasLeftPage() || IsOverAMoment() || IsInTheWay())
            Leave();
        else if (Clock.Real < settlesAt && FreePlace.CoveredBy(Object, place.Middle, size) != place.Covered)
            Stand(FreePlace.Find(Object, size, starts, reach));
    }

    private void Stand(FreePlace found)
    {
        place = found;
        moved.LocalPosition = new(found.Middle, moved.LocalPosition.Z);
    }

    private bool HasLeftPage()
    {
        var (shown, isBack) = (UIManager.GetInstance().TopPage, Keys.Struck(Key.Escape));
        // The key has done its work by now.
        if (!isSettled && !isBack)
            page = shown;
        isSettled |= Clock.Frame > came && (Pointer.Pressed || isBack);
        return isSettled && shown != page;
    }

    /// <summary>What is said in such a moment itself answers a press there.</summary>
    private bool IsOverAMoment() => UIManager.GetInstance().PeakUIComponent() is { isMoment: true } moment && moment != top;

    /// <summary>A hand that rests where the message has come up hasn't pointed at what lies below.</summary>
    private bool IsInTheWay()
    {
        if (Clock.Frame == came)
            return false;
        var screen = UIManager.GetInstance().PeakUIComponent();
        if (screen != top || Pointer.Released)
            (top, settlesAt) = (screen, Clock.Real + SettleSeconds);
        var isPointed = Pointer.Position != pointer && Box.Around(place.Middle, size).Contains(Interface.PointerPoint);
        pointer = Pointer.Position;
        return (isPointed || Pointer.Pressed) && FreePlace.CoveredBy(Object, place.Middle, size) > 0;
    }
}
