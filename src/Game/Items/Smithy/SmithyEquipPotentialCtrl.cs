/*
 * Opens a new dialog with the present blessing of the piece as a heading and a row for each
 * potential found under its id.
 */
namespace Sixways.Game.Items;

/// <summary>The dialog that lists all potentials of a piece.</summary>
public sealed class SmithyEquipPotentialCtrl : UIComponent
{
    private const string PATH = "SmithyEquipPotentialPanel";

    private Label activeLab = null!;
    private UIEndlessList grid = null!;

    public static SmithyEquipPotentialCtrl Create(EquipInfo piece)
    {
        var dialog = Create<SmithyEquipPotentialCtrl>(PATH);
        // Without a stage the label keeps the text it came with.
        if (piece.devourConfig is { } stage)
            dialog.activeLab.Text = LanguageTool.GetText("cur_devour_level_format", GearTexts.Blessing(stage));
        // An id without potentials gives an empty list.
        var potentials = EquipManager.Instance.GetAllPotentialByID(piece.id)?.Values.ToList() ?? [];
        dialog.grid.Show(potentials, (SmithyEquipPotentialItem row, EquipDevourEntity potential) => row.Init(piece, potential));
        return dialog;
    }
}
