namespace Sixways.Game.Ui;

/// <summary>What carries the title of a page or dialog, and beside it the button for all rewards that stand ready there.</summary>
public abstract class TitledBlock : CaptionedBlock
{
    private const int Gap = 16;

    public bool OffersAll { get; set => Set(ref field, value); }

    /// <param name="titleEnd">Where the title ends, from the middle.</param>
    /// <returns>Where the button ends, or the title if there is none.</returns>
    protected float ComposeClaimAll(float titleEnd, float line)
    {
        if (!OffersAll)
            return titleEnd;
        var button = Part<ClaimAll>("claimAll", 0, line);
        MoveTo(button, titleEnd + Gap + button.Width / 2f);
        return titleEnd + Gap + button.Width;
    }
}
