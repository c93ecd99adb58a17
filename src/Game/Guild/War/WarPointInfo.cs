/*
 * Turns the server's JSON about one point into a record, defenders included.
 */
namespace Sixways.Game.Guild;

/// <summary>How a point of the war stands: who holds it, who defends it.</summary>
public sealed record WarPointInfo(int PointId, int Level, string SocietyId, string Society, SocietyBadge Badge, long defendBattleSword)
{
    public IReadOnlyList<HeadIconInfo> Defenders { get; init; } = [];

    /// <summary>
    /// Compared at each read with the player's present guild, so the answer can change without a
    /// new record.
    /// </summary>
    public bool IsOwn => SocietyId != "" && SocietyId == SocietyManager.Instance.SocietyId;

    public static WarPointInfo Of(JsonValue told) => new(
        told.GetInt("pointId"), told.GetInt("level"), told.GetString("societyId"), told["ownerSociety"].GetText(), SocietyBadge.Of(told),
        told.GetLong("defendBattleSword"))
    {
        Defenders = [.. told["defenders"].Select(head => new HeadIconInfo(head))],
    };
}
