/*
 * Reads its values from the JSON once, during construction, and has no setters, so an instance
 * does not change afterwards. The keys are literals: renaming a property must leave its key as the
 * documents spell it.
 */
namespace Sixways.Game.Battle;

/// <summary>A skill as a JSON document describes it.</summary>
public sealed class SkillData(JsonValue json)
{
    public int skillId { get; } = json.GetInt("skillId");
    public string skillName { get; } = json.GetString("skillName");
    public float liveTime { get; } = json.GetFloat("liveTime");
    public string skillEffectName { get; } = json.GetString("skillEffectName");
    public string beEffectName { get; } = json.GetString("beEffectName");
    public int skillLv { get; } = json.GetInt("skillLv");
    public float cdTime { get; } = json.GetFloat("cdTime");
    public float attackWaitTime { get; } = json.GetFloat("attackWaitTime");
    /// <summary>
    /// The cast does not check the number: 2 becomes LONGCOMBAT, while 7 is kept as a value without
    /// a name.
    /// </summary>
    public SkillDisType skillDisType { get; } = (SkillDisType)json.GetInt("skillDisType");
    public int skillHurt { get; } = json.GetInt("skillHurt");
    /// <summary>
    /// This enum starts at 1, so a 0 here matches no named member.
    /// </summary>
    public SkillType skillType { get; } = (SkillType)json.GetInt("skillType");
    public SkillAttackType skillAttackType { get; } = (SkillAttackType)json.GetInt("skillAttackType");
    public int skillAttackRange { get; } = json.GetInt("skillAttackRange");
    public SkillDamageType skillDamageType { get; } = (SkillDamageType)json.GetInt("skillDamageType");
    public float damageRange { get; } = json.GetFloat("damageRange");
}
