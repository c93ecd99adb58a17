namespace Sixways.Game.Hero;

/// <summary>A hallow's new level, and what it makes of all that purifying has given.</summary>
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
        var gains = row.DailyPurifyProp.Select(entry => AttributeFact.Of(entry.Attr, 0) with
        {
            Value = Written(info, entry.Attr, RatioAt(before)),
            Next = Written(info, entry.Attr, RatioAt(info.Level)),
        });
        popup.rows.Show(
        [
            new("sign_up", LanguageTool.GetText("hallow_level_bonus"), $"+{RatioAt(before) * 100:0.##}%",
                $"+{RatioAt(info.Level) * 100:0.##}%"),
            .. gains.Where(gain => gain.Value != gain.Next),
        ]);
        return popup;

        float RatioAt(int level) => hallows.GetHolyDeviceLevelEntity(info.Camp, level)?.AddPropRatio ?? 0;
    }

    /// <summary>As the hallow's page rounds it.</summary>
    private static string Written(HolyDeviceInfo info, BaseEntity.Types.AttributeType attribute, float ratio) =>
        $"+{MathF.Round(info.GetAttrVal(attribute) * (1 + ratio)):#,0}";
}
