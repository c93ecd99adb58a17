namespace Sixways.Game.Ui;

/// <summary>Where the answer to the player's latest click stands: right beside it, and whole.</summary>
internal static class ClickAnswer
{
    private const float Seconds = 3, Margin = 24, Gap = 37, Step = 8, Furthest = 160;

    /// <summary>So far it gives way, rather than lie on a word.</summary>
    private const float WayForAWord = 100;

    /// <summary>What is covered less than this is read all the same.</summary>
    private const float Rim = 5;

    /// <summary>A bar, a chest, stars or a field are looked at more than a word, above all while they answer.</summary>
    private const int WordsInAPicture = 4;

    /// <summary>What a chest or a letter holds is looked through.</summary>
    private const int WordsInGoods = 2;

    /// <summary>So is a number or a title in large letters; and a sentence, as of a guide, is more than a caption.</summary>
    private const int LargeLetters = 22, LettersOfACaption = 20;

    /// <summary>
    /// Above the click or below it, and where something is read there, on the other side, further off or aside. What nobody has clicked
    /// for, or in another scene, stands about the middle of the screen.
    /// </summary>
    /// <param name="size">Of what is shown.</param>
    /// <returns>Its middle, from that of the screen.</returns>
    public static Vector2 Place(Vector2 size, bool below)
    {
        var (clicked, time) = Pointer.LastRelease;
        if (Clock.Real - time > Seconds || time < SVSceneManager.GetInstance().ArrivedAt)
            return Place(size, height: 0);
        var near = Gap + size.Y / 2;
        return LeastRead(size, clicked - Screen.Size / 2, near, below ? -1 : 1);
    }

    /// <summary>On a screen where short messages have a height of their own: there, or as near as nothing is read.</summary>
    public static Vector2 Place(Vector2 size, float height) => LeastRead(size, new(0, height), near: 0, side: 1);

    /// <param name="near">How far above or below the start it stands at the least.</param>
    /// <param name="side">1 if that is better above, and -1 below.</param>
    private static Vector2 LeastRead(Vector2 size, Vector2 start, float near, int side)
    {
        var room = (Screen.Size - size) / 2 - new Vector2(Margin);
        var read = WhatIsRead();
        var ways = from far in Steps() from aside in Steps() from up in new[] { side, -side } from right in new[] { 1, -1 }
                   select new Vector2(right * aside, up * (near + far));
        return ways.Where(way => MathF.Abs(start.Y + way.Y) <= room.Y)
            .DefaultIfEmpty(new(0, near))
            .Select(way => (Place: Vector2.Clamp(start + way, -room, room), Way: MathF.Abs(way.X) + MathF.Abs(way.Y)))
            .MinBy(found => found.Way + WayForAWord * CountCovered(Box.Around(found.Place, size - new Vector2(2 * Rim)))).Place;

        int CountCovered(Box answer) => read.Where(part => part.Place.Overlaps(answer)).Sum(part => part.Words);
    }

    private static IEnumerable<float> Steps() => Enumerable.Range(0, (int)(Furthest / Step)).Select(static step => step * Step);

    /// <summary>Not what a page hides or a dialog dims.</summary>
    private static List<(Box Place, int Words)> WhatIsRead()
    {
        var stack = UIManager.GetInstance();
        var dimmed = Enumerable.Range(0, stack.GetUICount()).Select(stack.GetUIComponentByIndex)
            .SkipWhile(screen => screen is not { isWithMask: true, isVeilClear: false }).Skip(1).ToHashSet();
        var anchor = stack.GetUIAnchor().Transform;
        return
        [
            .. from widget in stack.Object.All<Widget>()
               let words = widget switch
               {
                   Label { Text: not "", FontSize: >= LargeLetters } => WordsInAPicture,
                   Label { Text: not "" } label => 1 + label.Text.Length / LettersOfACaption,
                   Progress or RewardBoxCtrl or Stars or HeroStars or Field => WordsInAPicture,
                   KnapsackItemCtr => WordsInGoods,
                   _ => 0,
               }
               where words > 0 && widget.Object.Layer != Layers.Hide
               // What is about to leave.
               where widget.Object.Above<ToastBand>() is null && widget.Object.Above<GoodsCloud>() is null
               where dimmed.Count == 0 || !dimmed.Contains(widget.Object.Above<UIComponent>())
               let corners = widget.Corners
               select (Box.Between(anchor.ToLocal(corners[0]).AsVector2(), anchor.ToLocal(corners[2]).AsVector2()), words),
        ];
    }
}
