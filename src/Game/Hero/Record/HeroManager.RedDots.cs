namespace Sixways.Game.Hero;

// The red dots of the main screen's hero button and of the roster.
public sealed partial class HeroManager
{
    /// <summary>
    /// Only these light the hero button, and have dots in the roster: the strongest, and whoever is of a higher quality than one of them
    /// and would soon take his place. Those who fight on the road come first.
    /// </summary>
    public IEnumerable<HeroInfo> WatchedTeam
    {
        get
        {
            var all = GetHeroInfoList();
            var strongest = all.Take(LineUps.Team).ToList();
            var successors = all.Skip(LineUps.Team).OrderByDescending(hero => hero.config.Quality)
                .Zip(strongest.OrderBy(hero => hero.config.Quality))
                .TakeWhile(pair => pair.First.config.Quality > pair.Second.config.Quality).Select(pair => pair.First);
            return strongest.Concat(successors).OrderByDescending(hero => IsOnTheRoad(hero.heroId));
        }
    }

    /// <summary>Whom the player raises one after the other: whoever is watched, and all who fight on the road.</summary>
    public IEnumerable<HeroInfo> RaisedTeam => WatchedTeam.Concat(FightersFirst.Where(hero => IsOnTheRoad(hero.heroId)));

    /// <summary>Somebody could join at once.</summary>
    public bool CanRecruit => GetNotOwnHero().Exists(HeroRed);

    /// <summary>For whom the town's dot calls, and those of the roster.</summary>
    public IEnumerable<HeroEntity> Calling => GetNotOwnHero().Where(HeroRed)
        .Concat(Newcomer is { } newcomer ? [newcomer.config] : [])
        .Concat(WatchedTeam.Where(hero => hero.IsRed()).Select(hero => hero.config));

    /// <summary>The finest whom the player has not looked at yet, if he is of a higher quality than one of the strongest.</summary>
    public HeroInfo? Newcomer
    {
        get
        {
            var finest = GetHeroInfoList().Skip(LineUps.Team).Where(hero => hero.IsUnmet).MaxBy(hero => hero.config.Quality);
            return finest != null && IsPromising(finest) ? finest : null;
        }
    }

    /// <summary>The heroes' dots may have changed.</summary>
    public void UpdateHeroRed()
    {
        RedDots.Instance.Touch(WndType.Hero);
        RedDots.Instance.Touch(WndType.HeroList);
    }

    [Lights(WndType.Hero, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_EQUIP_UPDATE, SceneEvent.UPDATE_ARTIFACT_STATUS)]
    [Lights(WndType.HeroList, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_EQUIP_UPDATE, SceneEvent.UPDATE_ARTIFACT_STATUS)]
    public bool HeroRed() => Calling.Any();

    /// <summary>Something can be done for the hero, or it can be recruited.</summary>
    public bool HeroRed(HeroEntity entity) => owned.GetValueOrDefault(entity.Id)?.IsRed()
        ?? IsSummonCostInfoEnough(entity.Id);
}
