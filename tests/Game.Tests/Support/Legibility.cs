namespace Sixways.Game.Tests.Support;

/// <summary>
/// Finds what nobody could read on a screen: texts that lie on one another, leave the picture or are cut short, and windows, tips and
/// toasts that do.
/// </summary>
internal static class Legibility
{
    /// <summary>How far letters may reach into those of a neighbour, whose edges are empty.</summary>
    private const float MostAcross = 3, MostUp = 4;

    private const float LeastAlpha = 0.3f, CapitalShare = 0.8f;

    /// <summary>A row that scrolls out of its list fades; so much of the list's end is not read any more.</summary>
    private const float FadedEnd = 16;

    /// <param name="step">Runs one frame: what has moved by then flies past, and is read elsewhere.</param>
    public static IReadOnlyList<string> FaultsOn(UIComponent screen, Action step)
    {
        // What is written later lies on top, and may hide what lies below it.
        var drawn = screen.Object.All<Widget>().ToList();
        var before = drawn.OfType<Label>().Where(IsSeen).Where(label => !IsHidden(label, InkOf(label), drawn))
            .ToDictionary(label => label, InkOf);
        var grounds = GroundsOn(screen).ToDictionary(ground => ground, BoxOf);
        step();
        var texts = before.Where(text => text.Key.Alive() && InkOf(text.Key).Centre == text.Value.Centre).ToList();
        var whole = Box.Around(default, Screen.Size);
        return
        [
            .. texts.Where(text => text.Key.IsCut).Select(text => $"{Name(text.Key)} is cut"),
            .. texts.Where(text => text.Value.Overlaps(whole) && !whole.Contains(text.Value))
                .Select(text => $"{Name(text.Key)} leaves the picture"),
            .. grounds.Where(ground => ground.Key.Alive() && BoxOf(ground.Key) == ground.Value)
                .Where(ground => ground.Value.Overlaps(whole) && !whole.Contains(ground.Value))
                .Select(ground => $"{ground.Key.Object.Path} leaves the picture"),
            .. from one in texts.Index()
               from other in texts.Skip(one.Index + 1)
               let shared = one.Item.Value.Intersect(other.Value)
               where shared.Width > MostAcross && shared.Height > MostUp
               select $"{Name(one.Item.Key)} lies on {Name(other.Key)}",
            .. from dot in screen.Object.All<RedDot>()
               let middle = dot.Centre.AsVector2()
               where IsInView(dot.Object, middle) && !IsHidden(dot, Box.Around(middle, default), drawn)
               from text in texts
               where !text.Key.Object.IsWithin(dot.Object)
               let shared = Box.Around(middle, new(RedDot.DotSide)).Intersect(text.Value)
               where shared.Width > MostAcross && shared.Height > MostUp
               select $"{dot.Object.Path} lies on {Name(text.Key)}",
        ];
    }

    /// <summary>What can't be read while a message lies on it.</summary>
    public static IReadOnlyList<string> TextsBelow(Widget ground, SceneObject? message = null)
    {
        var drawn = UIManager.GetInstance().Object.All<Widget>().Where(widget => widget.Object.Layer != Layers.Hide).ToList();
        return
        [
            .. from label in drawn.OfType<Label>()
               where !label.Object.IsWithin(message ?? ground.Object) && IsSeen(label)
               where !IsHidden(label, InkOf(label), [.. drawn.Where(other => other != ground)])
               let shared = InkOf(label).Intersect(BoxOf(ground))
               where shared.Width > MostAcross && shared.Height > MostUp
               select Name(label),
        ];
    }

    /// <summary>Those of the screen itself, and what floats above it.</summary>
    private static IEnumerable<Block> GroundsOn(UIComponent screen) =>
        from top in screen.Object.Parent!.Children
        where top == screen.Object || top.Get<UIComponent>() == null
        from block in top.All<Block>()
        where block is Ground or DialogFrame or ToastBand && block.Object.Above<ScrollView>() == null
        // In its first frame, what comes in still stands outside.
        where block.Object.Above<MoveTween>() is not { Enabled: true }
        select block;

    private static string Name(Label label) => $"'{label.Shown}' ({label.Object.Path})";

    private static bool IsSeen(Label label)
    {
        if (!label.Enabled || label.Text.Trim() == "")
            return false;
        return IsInView(label.Object, InkOf(label).Centre);
    }

    /// <summary>Neither faded nor scrolled out of its list.</summary>
    internal static bool IsInView(SceneObject something, Vector2 middle)
    {
        for (var place = something; place != null; place = place.Parent)
        {
            if (place.Get<Widget>() is { Alpha: < LeastAlpha })
                return false;
            if (place.Get<Panel>() is { Clip.IsEmpty: false } panel
                && !BoxOf(panel.Transform, panel.LocalRect).Grown(new(0, -FadedEnd)).Contains(middle))
                return false;
        }
        return true;
    }

    private static bool IsHidden(Widget widget, Box seen, List<Widget> drawn) => drawn.Skip(drawn.IndexOf(widget) + 1).Any(later =>
        later is Ground and not PictureFrame && !widget.Object.Path.StartsWith(later.Object.Path + "/", StringComparison.Ordinal)
        && BoxOf(later.Transform, later.LocalRect).Contains(seen));

    /// <summary>Where the letters stand: a label's box may be larger, and its lines are higher than they.</summary>
    internal static Box InkOf(Label label)
    {
        var box = BoxOf(label.Transform, label.LocalRect);
        var scale = box.Width / Math.Max(1, label.Width);
        var (text, letter) = (label.TextSize * scale, label.FontSize * scale);
        var size = Vector2.Min(box.Size, text with { Y = text.Y - (label.LineHeight - CapitalShare) * letter });
        return new Box(0, 0, size.X, size.Y).Moved(box.Min + label.Pivot.Shares() * (box.Size - size));
    }

    internal static Box BoxOf(Widget widget) => BoxOf(widget.Transform, widget.LocalRect);

    private static Box BoxOf(Transform place, Box local)
    {
        var (one, other) = (place.ToWorld(new(local.Min, 0)).AsVector2(), place.ToWorld(new(local.Max, 0)).AsVector2());
        return Box.Between(Vector2.Min(one, other), Vector2.Max(one, other));
    }
}
