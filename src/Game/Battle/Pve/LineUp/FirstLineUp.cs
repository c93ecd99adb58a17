namespace Sixways.Game.Battle;

/// <summary>
/// Who stands where the player has no line-up yet, or one that the day's rule forbids: those who fought last, on the milestones in order,
/// and the strongest of the others on those that are left. One stays free for a lent hero.
/// </summary>
internal static class FirstLineUp
{
    private static BattlePlan Plan => BattleManager.Instance.plan;

    /// <summary>
    /// Nobody before the player's first victory, nor while the guides show how heroes are placed, nor where each battle is a new choice.
    /// </summary>
    public static List<int> Suggest(int milestones)
    {
        var battle = BattleManager.Instance;
        if (Plan.IsPractice || battle.Rules.BeginsEmpty || GuideManager.Instance.IsGuiding() || !StoryManager.Instance.HasWon)
            return [];
        var places = milestones - (battle.assistHeroAgent is null ? 0 : 1);
        // On a new machine the strongest come.
        var heroes = LastFighters.Heroes.Union(HeroManager.Instance.GetHeroInfoList().Select(hero => hero.heroId)).Where(MayFight).ToList();
        List<int> team = [];
        foreach (var hero in heroes)
        {
            if (team.Count < places && Plan.Rule?.Refuses(hero, 0, team) is null)
                team.Add(hero);
        }
        if (Plan.Rule is { } rule)
            Complete(team, heroes, rule);
        return team;
    }

    /// <summary>Whom the rule still misses takes the place of the last who isn't needed for it.</summary>
    private static void Complete(List<int> team, List<int> heroes, LineUpRule rule)
    {
        for (var place = team.Count - 1; place >= 0 && rule.Missing(team) > 0; place--)
        {
            var others = team.Where((_, index) => index != place).ToList();
            var needed = heroes.Except(team).FirstOrDefault(hero => rule.Missing([.. others, hero]) < rule.Missing(team));
            if (needed != 0)
                team[place] = needed;
        }
    }

    private static bool MayFight(int hero) => HeroManager.Instance.IsOwnHero(hero) && !Plan.BarredHeroes.Contains(hero);
}
