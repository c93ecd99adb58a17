namespace Sixways.Game.Ui;

/// <summary>Where the answer to the player's latest click stands: right beside it, and whole.</summary>
internal static class ClickAnswer
{
    private const float Seconds = 3, Margin = 24, Gap = 37, Step = 58;

    /// <summary>A bar or a chest is looked at more than a word, above all while it answers.</summary>
    private const int WordsInAPicture = 4;

    /// <summary>
    /// Above the click or below it, and where much is read there, on the other side or further off. What nobody has clicked for stands in
    /// the middle of the screen.
    /// </summary>
    /// <param name="size">Of what is shown.</param>
    /// <returns>Its middle, from that of the screen.</returns>
    public static Vector2 Place(Vector2 size, bool below)
    {
        var (clicked, time) = Pointer.LastRelease;
        if (Clock.SinceStart - time > Seconds)
            return default;
        var room = (Screen.Size - size) / 2 - new Vector2(Margin);
        var (start, near) = (clicked - Screen.Size / 2, (Gap + size.Y / 2) * (below ? -1 : 1));
        var far = near + MathF.CopySign(Step, near);
        return new[] { near, -near, far, -far }
            .Where(way => MathF.Abs(start.Y + way) <= room.Y)
            .DefaultIfEmpty(near)
            .Select(way => Vector2.Clamp(start + new Vector2(0, way), -room, room))
            .MinBy(place => CountCovered(place, size / 2));
    }

    private static int CountCovered(Vector2 place, Vector2 reach)
    {
        var stack = UIManager.GetInstance();
        var anchor = stack.GetUIAnchor().Transform;
        return stack.Object.All<Widget>().Sum(widget => widget switch
        {
            Label { Text: not "" } when widget.Object.Above<ToastBand>() is null && Covers(widget.Corners) => 1,
            Progress or RewardBoxCtrl when Covers(widget.Corners) => WordsInAPicture,
            _ => 0,
        });

        bool Covers(Vector3[] corners)
        {
            var (low, high) = (anchor.ToLocal(corners[0]), anchor.ToLocal(corners[2]));
            return low.X < place.X + reach.X && high.X > place.X - reach.X && low.Y < place.Y + reach.Y && high.Y > place.Y - reach.Y;
        }
    }
}
