namespace Sixways.Game.Ui;

/// <summary>Lets one red dot of a screen call the player: the most urgent, and of equals the first that one reads.</summary>
internal sealed class BestDot : Component
{
    private const float LookSeconds = .3f;

    /// <summary>Dots that stand less far apart than this are in one line.</summary>
    private const float LineHeight = 40;

    private readonly List<RedDot> shown = [];

    /// <summary>Something else calls just now: all dots stay small.</summary>
    public bool IsQuiet
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Choose();
        }
    }

    /// <summary>The page is there to raise something, or the one below the dialog is.</summary>
    public bool IsForGrowth { get; private set; }

    /// <summary>The chooser of the screen that a dot stands on; none for a dot without a screen.</summary>
    public static BestDot? Over(RedDot dot)
    {
        SceneObject? screen = null;
        for (var place = dot.Object; place is not null; place = place.Parent)
            screen = place.Get<UIComponent>() is null ? screen : place;
        return screen?.GetOrAdd<BestDot>();
    }

    /// <summary>Line by line, from the left.</summary>
    public static (float Line, float Column) ReadingPlace(Transform place) =>
        (-MathF.Round(place.Position.Y / LineHeight), place.Position.X);

    protected override void OnCreated()
    {
        var screen = Object.Get<UIComponent>()!;
        var page = screen.isWithMask ? UIManager.GetInstance().TopPage : screen;
        IsForGrowth = page?.wndType.IsForGrowth() == true;
    }

    public void Add(RedDot dot)
    {
        shown.Add(dot);
        Cancel(Choose);
        Repeat(0, LookSeconds, Choose);
    }

    public void Remove(RedDot dot)
    {
        shown.Remove(dot);
        if (shown.Count == 0)
            Cancel(Choose);
    }

    /// <summary>Lists scroll and give their rows to other things, so it looks again and again.</summary>
    private void Choose()
    {
        var best = shown.Where(static dot => dot is { Count: 0, IsResting: false, IsPale: false })
            .OrderBy(static dot => dot.IsSeen)
            .ThenByDescending(static dot => dot.Urge)
            .ThenByDescending(static dot => ButtonOf(dot)?.IsGolden == true)
            .ThenBy(static dot => ReadingPlace(dot.Transform))
            .FirstOrDefault();
        var isCalling = !IsQuiet && best is not null && !IsBesideGolden(best);
        foreach (var dot in shown)
            dot.IsBest = dot == best && isCalling;
    }

    /// <summary>A golden button leads the player already: another one doesn't outshout it.</summary>
    private bool IsBesideGolden(RedDot dot) => ButtonOf(dot) is { Kind: ButtonKind.Plain, IsGolden: false } and not IconButton
        && Object.All<Button>().Any(static button => button.IsGolden && button.Object.Above<WrapContent>() is null);

    private static Button? ButtonOf(RedDot dot) => dot.Object.Above<Pressable>() as Button;
}
