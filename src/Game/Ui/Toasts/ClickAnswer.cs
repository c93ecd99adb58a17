namespace Sixways.Game.Ui;

/// <summary>Where the answer to the player's latest click stands: right beside it, and whole.</summary>
internal static class ClickAnswer
{
    public const float Above = 58, Below = -Above;

    private const float Seconds = 3, Margin = 12;

    /// <param name="size">Of what is shown.</param>
    /// <param name="side"><see cref="Above"/> or <see cref="Below"/>; the other one where the screen ends.</param>
    /// <returns>Its middle, from that of the screen; null when nobody has clicked for it.</returns>
    public static Vector2? Place(Vector2 size, float side)
    {
        var (clicked, time) = Pointer.LastRelease;
        if (Clock.SinceStart - time > Seconds)
            return null;
        var room = (Screen.Size - size) / 2 - new Vector2(Margin);
        var place = clicked - Screen.Size / 2;
        place.Y += (place.Y + side / 2) * MathF.Sign(side) > room.Y ? -side : side;
        return Vector2.Clamp(place, -room, room);
    }
}
