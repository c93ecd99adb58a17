namespace Sixways.Game.Hero;

/// <summary>A portrait at the foot of the book, grey while its hero has not joined.</summary>
public sealed class CallAltarHeroPreviewHeroItem : Component
{
    private ItemPicture iconSpr = null!;
    private HeroEntity row = null!;

    public void Init(HeroEntity hero, bool isSelected)
    {
        row = hero;
        Object.Name = $"{hero.Id}";
        iconSpr.Show(GameUtil.GetHeroIcon(hero.Id), (int)hero.Quality);
        (iconSpr.Grey, iconSpr.Selected) = (!HeroManager.Instance.IsOwnHero(hero.Id), isSelected);
        iconSpr.Red = StarAtlasMgr.Instance.IsHeroCanStarUp(hero.Id);
    }

    private void OnItemClick() => Object.Above<CallAltarHeroPreviewCtrl>()!.OpenAt(row);
}
