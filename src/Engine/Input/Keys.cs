namespace Sixways.Engine;

/// <summary>A typed text, or a key that was struck or repeats, as a text field needs it.</summary>
internal readonly record struct Stroke(string? Text, Key Key = default, bool Control = false, bool Shift = false, bool Repeated = false);

/// <summary>The keyboard in this frame; silent while a text field has the focus.</summary>
public static class Keys
{
    private static readonly List<Stroke> Owed = [];
    private static bool typing;

    /// <summary>The keys that were typed in this frame, in their order.</summary>
    internal static List<Stroke> Strokes { get; } = [];

    internal static HashSet<Key> Down { get; } = [];

    /// <summary>The text field that has the keyboard.</summary>
    internal static Component? Focus { get; set; }

    // The key that ends the typing is still the field's.
    private static bool Silent => typing || Focus is { ActiveAndEnabled: true };

    public static bool Pressed(Key key) => !Silent && Struck(key);

    /// <summary>Also while the player types, for keys that no text field uses.</summary>
    public static bool Struck(Key key)
    {
        foreach (var stroke in Strokes)
        {
            if (stroke.Key == key && !stroke.Repeated)
                return true;
        }
        return false;
    }

    public static bool Held(Key key) => (!Silent && Down.Contains(key)) || Pressed(key);

    /// <summary>From now on this frame's keys are not the field's any more.</summary>
    internal static void EndTyping() => typing = false;

    internal static void Feed(Stroke stroke) => Owed.Add(stroke);

    internal static void Reset()
    {
        Owed.Clear();
        Strokes.Clear();
        Down.Clear();
        Focus = null;
        typing = false;
    }

    [StageWork(Stage.Input, order: -1)]
    private static void Read()
    {
        typing = Focus is { ActiveAndEnabled: true };
        Strokes.Clear();
        // What is typed after a click is meant for the field that the click is about to focus.
        if (Pointer.CatchingUp)
            return;
        Strokes.AddRange(Owed);
        Owed.Clear();
    }
}
