using Sixways.Protocol;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>A team as the document of a battle has it, before it is read.</summary>
public static class PvpTeamDocument
{
    /// <summary>Multiplies health, attack and defence of every hero of a team and of its lord, and so the power that others see.</summary>
    public static void Strengthen(JsonValue team, double factor)
    {
        foreach (var fighter in team["teamHeros"].Append(team["mainHero"]))
        {
            foreach (var attribute in fighter["battleProp"])
            {
                if ((AttributeType)attribute.GetInt("attr") is AttributeType.MaxHp or AttributeType.Attack or AttributeType.Defence)
                    attribute["value"] = Math.Round(attribute.GetDouble("value") * factor);
            }
            fighter["battleSword"] = Math.Round(fighter.GetDouble("battleSword") * factor);
        }
        team["battleSword"] = Math.Round(team.GetDouble("battleSword") * factor);
    }
}
