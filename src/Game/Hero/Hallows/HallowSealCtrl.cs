/*
 * Fills a popup for a hallow that has just woken from its table row alone, so Create is the only
 * call it needs and it reads no record of the player. The camp number leads to the description,
 * the land's name and its icon, the model id to the figure.
 */
namespace Sixways.Game.Hero;

/// <summary>A hallow that has just woken, and whom it will help from now on.</summary>
public sealed class HallowSealCtrl : UIComponent
{
    private const string PATH = "HallowsSealRemovePanel";

    private const int IconGap = 12;

    private Label nameLabl = null!, desLab = null!, addLab = null!;
    private HeroCampIconCtrl campIcom = null!;
    private HallowRotationPoint modelPos = null!;

    public static HallowSealCtrl Create(HolyDeviceEntity entity)
    {
        var popup = Create<HallowSealCtrl>(PATH);
        popup.nameLabl.Text = LanguageTool.GetText(entity.Name);
        popup.desLab.Text = LanguageTool.GetText($"pyx_des_{entity.Camp}");
        popup.addLab.Text = LanguageTool.GetText("camp_hero_add", GameUtil.GetCampName(entity.Camp));
        popup.campIcom.SetCamp(entity.Camp);
        popup.addLab.PutBefore(popup.campIcom, IconGap);
        popup.modelPos.Show(entity.ModelId, awake: true);
        return popup;
    }
}
