/*
 * Opens a dialog with a title and one AttributeLine per attribute. Create turns the map into facts
 * through AttributeFact.Of, which drops entry 0 and marks percentage forms, and the list hands
 * each fact to a row.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A dialog that lists a whole set of attributes.</summary>
public sealed class AttributeCtrl : UIComponent
{
    private const string GUI_PATH = "AttributePanel";

    private DialogFrame frame = null!;
    private UIEndlessList list = null!;

    /// <param name="point">See <see cref="AttributeFact"/>.</param>
    public static AttributeCtrl Create(string titleStr, IEnumerable<KeyValuePair<AttributeType, float>> attrDic, int? point = null)
    {
        var dialog = Create<AttributeCtrl>(GUI_PATH);
        dialog.frame.Text = titleStr;
        dialog.list.Show([.. AttributeFact.Of(attrDic, point)], (AttributeLine row, AttributeFact fact) => row.Show(fact));
        return dialog;
    }
}
