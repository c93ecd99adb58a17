/*
 * Lists the fates of the hero shown, and a click on a face in one of them turns the window to that
 * hero.
 */
namespace Sixways.Game.Hero;

/// <summary>The fate page: the bonds between this hero and others.</summary>
public sealed class HeroDetailFateCtrl : HeroPage
{
    private UIEndlessList list = null!;
    private HeroInfo? drawn;

    public override void Draw()
    {
        List<HeroFateEntity> fates = [.. HeroManager.Instance.GetHeroFateConfigByHeroId(Hero.heroId).Values];
        list.Show(fates, (HeroFateItem item, HeroFateEntity fate) => item.Init(Hero, fate, FateItemBack));
        // Scrolls only for a newly shown hero, to the first fate that can be activated. FindIndex
        // gives -1 when there is none, which becomes 0, the top.
        if (drawn != Hero)
            list.RepositionNow(Math.Max(0, fates.FindIndex(Hero.CanActivate)));
        drawn = Hero;
    }

    private void FateItemBack(HeroItemCtrl icon) => Window.Visit(icon.mHeroId);
}
