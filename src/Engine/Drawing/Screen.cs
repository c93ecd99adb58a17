namespace Sixways.Engine;

/// <summary>The screen in the game's units, which don't depend on the window's size; (0, 0) is its lower left.</summary>
public static class Screen
{
    public const int Width = 1280;
    public const int Height = 720;

    public static Vector2 Size => new(Width, Height);
    public static Box Whole => new(0, 0, Width, Height);
}
