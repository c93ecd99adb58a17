/*
 * Names the event that a caller hands to a unit through TriggerTalent or
 * IsTriggerEnemyPassiveBuff; in PvpPlayerBase both do nothing, so an answer needs an override.
 * Values run from 0 to 26 without a gap, and an unset one is NONE.
 */
namespace Sixways.Rules;

/// <summary>The event that fires a passive skill, a talent or a monster's skill.</summary>
public enum SkillTriggerCondition
{
    NONE = 0,
    ENTER_ARENA = 1,
    NORMAL_ATTACK = 2,
    DEATH = 3,
    PROBABILITY = 4,
    ANGER = 5,
    BE_ATTACK = 6,
    BE_INITIATIVE_SKILL = 7,
    ANYONE_SKILL = 8,
    KILLER_ANYONE = 9,
    UNDER_BLOOD = 10,
    BE_MELEE_ATTACK = 11,
    BE_REMOTE_ATTACK = 12,
    BE_CRIT_COMBAT = 13,
    ENEMY_ANYONE_DIE = 14,
    INTERVAL_TIME = 15,
    INITIATIVE_SKILL = 16,
    SKILL_DODGE = 17,
    NORMAL_ATTACK_CRIT = 18,
    SELF_CAMP_DIE = 19,
    ANYONE_DIE = 20,
    PASSIVITY_SKILL = 21,
    INTERVAL_DISTANCE = 22,
    BE_ATTACK_COUNT = 23,
    OUR_USE_ANGERSKILL_INCLUDE_SELF = 24,
    OUR_USE_ANGERSKILL_EXCLUDE_SELF = 25,
    PROBABILITY_INTERVAL_LIMIT = 26,
}
