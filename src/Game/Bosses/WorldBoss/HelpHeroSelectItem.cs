/*
 * Fills one entry of the helper list with the hero, its owner and its power, and reports a tap on
 * the icon to the callback.
 */
namespace Sixways.Game.Bosses;

/// <summary>A hero that somebody lends.</summary>
public sealed class HelpHeroSelectItem : Component
{
    private PlayerIconCtr icon = null!;
    private Label heroLab = null!, ownerLab = null!, powerLab = null!;

    public void Init(LentHero helper, bool isSelect, Action<LentHero> chosen)
    {
        icon.RefreshIconData(helper.Hero);
        icon.SetSelect(isSelect);
        // The icon's own argument is dropped, because the receiver needs the whole LentHero to
        // compare its GpId with the current choice.
        icon.SetBackFun(_ => chosen(helper));
        (heroLab.Text, ownerLab.Text) = (GameUtil.GetHeroName(helper.Hero.Id), Label.Plain(helper.OwnerName));
        powerLab.Text = $"{LanguageTool.GetText("battle_combat")} {GameUtil.GetAmountText(helper.BattleSword)}";
    }
}
