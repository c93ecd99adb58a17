/*
 * Compares the stage of the piece with that of the potential once, and lets the answer decide
 * icon, text and colour alike.
 */
namespace Sixways.Game.Items;

/// <summary>One potential with its bonus, pale until the piece has reached it.</summary>
public sealed class SmithyEquipPotentialItem : Widget
{
    private Sprite iconSpr = null!;
    private Label potentialNameLab = null!, potentialValueLab = null!;

    public void Init(EquipInfo piece, EquipDevourEntity potential)
    {
        // Reaching the stage is enough: for a potential of stage 5, a piece at 5 is active and one
        // at 4 is pale.
        var isActive = piece.devourStage >= potential.Stage;
        (iconSpr.SpriteName, iconSpr.Grey) = ($"potential_icon_{potential.PotentialLevel}", !isActive);
        potentialNameLab.Text = LanguageTool.GetText(potential.PotentialName);
        potentialValueLab.Text = GearTexts.Potential(potential, isActive);
        potentialNameLab.Colour = potentialValueLab.Colour = isActive ? Palette.Good : Palette.Mist;
    }
}
