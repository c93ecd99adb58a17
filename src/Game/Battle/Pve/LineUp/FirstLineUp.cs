namespace Sixways.Game.Battle;

/// <summary>
/// Who stands where the player has no line-up yet: those who fought last, on the milestones in order. The strongest of the others step in for
/// those whom the mode refuses.
/// </summary>
internal static class FirstLineUp
{
    private static BattlePlan Plan => BattleManager.Instance.plan;

    private static bool IsHeroTrial => BattleManager.Instance.Rules.IsHeroTrial;

    /// <summary>The guides show how heroes are placed, and need the milestones free.</summary>
    public static List<int> Suggest(int milestones)
    {
        List<int> team = [];
        if (Plan.IsPractice || GuideManager.Instance.IsGuiding())
            return team;
        var last = FightHabits.LineUp;
        var places = Math.Min(last.Count, Math.Min(milestones, Plan.MostHeroes));
        foreach (var hero in last.Union(HeroManager.Instance.GetHeroInfoList().Select(hero => hero.heroId)).Where(MayFight))
        {
            if (team.Count < places && Plan.Rule?.Refuses(hero, 0, team) is null)
                team.Add(hero);
        }
        return team;
    }

    private static bool MayFight(int hero) => HeroManager.Instance.IsOwnHero(hero) && !Plan.BarredHeroes.Contains(hero)
        && (!IsHeroTrial || Plan.HeroSeconds.ContainsKey(hero));
}
