/*
 * Codes run from 1, so an unset value of 0 names no receiver.
 */
namespace Sixways.Rules;

/// <summary>Who receives a buff.</summary>
public enum BuffTargetType
{
    ENEMY = 1,
    SELF = 2,
    SELF_ENTIRE = 3,
    ENEMY_RANDOM = 4,
    OUR_RANDOM = 5,
    ENEMY_ALL = 6,
    SELF_LOWER_HP = 7,
    ALL_SELEF_HEROS = 8,
}
