/*
 * Shows the step from the level before to the one just reached, first as the bonus share and then
 * for each attribute as that share of its purified value. Create expects a record that has already
 * risen, and works out both sides from the same purified values, as a new level changes only the
 * share.
 */
namespace Sixways.Game.Hero;

/// <summary>A hallow's new level, and what that adds to all that purifying has given.</summary>
public sealed class HallowsLevelCtr : UIComponent
{
    private const string PATH = "HallowsLevelPanel";

    private Label level1 = null!, level2 = null!;
    private AttributeRows rows = null!;
    private HallowRotationPoint modelPos = null!;

    public static HallowsLevelCtr Create(HolyDeviceInfo info)
    {
        var before = info.Level - 1;
        var popup = Create<HallowsLevelCtr>(PATH);
        var (hallows, row) = (HallowsManager.Instance, HallowsManager.Instance.GetHolyDeviceEntityByCamp(info.Camp)!);
        popup.level1.Text = LanguageTool.GetText("level_format", before);
        popup.level2.Text = LanguageTool.GetText("level_format", info.Level);
        popup.modelPos.Show(row.ModelId, awake: true);
        // With 200 purified and a share that goes from 0.1 to 0.15, the row goes from 20 to 30.
        var extras = row.DailyPurifyProp.Select(entry => AttributeFact.Change(
            entry.Attr, info.GetAttrVal(entry.Attr) * RatioAt(before), info.GetAttrVal(entry.Attr) * RatioAt(info.Level), point: 2));
        popup.rows.Show(
        [
            new("sign_up", LanguageTool.GetText("hallow_level_bonus"), $"+{RatioAt(before) * 100:0.##}%",
                $"+{RatioAt(info.Level) * 100:0.##}%"),
            .. extras,
        ]);
        return popup;

        // A level without a row adds nothing, so a hallow's first step can start from 0.
        float RatioAt(int level) => hallows.GetHolyDeviceLevelEntity(info.Camp, level)?.AddPropRatio ?? 0;
    }
}
