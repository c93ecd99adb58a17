namespace Sixways.Game.Hero;

/// <summary>The fate page: the bonds between this hero and others.</summary>
public sealed class HeroDetailFateCtrl : HeroPage
{
    private UIEndlessList list = null!;
    private HeroInfo? former;

    /// <summary>Those that wait for a word of the player stand first.</summary>
    public override void Draw() => list.Show(
        [.. FatesOf(Hero).OrderByDescending(Hero.CanActivate)],
        (HeroFateItem item, HeroFateEntity fate) => item.Init(Hero, fate, FateItemBack));

    /// <summary>One press activates all that wait, and tells their gains as one.</summary>
    internal void Activate(HeroFateEntity pressed)
    {
        former = null;
        Activate(Hero, pressed);
    }

    private static IEnumerable<HeroFateEntity> FatesOf(HeroInfo hero) =>
        HeroManager.Instance.GetHeroFateConfigByHeroId(hero.heroId).Values;

    private void Activate(HeroInfo hero, HeroFateEntity fate) =>
        this.SendOnce(() => HeroManager.Instance.ActivateFate(hero, fate.FateId, OnActivated));

    private void OnActivated(HeroInfo before, HeroInfo hero)
    {
        former ??= before;
        if (FatesOf(hero).FirstOrDefault(hero.CanActivate) is { } next)
            Activate(hero, next);
        else
            GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_fate_unlock"), former, hero);
    }

    private void FateItemBack(HeroItemCtrl icon) => Window.Visit(icon.mHeroId);
}
