namespace Sixways.Game.Ui;

/// <summary>What carries the title of a page or dialog, and beside it the button for all rewards that stand ready there.</summary>
public abstract class TitledBlock : CaptionedBlock
{
    private const int MostGap = 16, LeastGap = 6;

    public bool OffersAll { get; set => Set(ref field, value); }

    /// <param name="titleEnd">Where the title ends, from the middle.</param>
    /// <param name="roomEnd">Where something else begins. The button shrinks before it.</param>
    /// <returns>Where the button ends, or the title if there is none.</returns>
    protected float ComposeClaimAll(float titleEnd, float line, float roomEnd = float.MaxValue)
    {
        if (!OffersAll)
            return titleEnd;
        var button = Part<ClaimAll>("claimAll", 0, line);
        var room = roomEnd - titleEnd;
        var gap = room < ClaimAll.UsualSize.X + 2 * MostGap ? LeastGap : MostGap;
        button.Size = ClaimAll.UsualSize with { X = MathF.Min(ClaimAll.UsualSize.X, room - 2 * gap) };
        MoveTo(button, titleEnd + gap + button.Width / 2f);
        return titleEnd + gap + button.Width;
    }
}
