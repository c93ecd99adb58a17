namespace Sixways.Game.Hero;

/// <summary>A portrait at the foot of the book, grey until its hero has an entry. Below it stands what can be done for that.</summary>
public sealed class CallAltarHeroPreviewHeroItem : Component
{
    private ItemPicture iconSpr = null!;
    private Label nameLab = null!;
    private HeroEntity row = null!;

    public void Init(HeroEntity hero, bool isSelected)
    {
        row = hero;
        Object.Name = $"{hero.Id}";
        iconSpr.Show(GameUtil.GetHeroIcon(hero.Id), (int)hero.Quality);
        var (isActive, canRise) = (StarAtlasMgr.Instance.IsHeroActive(hero.Id), StarAtlasMgr.Instance.IsHeroCanStarUp(hero.Id));
        (iconSpr.Grey, iconSpr.Selected) = (!isActive, isSelected);
        nameLab.Text = canRise ? LanguageTool.GetText(isActive ? "can_level_up_txt" : "can_active_txt") : "";
    }

    private void OnItemClick() => Object.Above<CallAltarHeroPreviewCtrl>()!.OpenAt(row);
}
