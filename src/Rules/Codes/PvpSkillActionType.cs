namespace Sixways.Rules;

/// <summary>What became of a hit, what a buff does to its holder, and how a floating number looks.</summary>
public enum PvpSkillActionType
{
    None = 0,
    Dodge = 1,
    Crit = 2,
    ResistSkillHarm = 3,
    BleedEctraHarm = 4,
    CureHp = 5,
    DecHp = 6,
    Dizzy = 7,
    AbsorbHarm = 8,
    DamageBouns = 9,
    DamageReduce = 10,
    AddAnger = 11,
    ReboundHarm = 12,
    Hid = 13,
    Miss = 14,
    AttributeShield = 15,
    MotionLess = 16,
    physicalDamageBouns = 17,
    physicalDamageReduce = 18,
    magicDamageBouns = 19,
    magicDamageReduce = 20,
}
