namespace Sixways.Game.Bosses;

/// <summary>A hero that somebody lends.</summary>
public sealed class HelpHeroSelectItem : Component
{
    private PlayerIconCtr icon = null!;
    private Label ownerLab = null!, powerLab = null!;

    public void Init(LentHero helper, bool isSelect, Action<LentHero> chosen)
    {
        icon.RefreshIconData(helper.Hero);
        icon.SetSelect(isSelect);
        icon.SetBackFun(_ => chosen(helper));
        (ownerLab.Text, powerLab.Text) = (Label.Plain(helper.OwnerName), GameUtil.GetAmountText(helper.BattleSword));
    }
}
