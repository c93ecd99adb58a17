using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>A team's lord. Their skills are the talents that the player has learnt, and those of lord power.</summary>
public sealed class PvpCampMainHeroInfo(JsonValue lord, JsonValue talents) : PvpSheet(lord, talents, skillKey: "id")
{
    public int ID { get; } = lord.GetInt("id");

    public int Level { get; } = lord.GetInt("level");

    public long BattleSword { get; } = lord.GetLong("battleSword");

    /// <summary>1 for a talent that is missing, unlike a hero's skills.</summary>
    public int GetSkillLevel(int skillId) => SkillMap.GetValueOrDefault(skillId, 1);
}
