namespace Sixways.Game.Ui;

/// <summary>Says that something waits here, or how many things do.</summary>
public sealed class RedDot : Block
{
    /// <summary>Without a count.</summary>
    public const int DotSide = 18;

    private const int CountHeight = 20, DigitWidth = 7, MostShown = 99;

    public RedDot() => Size = new(14);

    /// <summary>0 shows the plain dot.</summary>
    public int Count { get; set => Set(ref field, value); }

    protected override void Compose()
    {
        if (Count <= 0)
        {
            DrawSquare("dot", "red_dot", 0, 0, DotSide);
            return;
        }
        var text = Count > MostShown ? $"{MostShown}+" : $"{Count}";
        Draw("dot", "red_count", 0, 0, CountHeight + (text.Length - 1) * DigitWidth, CountHeight);
        Write("count", text, Lettering.Strong(Lettering.LeastSize), 0, 0);
    }
}
