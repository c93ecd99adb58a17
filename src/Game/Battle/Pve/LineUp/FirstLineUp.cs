namespace Sixways.Game.Battle;

/// <summary>
/// Who stands where the player hasn't chosen anybody, or only some whom the day's rule forbids: the strongest, as far as their blows
/// or spells get through to the strays who come, and they bring what the team lacks, each where he reaches much of the road. One milestone
/// stays free for a lent hero.
/// </summary>
internal static class FirstLineUp
{
    /// <summary>What a kind that nobody has yet brought is worth, as a share of somebody's power.</summary>
    private const double WorthOfAKind = 0.04;

    private const float RoadStep = 0.25f;

    /// <summary>Among the traits of the road, that of whoever fells bosses.</summary>
    private const int AgainstBosses = 5;

    private static BattlePlan Plan => BattleManager.Instance.plan;

    /// <summary>
    /// Nobody before the player's first victory, nor while the guides show how heroes are placed, nor where the battle teaches it.
    /// </summary>
    /// <param name="own">The heroes who stay where they are, by milestone, and 0 for each that the game may fill.</param>
    public static List<int> Suggest(IReadOnlyList<int> own)
    {
        var battle = BattleManager.Instance;
        if (Plan.IsPractice || Plan.BeginsEmpty || GuideManager.Instance.IsGuiding() || !StoryManager.Instance.HasWon)
            return [];
        var milestones = FightCreatHeroControl.Bases.ToList();
        var places = Math.Min(Plan.MostHeroes, milestones.Count - (battle.assistHeroAgent is null ? 0 : 1));
        var heroes = HeroManager.Instance.GetHeroInfoList().Select(hero => hero.heroId).Where(MayFight).ToList();
        var letsThrough = StrayArmour.LetsThrough(Plan.KnownRounds, MonsterManager.Instance.GetMonsterConfigById);
        List<int> team = [.. own.Where(heroes.Contains)];
        var known = team.Count;
        var others = heroes.Except(team).ToList();
        while (team.Count < places && others.Count > 0)
        {
            var next = others.MaxBy(hero => WorthOf(hero, team) * letsThrough(HeroManager.Instance.GetHeroConfigById(hero)!));
            others.Remove(next);
            Ask(next);
        }
        if (Plan.Rule is { } rule)
            Complete(team, heroes, rule);
        var free = milestones.Where(milestone => own.ElementAtOrDefault(milestone.towerBottomId) == 0);
        var fresh = Arranged([.. team.Skip(known)], free);
        return [.. milestones.Select(static milestone => milestone.towerBottomId)
            .Select(place => fresh.GetValueOrDefault(place, own.ElementAtOrDefault(place)))];

        void Ask(int hero)
        {
            if (team.Count < places && Plan.Rule?.Refuses(hero, 0, team) is null)
                team.Add(hero);
        }
    }

    /// <summary>
    /// What the hero's power does on the road, and more for each kind that nobody in the team is of: what one kind can't stop, another
    /// does.
    /// </summary>
    private static double WorthOf(int hero, List<int> team)
    {
        var missing = team.Count == 0 ? 0 : KindsOf(hero).Except(team.SelectMany(KindsOf)).Count();
        var own = HeroManager.Instance.GetHeroInfoById(hero)!;
        return own.battleSword * RoadWorth.Of(own.config) * (1 + WorthOfAKind * missing);
    }

    /// <summary>Blows or spells, by hand or from afar, and who slows or helps; who fells bosses counts where there is one.</summary>
    private static IEnumerable<(string, int)> KindsOf(int hero)
    {
        var row = HeroManager.Instance.GetHeroConfigById(hero)!;
        return row.Special.Where(static trait => trait != AgainstBosses || Plan.HasBoss)
            .Select(static trait => ("trait", trait))
            .Append(("damage", row.DamageType))
            .Append(("weapon", (int)row.Type));
    }

    /// <summary>Heroes by milestone. Who reaches least chooses first: a bow is at home on any.</summary>
    private static Dictionary<int, int> Arranged(List<int> team, IEnumerable<TowerBottom> free)
    {
        var milestones = free.Take(team.Count).ToList();
        var places = new Dictionary<int, int>();
        foreach (var (hero, reach) in team.Select(static hero => (hero, Reach: ReachOf(hero))).OrderBy(static hero => hero.Reach))
        {
            var best = milestones.Where(milestone => !places.ContainsKey(milestone.towerBottomId))
                .MaxBy(milestone => RoadWithin(reach, milestone.Transform.Position.OnGround()))!;
            places[best.towerBottomId] = hero;
        }
        return places;
    }

    private static float ReachOf(int hero) => BattleManager.Instance.agentManager.GetRosterAgent(hero)?.Reach ?? 0;

    /// <summary>How much of all roads lies so near to a place.</summary>
    public static int RoadWithin(float reach, Vector3 place)
    {
        var steps = 0;
        foreach (var road in GameMgr.Instance!.Field.Paths)
        {
            for (var i = 1; i < road.Length; i++)
            {
                var length = Vector3.Distance(road[i - 1], road[i]);
                for (var walked = 0f; walked < length; walked += RoadStep)
                    steps += Vector3.Distance(Vector3.Lerp(road[i - 1], road[i], walked / length).OnGround(), place) <= reach ? 1 : 0;
            }
        }
        return steps;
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

    private static bool MayFight(int hero) =>
        HeroManager.Instance.IsOwnHero(hero) && Plan.HasTimeFor(hero) && !Plan.BarredHeroes.Contains(hero);
}
