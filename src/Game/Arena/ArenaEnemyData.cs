/*
 * Holds one opponent as read from an entry of the reply's "ranks"; ArenaManager.Take replaces the
 * whole list with each such reply, and ArenaController gives each card its entry by position.
 */
namespace Sixways.Game.Arena;

/// <summary>Somebody whom the player may challenge.</summary>
public sealed record ArenaEnemyData(string GpId, string PlayerName, int Rank, int Icon, int Level, int VipLevel, long BattleSword)
{
    /// <summary>What the player's card shows.</summary>
    public IReadOnlyList<IconData> Team { get; private init; } = [];

    public static ArenaEnemyData Read(JsonValue json) => new(
        json.GetString("gpId"),
        json["name"].GetText(),
        json.GetInt("rank"),
        json.GetInt("icon"),
        json.GetInt("level"),
        json.GetInt("vipLevel"),
        json.GetLong("battleSword"))
    {
        Team = [.. json["teamHeros"].Select(IconData.Read)],
    };
}
