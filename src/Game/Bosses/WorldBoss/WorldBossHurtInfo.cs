namespace Sixways.Game.Bosses;

/// <summary>What somebody has dealt to the boss at a moment.</summary>
public sealed record WorldBossHurtInfo(string gpId, string name, long injury, long injuryTime)
{
    public bool IsMine => gpId == PlayerInfo.Instance.GpId;

    public static WorldBossHurtInfo Of(JsonValue told) =>
        new(told.GetString("gpId"), told["name"].GetText(), told.GetLong("injury"), told.GetLong("injuryTime"));
}
