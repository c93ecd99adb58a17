/*
 * Fills one line of the star list from its table row, with the bonus text made by CodeTexts.
 */
namespace Sixways.Game.Hero;

/// <summary>One star of a rule.</summary>
public sealed class DaduruCodeStarItem : Widget
{
    private Stars starLab = null!;
    private Label attrLab = null!;

    public void Init(DaduruCodeAttrEntity row) =>
        (starLab.Lit, attrLab.Text) = (row.Star, CodeTexts.BonusOf(row.AddBattleProp, row.RewardPoint));
}
