namespace Sixways.Game.Hero;

/// <summary>The fate page: the bonds between this hero and others.</summary>
public sealed class HeroDetailFateCtrl : HeroPage
{
    private UIEndlessList list = null!;

    public override void Draw() => list.Show(
        [.. HeroManager.Instance.GetHeroFateConfigByHeroId(Hero.heroId).Values],
        (HeroFateItem item, HeroFateEntity fate) => item.Init(Hero, fate, FateItemBack));

    private void FateItemBack(HeroItemCtrl icon) => Window.Visit(icon.mHeroId);
}
