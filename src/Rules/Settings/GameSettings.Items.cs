/*
 * Holds the rates, costs and limits for dismantling, upgrading and devouring equipment and for
 * opening choice boxes, read once from `values` during construction.
 */
namespace Sixways.Rules;

public partial class GameSettings
{
    public float equipDecomposeStarRate { get; } = values.Float(0.8f);
    public float equipDecomposeStrengthRate { get; } = values.Float(0.8f);
    public List<int> equipUpStarCostList { get; } = values.Ints();
    public List<int> getPathByEquip { get; } = values.Ints();
    /// <summary>
    /// The 6 counts only when there is no earlier settings object to take the value from.
    /// </summary>
    public int equipDevourQuality { get; } = values.Int(before?.equipDevourQuality ?? 6);
    public int devourOpenLv { get; } = values.Int(start: 40, key: "devour_open_lv");
    public int Openlimitofoptionalbox { get; } = values.Int(start: 999);
}
