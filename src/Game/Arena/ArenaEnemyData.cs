namespace Sixways.Game.Arena;

/// <summary>Somebody whom the player may challenge.</summary>
public sealed record ArenaEnemyData(string GpId, string PlayerName, int Rank, int Icon, int Level, int VipLevel, long BattleSword)
{
    /// <summary>The heroes by their pits, counted from 0: five on each road, the front first.</summary>
    public IReadOnlyDictionary<int, IconData> Team { get; private init; } = new Dictionary<int, IconData>();

    /// <summary>He has beaten the player, who has not met him since.</summary>
    public bool HasWon { get; private init; }

    public static ArenaEnemyData Read(JsonValue json) => new(
        json.GetString("gpId"),
        json["name"].GetText(),
        json.GetInt("rank"),
        json.GetInt("icon"),
        json.GetInt("level"),
        json.GetInt("vipLevel"),
        json.GetLong("battleSword"))
    {
        Team = json["teamInfo"].ToDictionary(hero => hero.GetInt("index"), IconData.Read),
        HasWon = json.GetInt("hasWon") == 1,
    };
}
