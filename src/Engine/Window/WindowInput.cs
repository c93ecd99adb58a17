using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Passes the window's mouse and keyboard on to <see cref="Pointer"/> and <see cref="Keys"/>.</summary>
internal static class WindowInput
{
    private static readonly Key[] AllKeys = Enum.GetValues<Key>();

    public static void Read()
    {
        var notches = QueuedClicks.Feed();
        Raylib.PollInputEvents();
        var point = GameWindow.ToScreen(Raylib.GetMousePosition());
        Pointer.Feed(point, Raylib.IsMouseButtonDown(MouseButton.Left), notches != 0 ? notches : Raylib.GetMouseWheelMoveV().Y);
        Keys.Down.Clear();
        foreach (var key in AllKeys)
        {
            if (Raylib.IsKeyDown((KeyboardKey)key))
                Keys.Down.Add(key);
        }
        for (int letter; (letter = Raylib.GetCharPressed()) != 0;)
            Keys.Feed(new(char.ConvertFromUtf32(letter)));
        for (int key; (key = Raylib.GetKeyPressed()) != 0;)
            Strike((Key)key, repeated: false);
        foreach (var key in Keys.Down)
        {
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
                Strike(key, repeated: true);
        }
    }

    private static void Strike(Key key, bool repeated)
    {
        if (key == Key.F11 && !repeated)
            Raylib.ToggleBorderlessWindowed();

        // A modifier that was released within the frame still counts for the keys after it.
        var down = Keys.Down;
        if (!repeated)
            down.Add(key);
        var control = Modifies(Key.LeftControl) || Modifies(Key.RightControl) || Modifies(Key.LeftSuper);
        Keys.Feed(new(null, key, control, Modifies(Key.LeftShift) || Modifies(Key.RightShift), repeated));
    }

    /// <summary>Also if it was released within this frame, as fast typists do.</summary>
    private static bool Modifies(Key key) => Keys.Down.Contains(key) || Raylib.IsKeyReleased((KeyboardKey)key);
}
