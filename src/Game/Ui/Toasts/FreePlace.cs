namespace Sixways.Game.Ui;

/// <summary>
/// Where a passing message stands: where nothing is read or pressed on the screen, as near as may be to what it is about. Where all is
/// taken, it covers as little as it can.
/// </summary>
/// <param name="Middle">From the middle of the screen.</param>
/// <param name="Covered">How much is read or pressed below it.</param>
internal readonly record struct FreePlace(Vector2 Middle, int Covered)
{
    /// <summary>Whoever follows a fight looks for its messages about one place, and no further away than this.</summary>
    public const float NearBy = 160;

    private const float Margin = 24, Step = 16;

    /// <summary>So far it gives way, rather than lie on a word, when it has to lie on something.</summary>
    private const float WayForAWord = 100;

    /// <summary>What is covered less than this is read all the same.</summary>
    private const float Rim = 2;

    /// <summary>A button, a bar, a chest, stars or a field are looked at more than a word, above all while they answer.</summary>
    private const int WordsInAPicture = 4;

    /// <summary>What a chest or a letter holds is looked through.</summary>
    private const int WordsInGoods = 2;

    /// <summary>So is a number or a title in large letters; and a sentence, as of a guide, is more than a caption.</summary>
    private const int LargeLetters = 22, LettersOfACaption = 20;

    /// <summary>What is pressed and higher and wider than this is a figure or a ground, and is pressed beside the message.</summary>
    private const float LargestButton = 200;

    public bool IsFree => Covered == 0;

    /// <param name="size">Of the message.</param>
    /// <param name="starts">Where it would like to have its middle; one of them is as good as the other.</param>
    /// <param name="reach">The furthest way from there.</param>
    public static FreePlace Find(SceneObject message, Vector2 size, Vector2[] starts, float reach = float.MaxValue)
    {
        var taken = Taken(message);
        var room = Vector2.Max(default, (Screen.Size - size) / 2 - new Vector2(Margin));
        var best = new FreePlace(Vector2.Clamp(starts[0], -room, room), int.MaxValue);
        var leastCost = float.MaxValue;
        foreach (var middle in starts.SelectMany(start => Around(Vector2.Clamp(start, -room, room), room)))
        {
            var way = starts.Min(start => MathF.Abs(middle.X - start.X) + MathF.Abs(middle.Y - start.Y));
            if (way > reach || (best.IsFree && way >= leastCost))
                continue;
            var covered = Count(taken, middle, size);
            var cost = way + WayForAWord * covered;
            if ((covered == 0 && !best.IsFree) || (covered == 0 == best.IsFree && cost < leastCost))
                (best, leastCost) = (new(middle, covered), cost);
        }
        return best;
    }

    /// <summary>What a message covers that stands there already.</summary>
    public static int CoveredBy(SceneObject message, Vector2 middle, Vector2 size) => Count(Taken(message), middle, size);

    private static IEnumerable<Vector2> Around(Vector2 start, Vector2 room)
    {
        for (var y = start.Y - MathF.Floor((start.Y + room.Y) / Step) * Step; y <= room.Y; y += Step)
        {
            for (var x = start.X - MathF.Floor((start.X + room.X) / Step) * Step; x <= room.X; x += Step)
                yield return new(x, y);
        }
    }

    private static int Count(List<(Box Place, int Words)> taken, Vector2 middle, Vector2 size)
    {
        var (box, words) = (Box.Around(middle, size - new Vector2(2 * Rim)), 0);
        foreach (var part in taken)
            words += part.Place.Overlaps(box) ? part.Words : 0;
        return words;
    }

    /// <summary>Not what a page hides or a dialog dims, nor what is about to leave or passes over the field of a fight.</summary>
    private static List<(Box Place, int Words)> Taken(SceneObject message)
    {
        var stack = UIManager.GetInstance();
        var dimmed = Enumerable.Range(0, stack.GetUICount()).Select(stack.GetUIComponentByIndex)
            .SkipWhile(screen => screen is not { isWithMask: true, isVeilClear: false }).Skip(1).ToHashSet();
        return
        [
            .. from part in Interface.Seen()
               let words = WordsIn(part.Widget, part.Place)
               where words > 0 && !part.Widget.Object.IsWithin(message) && !IsBehindScreens(part.Widget.Object)
               where part.Widget.Object.Above<PassingMessage>() is not { IsLeaving: true }
               where dimmed.Count == 0 || !dimmed.Contains(part.Widget.Object.Above<UIComponent>())
               select (part.Widget is Label label ? part.Place.Intersect(label.Ink) : part.Place, words),
        ];
    }

    /// <summary>As the numbers and bars are that a fight shows over its field.</summary>
    private static bool IsBehindScreens(SceneObject part) => part.Above<Panel>() is { Depth: < UIManager.StartDepth };

    private static int WordsIn(Widget widget, Box place) => widget switch
    {
        Label { Text: "" } => 0,
        Label { FontSize: >= LargeLetters } or Progress or RewardBoxCtrl or Stars or HeroStars or Field or TitleBar or ToastBand =>
            WordsInAPicture,
        Label label => 1 + label.Text.Length / LettersOfACaption,
        KnapsackItemCtr => WordsInGoods,
        _ => MathF.Min(place.Width, place.Height) <= LargestButton && IsPressed(widget.Object) ? WordsInAPicture : 0,
    };

    private static bool IsPressed(SceneObject part) =>
        part.Get<HitBox>() is { Enabled: true } && part.Get<ClickListener>() is { HasClickHandler: true };
}
