/*
 * Copies a room's fields out of its JSON once, at construction, so an entry doesn't follow later
 * changes; the level check alone is worked out at each read.
 */
namespace Sixways.Game.Teams;

/// <summary>An open room on the list of rooms.</summary>
public sealed class TeamListItemInfo(JsonValue room)
{
    public string roomId { get; } = room["roomId"].GetText();

    public int instanceId { get; } = room.GetInt("instanceId");

    /// <summary>
    /// Together with instanceId it picks the chapter row behind OpenLevel.
    /// </summary>
    public int level { get; } = room.GetInt("level");

    /// <summary>The level that its chapter takes; 0 for other plays.</summary>
    public int OpenLevel => TeamChapterManager.Instance.GetTeamChapterEntityByDifficulty(instanceId, level)?.OpenLevel ?? 0;

    /// <summary>
    /// Inclusive: if OpenLevel is 30, level 30 passes and 29 doesn't.
    /// </summary>
    public bool IsForPlayer => PlayerInfo.Instance.Level >= OpenLevel;

    public int gamerCountlimit { get; } = room.GetInt("gamerCountLimit");

    /// <summary>
    /// The key says "Gamer", unlike the property.
    /// </summary>
    public int currentGameCount { get; } = room.GetInt("currentGamerCount");

    public string captainName { get; } = room["captainName"].GetText();

    public int status { get; } = room.GetInt("status");

    public string captainId { get; } = room["captainId"].GetText();

    public int WarPointId { get; } = room.GetInt("warPointId");

    public string SocietyId { get; } = room["societyId"].GetText();

    public bool IsAttack { get; } = room["isAttack"].GetBoolean();
}
