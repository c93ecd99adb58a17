using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// What counts in a battle of the road. Strays walk past the heroes there, and only a boss strikes them: without one, health and defence
/// are idle.
/// </summary>
public static class RoadUse
{
    private static readonly HashSet<AttributeType> Harm =
    [
        AttributeType.Attack, AttributeType.Crit, AttributeType.AttackSpeed, AttributeType.DamageBonus, AttributeType.TowerSkillRate,
        AttributeType.CritDamage, AttributeType.AttackBonus, AttributeType.SpeedBonus, AttributeType.AttackPer, AttributeType.CritPer,
        AttributeType.AttackSpeedPer, AttributeType.TowerSkillRatePer, AttributeType.WeaponResource1Per, AttributeType.WeaponResource2Per,
        AttributeType.WeaponResource3Per, AttributeType.WeaponResource4Per,
    ];

    public static bool Helps(IEnumerable<AddBattleProp> bonuses) => bonuses.Any(static bonus => Harm.Contains(bonus.Attr));

    /// <summary>A level of a talent, which is a skill of the road, one between camps, or a bonus on the hero himself.</summary>
    public static bool Helps(SkillLevelEntity talent) =>
        SkillManager.Instance.TypeOf(talent) <= SkillTypeEnum.TowerTalentSkill || Helps(talent.AddBattleProp);
}
