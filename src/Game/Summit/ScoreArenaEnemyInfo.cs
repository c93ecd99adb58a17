namespace Sixways.Game.Summit;

/// <summary>Somebody whom the player may challenge in the score match.</summary>
/// <param name="hideIndex">The team that is not shown; -1 for none.</param>
/// <param name="fightCount">How often the player has fought them this season.</param>
public sealed record ScoreArenaEnemyInfo(
    string GpId, string PlayerName, int Icon, int Frame, int Level, long Score, long BattleSword, SummitLineUp LineUp,
    int hideIndex, int fightCount)
{
    public static ScoreArenaEnemyInfo Read(JsonValue json) => new(
        json.GetString("gpId"),
        json["name"].GetText(),
        json.GetInt("icon"),
        json.GetInt("iconFrame"),
        json.GetInt("level"),
        json.GetLong("score"),
        json.GetLong("battleSword"),
        SummitLineUp.Read(json["teamInfo"], json["teamHeros"]),
        json.GetInt("hideTeamIndex", -1),
        json.GetInt("fightCount"));
}
