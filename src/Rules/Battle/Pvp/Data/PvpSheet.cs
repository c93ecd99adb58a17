/*
 * Reads attributes and skills into two maps once, in the constructor; the derived classes say
 * under which key a skill has its number. An attribute or skill listed twice keeps its last value.
 */
using Sixways.Protocol;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>What a battle document says of every fighter: final attributes, and skills with their levels, in its order.</summary>
public abstract class PvpSheet
{
    protected PvpSheet(JsonValue fighter, JsonValue skills, string skillKey = "skillId")
    {
        ModelId = fighter.GetInt("modelId");
        foreach (var attribute in fighter.Get("battleProp"))
            BattlePropDic[(AttributeType)attribute.GetInt("attr")] = attribute.GetFloat("value");
        foreach (var skill in skills)
            SkillMap[skill.GetInt(skillKey)] = skill.GetInt("level");
    }

    /// <summary>
    /// Takes over the other sheet's maps themselves, not copies, so a change through one sheet
    /// shows in both.
    /// </summary>
    protected PvpSheet(PvpSheet other) => (ModelId, BattlePropDic, SkillMap) = (other.ModelId, other.BattlePropDic, other.SkillMap);

    public int ModelId { get; }

    public Dictionary<AttributeType, float> BattlePropDic { get; } = [];

    public OrderedDictionary<int, int> SkillMap { get; } = [];

    public float GetAttrValue(AttributeType type) => BattlePropDic.GetValueOrDefault(type);
}
