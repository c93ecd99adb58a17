namespace Sixways.Game.Lord;

/// <summary>The skill of one quality of lord power; grey until the quality has its first star.</summary>
public sealed class LordPowerSkillDescItem : Component
{
    private Card card = null!;
    private SkillPicture icon = null!;
    private Label title = null!, skillDesc = null!;

    public static string TitleOf(int quality) => LanguageTool.GetText($"lord_power_desc_{quality}");

    /// <summary>The lowest quality of lord power has the colour of green items.</summary>
    public static Colour ColourOf(int quality) => QualityLook.Of(quality + 1).Text.Readable();

    public void Init(int quality, int type)
    {
        var power = LordPowerManager.Instance;
        var star = LordGrowth.SkillStar(quality, power.powerQuality, power.powerStar);
        var shownStar = Math.Max(1, star);
        card.Chosen = quality == power.powerQuality;
        (icon.Picture, icon.Locked) = (power.GetPowerSkillLevel(quality, type, shownStar)?.Icon ?? "", star == 0);
        (title.Text, title.Colour) = (TitleOf(quality), card.Chosen ? Palette.Ivory : ColourOf(quality));
        skillDesc.Text = power.GetPowerSkillDesc(quality, type, shownStar);
        skillDesc.Colour = star == 0 ? Palette.Mist : Palette.Ivory;
    }
}
