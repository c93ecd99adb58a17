namespace Sixways.Game.Battle;

/// <summary>
/// Who stands where the player has no line-up yet: those who fought last, on the milestones in order, and the strongest of the others on
/// those that are left. One stays free for a lent hero.
/// </summary>
internal static class FirstLineUp
{
    private static BattlePlan Plan => BattleManager.Instance.plan;

    /// <summary>
    /// Nobody before the player's first battle, nor while the guides show how heroes are placed, nor in the hero trial, where standing uses
    /// up a hero's minutes.
    /// </summary>
    public static List<int> Suggest(int milestones)
    {
        List<int> team = [];
        var last = FightHabits.LineUp;
        if (last.Count == 0 || Plan.IsPractice || BattleManager.Instance.Rules.IsHeroTrial || GuideManager.Instance.IsGuiding())
            return team;
        var places = Math.Min(milestones, Plan.MostHeroes) - (BattleManager.Instance.assistHeroAgent is null ? 0 : 1);
        foreach (var hero in last.Union(HeroManager.Instance.GetHeroInfoList().Select(hero => hero.heroId)).Where(MayFight))
        {
            if (team.Count < places && Plan.Rule?.Refuses(hero, 0, team) is null)
                team.Add(hero);
        }
        return team;
    }

    private static bool MayFight(int hero) => HeroManager.Instance.IsOwnHero(hero) && !Plan.BarredHeroes.Contains(hero);
}
