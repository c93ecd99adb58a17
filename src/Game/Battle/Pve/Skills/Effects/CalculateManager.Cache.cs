/*
 * Asks for effect instances ahead of their use. CacheSkillEffect goes through the heroes that
 * agentHeroList holds at the time of the call, so they must be listed before it runs, and passes
 * their area skills to CacheEffect.
 */
namespace Sixways.Game.Battle;

// Effects of which an area skill needs many at once are made beforehand.
public static partial class CalculateManager
{
    private const int CachedHits = 10, CachedOthers = 5;

    public static void CacheSkillEffect()
    {
        foreach (var hero in BattleManager.Instance.agentManager.agentHeroList.OfType<AgentHero>())
        {
            foreach (var skill in (SkillLevelEntity?[])[hero.Controller.specailSkill, hero.Controller.superSkill])
            {
                // Either skill may be missing; one that aims at a single target is passed over as
                // well.
                if (skill is not null && IsScopeSkill(skill.Kind))
                    CacheEffect(skill);
            }
        }
        PveResources.AsyncInstantiate(CommonEffects.Energy, CachedOthers);
    }

    public static void CacheEffect(SkillLevelEntity skill)
    {
        // Without a row for the hit effect the method returns here, so the orbs and death effects
        // are not requested either.
        if (ViewManager.Instance.GetEffectEntityById(skill.BeAttackerEffect) is not { } hit)
            return;
        PveResources.AsyncInstantiate(hit.Path, CachedHits);
        PveResources.AsyncInstantiate(CommonEffects.Orb, CachedOthers);
        PveResources.AsyncInstantiate(CommonEffects.Death, CachedOthers);
    }
}
