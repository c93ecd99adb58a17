namespace Sixways.Game.Ui;

/// <summary>
/// Says that something waits here, or how many things do. It is red where something is to be had for nothing, or only today, and of these
/// only one on a screen is large and lively, on the best next thing (<see cref="BestDot"/>). What can wait has a pale one, which is hardly
/// seen but on the pages where things are raised.
/// </summary>
public sealed class RedDot : Block
{
    /// <summary>Of the one that calls.</summary>
    public const int DotSide = 22;

    private const int CalmSide = 11, PaleSide = 9, FaintSide = 7, CountHeight = 20, DigitWidth = 7, MostShown = 99;
    private const float SecondsBetweenHops = 2.6f, RiseSeconds = .14f, FallSeconds = .45f, HopScale = 1.35f;

    private ClickListener? owner;
    private BestDot? chooser;

    public RedDot() => Size = new(14);

    /// <summary>0 shows the plain dot.</summary>
    public int Count { get; set => Set(ref field, value); }

    public Urge Urge { get; set => Set(ref field, value); } = Urge.Here;

    /// <summary>The player has followed it and left it lit, so another one may call now.</summary>
    internal bool IsSeen { get; private set; }

    /// <summary>It tells of what can wait, and so do all dots of a page on which things are raised, but for those of gifts.</summary>
    internal bool IsPale => Urge.CanWait() || (chooser is { IsForGrowth: true } && !Urge.IsFree());

    /// <summary>The player knows of it and has something else in mind, so it stays small. A prize goes on calling.</summary>
    internal bool IsResting => IsSeen && Urge == Urge.Today;

    internal bool IsBest
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Refresh();
            Cancel(Hop);
            if (value)
                HopTwice();
            else
                Rest();
        }
    }

    /// <summary>It tells of something else now.</summary>
    public void CallAnew() => IsSeen = false;

    protected override void OnActivated()
    {
        base.OnActivated();
        owner = Object.Above<ClickListener>();
        owner?.Clicking += OnFollowed;
        chooser = BestDot.Over(this);
        chooser?.Add(this);
        IsBest = chooser is null;
        Refresh();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        owner?.Clicking -= OnFollowed;
        chooser?.Remove(this);
        // A screen that covers this one does not put it out.
        IsSeen &= Object.Active;
        IsBest = false;
    }

    protected override void Compose()
    {
        if (Count <= 0)
        {
            if (IsBest)
                DrawSquare("dot", "red_dot", 0, 0, DotSide);
            else if (IsPale)
                DrawPale(isFaint: chooser is not { IsForGrowth: true });
            else
                DrawSquare("dot", "calm_dot", 0, 0, CalmSide);
            return;
        }
        var text = Count > MostShown ? $"{MostShown}+" : $"{Count}";
        Draw("dot", IsPale ? "calm_count" : "red_count", 0, 0, CountHeight + (text.Length - 1) * DigitWidth, CountHeight);
        Write("count", text, Lettering.Strong(Lettering.LeastSize), 0, 0);
    }

    private void DrawPale(bool isFaint) => DrawSquare("dot", isFaint ? "faint_dot" : "pale_dot", 0, 0, isFaint ? FaintSide : PaleSide);

    private void OnFollowed() => IsSeen = true;

    private void Rest()
    {
        if (Object.Child("dot") is not { } dot)
            return;
        dot.StopMotions();
        dot.Transform.LocalScale = Vector3.One;
    }

    /// <summary>Whoever has seen it come needs no reminder.</summary>
    private void HopTwice()
    {
        After(0, Hop);
        After(SecondsBetweenHops, Hop);
    }

    private void Hop()
    {
        if (Object.Child("dot") is { } dot)
            Motion.Sequence(Motion.Scale(dot, new(HopScale), RiseSeconds), Motion.Scale(dot, Vector3.One, FallSeconds).Ease(Ease.OutBack));
    }
}
