using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>
/// The damage that each player has done, with casts and by the fires, poisons and wounds that these have left. Casts are
/// added at the end of their round. Lords, waves and heroes without an owner count for no player.
/// </summary>
public sealed class PvpDamageTotals
{
    private readonly OrderedDictionary<string, long> attack = [], defend = [];

    /// <summary>By the players' ids, in the order in which they first did any.</summary>
    public IReadOnlyDictionary<string, long> Of(PvpCampType camp) => camp == PvpCampType.Attack ? attack : defend;

    /// <summary>A player who fights on both sides is asked for as an attacker.</summary>
    public long Of(string gpId) => attack.TryGetValue(gpId, out var damage) ? damage : defend.GetValueOrDefault(gpId);

    public void Add(PvpPlayerBase unit, long damage)
    {
        if (unit.BelongGpId == "")
            return;
        var camp = unit.CampType == PvpCampType.Attack ? attack : defend;
        camp[unit.BelongGpId] = camp.GetValueOrDefault(unit.BelongGpId) + damage;
    }

    /// <summary>As a battle's report carries it.</summary>
    public JsonValue ToJson() => new() { ["attack"] = Listed(attack), ["defend"] = Listed(defend) };

    private static JsonValue Listed(OrderedDictionary<string, long> players) =>
        JsonValue.Array(players.Select(player => new JsonValue { ["gpId"] = player.Key, ["damage"] = player.Value }));
}
