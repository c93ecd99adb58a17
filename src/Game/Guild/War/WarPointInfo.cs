namespace Sixways.Game.Guild;

/// <summary>Somebody who stands at a point. The point's own watch has no card that one could open.</summary>
public sealed record WarDefender(string GpId, int Icon, int Frame, bool IsNpc)
{
    public static WarDefender Of(JsonValue told) =>
        new(told.GetString("gpId"), told.GetInt("icon"), told.GetInt("iconFrame"), told.GetInt("isNpc") > 0);
}

/// <summary>How a point of the war stands: who holds it, who defends it.</summary>
public sealed record WarPointInfo(int PointId, int Level, string SocietyId, string Society, SocietyBadge Badge, long defendBattleSword)
{
    public IReadOnlyList<WarDefender> Defenders { get; init; } = [];

    public bool IsOwn => SocietyId != "" && SocietyId == SocietyManager.Instance.SocietyId;

    public static WarPointInfo Of(JsonValue told) => new(
        told.GetInt("pointId"), told.GetInt("level"), told.GetString("societyId"), told["ownerSociety"].GetText(), SocietyBadge.Of(told),
        told.GetLong("defendBattleSword"))
    {
        Defenders = [.. told["defenders"].Select(WarDefender.Of)],
    };
}
