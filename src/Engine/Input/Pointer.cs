namespace Sixways.Engine;

/// <summary>The mouse or finger in this frame, in screen units from the bottom left.</summary>
public static class Pointer
{
    private const int LeastFramesHeld = 2;

    /// <summary>Two presses so near in time and place are a double click.</summary>
    private const float DoubleClickSeconds = .35f, DoubleClickReach = 24;

    private static readonly Queue<(Vector2 At, bool Down)> Changes = [];
    private static Vector2 latest;
    private static float wheelOwed;
    private static bool down;
    private static int pressFrame;
    private static bool isIgnored;
    private static bool isOver;
    private static (SceneObject? Object, string Words)? ordered;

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

    /// <summary>Whether the player has moved it since the latest click or key, and so may want to know what is under it.</summary>
    public static bool IsAsking { get; private set; }

    public static bool OverInterface { get; internal set; }

    /// <summary>Notches turned in this frame, positive away from the player.</summary>
    public static float Wheel { get; private set; }

    /// <summary>True while presses and releases are still being played out: the hand is further than the frame.</summary>
    public static bool CatchingUp => Changes.Count > 0 || Released;

    /// <summary>
    /// To be called when a click has changed what is under the pointer. If it was the first half of a double click, the second half does
    /// nothing.
    /// </summary>
    public static void EndClick() => isOver = true;

    /// <summary>The same, but only if the clicked button gets other words, as when "Apply" becomes "Withdraw".</summary>
    public static void EndClickOnceChanged() => ordered = Interface.FaceAt(LastRelease.Place);

    /// <summary>Called when the player has moved on.</summary>
    internal static void Forget() => (isOver, ordered) = (false, null);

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
        IsAsking = !Released && Keys.Strokes.Count == 0 && (IsAsking || Moved != default);
        if (Released)
        {
            LastRelease = (Position, Clock.Real);
            Forget();
        }
        (Wheel, wheelOwed) = (wheelOwed, 0);
    }

    /// <summary>Whether this is the press or release of a second click that must do nothing.</summary>
    private static bool IsSecondHalf(Vector2 at, bool isPress)
    {
        var isSecond = isPress
            ? Vector2.Distance(at, LastRelease.Place) < DoubleClickReach && Clock.Real - LastRelease.Time < DoubleClickSeconds
                && (isOver || (ordered is { } before && before != Interface.FaceAt(LastRelease.Place)))
            : isIgnored;
        isIgnored = isPress && isSecond;
        return isSecond;
    }
}
