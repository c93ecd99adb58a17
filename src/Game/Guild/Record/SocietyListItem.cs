/*
 * Holds what a list needs to know of a guild, read from its JSON once when the record is made. A
 * later change to that JSON therefore doesn't reach these properties; applyStatus alone can be set
 * afterwards. The member limit isn't in the JSON but comes from SocietyManager's rows by level.
 */
namespace Sixways.Game.Guild;

/// <summary>A guild as lists and boards show it.</summary>
public sealed record SocietyListItem(JsonValue Json)
{
    public string id { get; } = Json.GetString("id");

    public string name { get; } = Json["name"].GetText();

    public string lordName { get; } = Json["lordName"].GetText();

    public int lordIcon { get; } = Json.GetInt("lordIcon");

    public int memberCount { get; } = Json.GetInt("memberCount");

    public SocietyBadge Badge { get; } = SocietyBadge.Of(Json);

    public long totalSword { get; } = Json.GetLong("totalSword");

    public long swordLimit { get; } = Json.GetLong("swordLimit");

    public int levelLimit { get; } = Json.GetInt("levelLimit");

    public SocietyJoinStatus joinStatus { get; } = (SocietyJoinStatus)Json.GetInt("joinStatus");

    public string notify { get; } = Json["notify"].GetText();

    public int PraiseCount { get; } = Json.GetInt("praiseCount");

    /// <summary>-1 where no place is told.</summary>
    public int rank { get; } = Json.GetInt("rank", -1);

    public int level { get; } = Json.GetInt("level", -1);

    /// <summary>The player has asked to join.</summary>
    public bool applyStatus { get; set; } = Json.GetInt("applyStatus") == 1;

    /// <summary>
    /// With a limit of 30, a guild of 29 has room and one of 30 is full.
    /// </summary>
    public bool isFull() => memberCount >= GetMaxNumberNum();

    /// <summary>
    /// A level without a row gives 0, which makes isFull true, so such a guild counts as having no
    /// room.
    /// </summary>
    public int GetMaxNumberNum() => SocietyManager.Instance.Rows.Level(level)?.MaxMemberCount ?? 0;
}
