namespace Sixways.Game.Hero;

/// <summary>
/// The fate page: the bonds between this hero and others. Whoever has activated the last that waited finds the next hero who has some where
/// he has just pressed.
/// </summary>
public sealed class HeroDetailFateCtrl : HeroPage
{
    private UIEndlessList list = null!;
    private HeroInfo? drawn, next;
    private int lastActivated;

    public override void Draw()
    {
        List<HeroFateEntity> fates = [.. HeroManager.Instance.GetHeroFateConfigByHeroId(Hero.heroId).Values];
        next = Hero.IsRedFate() ? null : HeroManager.Instance.FightersFirst.FirstOrDefault(static hero => hero.IsRedFate());
        list.Show(fates, (HeroFateItem item, HeroFateEntity fate) =>
            item.Init(Hero, fate, FateItemBack, fate.FateId == lastActivated ? next : null));
        if (drawn != Hero)
            list.RepositionNow(Math.Max(0, fates.FindIndex(Hero.CanActivate)));
        drawn = Hero;
    }

    /// <summary>His button is at hand no longer; the next one may be.</summary>
    public void OnActivated(int fateId)
    {
        lastActivated = fateId;
        Window.Redraw();
    }

    public void GoOn() => Window.TurnTo(next!, HeroPages.Fates);

    private void FateItemBack(HeroItemCtrl icon) => Window.Visit(icon.mHeroId);
}
