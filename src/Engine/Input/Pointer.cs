namespace Sixways.Engine;

/// <summary>The mouse or finger in this frame, in screen units from the bottom left.</summary>
public static class Pointer
{
    private const int LeastFramesHeld = 2;

    /// <summary>Two presses so near in time and place are a double click.</summary>
    private const float DoubleClickSeconds = .35f, DoubleClickReach = 24;

    /// <summary>How far the hand may move between two clicks that count as a double click.</summary>
    private const float Trembling = 8;

    private static readonly Queue<(Vector2 At, bool Down)> Changes = [];
    private static Vector2 latest;
    private static float wheelOwed;
    private static bool down;
    private static int pressFrame;
    private static bool isIgnored;
    private static float answeredFor;
    private static (SceneObject? Object, string Words)? ordered;
    private static (SceneObject Part, Vector2 Hand)? passedOn;

    public static Vector2 Position { get; private set; }

    /// <summary>The way since the last frame.</summary>
    public static Vector2 Moved { get; private set; }

    /// <summary>The way since the press.</summary>
    public static Vector2 Total { get; private set; }

    public static bool Held { get; private set; }
    public static bool Pressed { get; private set; }
    public static bool Released { get; private set; }

    /// <summary>Where the latest click or drag ended, and when, as <see cref="Clock.Real"/>; long ago when there was none.</summary>
    public static (Vector2 Place, double Time) LastRelease { get; private set; } = (default, double.MinValue);

    /// <summary>
    /// Whether the player has moved it since his latest click or key. What only comes to lie under a pointer that rests wasn't asked for.
    /// </summary>
    public static bool IsAsking { get; private set; }

    public static bool OverInterface { get; internal set; }

    /// <summary>Notches turned in this frame, positive away from the player.</summary>
    public static float Wheel { get; private set; }

    /// <summary>True while presses and releases are still being played out: the hand is further than the frame.</summary>
    public static bool CatchingUp => Changes.Count > 0 || Released;

    /// <summary>
    /// What was clicked has gone because of it. Should that have been the first half of a double click, the second does nothing: it was not
    /// meant for what lies there now.
    /// </summary>
    /// <param name="seconds">How late the second half may come.</param>
    public static void EndClick(float seconds = DoubleClickSeconds) => answeredFor = seconds;

    /// <summary>Something has come to lie over what was clicked. It only adds to an <see cref="EndClick"/> before it.</summary>
    public static void EndClickBelow() => EndClick(MathF.Max(answeredFor, DoubleClickSeconds));

    /// <summary>
    /// What was clicked may become something else because of it, as "Apply" becomes "Withdraw". That is as after <see cref="EndClick"/>.
    /// </summary>
    public static void EndClickOnceChanged() => ordered = Interface.FaceAt(LastRelease.Place);

    /// <summary>
    /// By itself, this part has come to be about another thing than before. Its buttons look the same, so none is pressed, however late,
    /// until the hand has moved a little.
    /// </summary>
    public static void EndClicksOn(SceneObject part) => passedOn = (part, Position);

    /// <summary>What has come since takes care of hasty presses itself: it only leaves the second half of a double click to this.</summary>
    public static void EndHabit() => answeredFor = MathF.Min(answeredFor, DoubleClickSeconds);

    /// <summary>Called when the player has moved on.</summary>
    internal static void Forget() => (answeredFor, ordered) = (0, null);

    /// <summary>The hand still rests where it was when another thing came to lie under it.</summary>
    internal static bool IsMeantForAnother(SceneObject target) => passedOn is { } rest && target.IsWithin(rest.Part);

    /// <summary>Notes what the device does; it shows from the next input stage on, one press or release a frame.</summary>
    internal static void Feed(Vector2 at, bool isDown, float wheel = 0)
    {
        latest = at;
        wheelOwed += wheel;
        if (isDown != down)
            Changes.Enqueue((at, isDown));
        down = isDown;
    }

    internal static void Reset()
    {
        Changes.Clear();
        latest = Position = Moved = Total = default;
        down = Held = Pressed = Released = OverInterface = isIgnored = IsAsking = false;
        wheelOwed = Wheel = 0;
        Forget();
        passedOn = null;
        LastRelease = (default, double.MinValue);
    }

    [StageWork(Stage.Input, order: -2)]
    private static void Read()
    {
        var changing = Changes.TryPeek(out var next);
        if (changing && IsSecondHalf(next.At, next.Down))
        {
            Changes.Dequeue();
            changing = false;
        }
        var target = changing ? next.At : latest;
        Pressed = changing && next.Down;
        Released = changing && !next.Down && Clock.Frame - pressFrame >= LeastFramesHeld;
        if (Pressed || Released)
            Held = Changes.Dequeue().Down;
        if (Pressed)
            pressFrame = Clock.Frame;
        Moved = Pressed ? default : target - Position;
        Total = !Pressed && (Held || Released) ? Total + Moved : default;
        Position = target;
        if (passedOn is { } rest && Vector2.Distance(Position, rest.Hand) > Trembling)
            passedOn = null;
        IsAsking = !Released && Keys.Strokes.Count == 0 && (IsAsking || Moved != default);
        if (Released)
        {
            LastRelease = (Position, Clock.Real);
            Forget();
        }
        (Wheel, wheelOwed) = (wheelOwed, 0);
    }

    /// <summary>
    /// The press, and then its release, of a click that came too late for what was there. A frame that took long doesn't make it a new one:
    /// the player has seen nothing meanwhile.
    /// </summary>
    private static bool IsSecondHalf(Vector2 at, bool isPress)
    {
        var isSecond = isPress
            ? Vector2.Distance(at, LastRelease.Place) < DoubleClickReach && IsTooLate(Clock.Real - LastRelease.Time)
            : isIgnored;
        isIgnored = isPress && isSecond;
        return isSecond;
    }

    private static bool IsTooLate(double seconds) => seconds < answeredFor
        || (seconds < DoubleClickSeconds && ordered is { } before && before != Interface.FaceAt(LastRelease.Place));
}
