namespace Sixways.Game.Hero;

// The red dots of the main screen's hero button and of the roster.
public sealed partial class HeroManager
{
    /// <summary>Only so many of the strongest heroes light the hero button.</summary>
    private const int WatchedHeroes = 5;

    /// <summary>The heroes' dots may have changed.</summary>
    public void UpdateHeroRed()
    {
        RedDots.Instance.Touch(WndType.Hero);
        RedDots.Instance.Touch(WndType.HeroList);
    }

    [Lights(WndType.Hero, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_EQUIP_UPDATE, SceneEvent.UPDATE_ARTIFACT_STATUS)]
    [Lights(WndType.HeroList, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_EQUIP_UPDATE, SceneEvent.UPDATE_ARTIFACT_STATUS)]
    public bool HeroRed() => GetNotOwnHero().Any(HeroRed) || GetHeroInfoList().Take(WatchedHeroes).Any(hero => hero.IsRed());

    /// <summary>Something can be done for the hero, or it can be recruited.</summary>
    public bool HeroRed(HeroEntity entity) => owned.GetValueOrDefault(entity.Id)?.IsRed()
        ?? IsSummonCostInfoEnough(entity.Id);
}
