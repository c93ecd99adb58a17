/*
 * Reads one ranked player's entry from the server's JSON when it is built.
 */
namespace Sixways.Game.Battle;

/// <summary>A player of the damage ranking, as the server rewards him.</summary>
public sealed class PvpBattleResultPlayerInfo(JsonValue json)
{
    public string GpId { get; } = json.GetString("gpId");

    public string Name { get; } = json["gpName"].GetText();

    public int Icon { get; } = json.GetInt("icon");

    public int Frame { get; } = json.GetInt("iconFrame");

    public int Level { get; } = json.GetInt("level");

    public JsonValue Rewards { get; } = json["rewardInfo"];

    /// <summary>
    /// Comes from the battle log, not the JSON, and is looked up once, by the same id.
    /// </summary>
    public long Damage { get; } = PvpBattleLogManager.Instance.GetPlayerDamage(json.GetString("gpId"));
}
