namespace Sixways.Game.Battle;

/// <summary>
/// Looks after a fight for two milestones that should have changed their heroes, or a free one that somebody should have taken.
/// </summary>
internal static class BetterPlaces
{
    /// <summary>By so much more of the road it is worth a word.</summary>
    private const float MuchMore = 1.3f;

    /// <summary>The change that brings most; null where all stand well.</summary>
    public static string? Advice
    {
        get
        {
            List<(AgentHero? Hero, Vector3 Place)> stones =
            [
                .. FightCreatHeroControl.Bases.Where(static stone => HeroOn(stone) is not { isAssist: true })
                    .Select(static stone => (HeroOn(stone), stone.Transform.Position.OnGround())),
            ];
            var changes =
                from one in stones
                where one.Hero is not null
                from other in stones
                where other.Place != one.Place
                let before = Road(one.Hero, one.Place) + Road(other.Hero, other.Place)
                let after = Road(one.Hero, other.Place) + Road(other.Hero, one.Place)
                where after > before * MuchMore
                orderby after - before descending
                select other.Hero is null ? LanguageTool.GetText("full_star_move", LanguageTool.GetText(one.Hero.name))
                    : LanguageTool.GetText("full_star_swap", LanguageTool.GetText(one.Hero.name), LanguageTool.GetText(other.Hero.name));
            return changes.FirstOrDefault();
        }
    }

    private static AgentHero? HeroOn(TowerBottom stone) =>
        BattleManager.Instance.agentManager.FindAgentById(stone.curHeroGpId) as AgentHero;

    private static int Road(AgentHero? hero, Vector3 place) => hero is null ? 0 : FirstLineUp.RoadWithin(hero.Reach, place);
}
