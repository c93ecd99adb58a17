/*
 * Chooses the colours, sign and word that HarmValueWnd gives a number, unless the hit is critical.
 */
namespace Sixways.Game.Battle;

/// <summary>What a floating number stands for.</summary>
public enum PvpSkillActionType
{
    None = 0,
    Crit = 2,
    CureHp = 5,
    DamageBouns = 9,
    DamageReduce = 10,
    AddAnger = 11,
    physicalDamageBouns = 17,
    physicalDamageReduce = 18,
    magicDamageBouns = 19,
    magicDamageReduce = 20,
}
