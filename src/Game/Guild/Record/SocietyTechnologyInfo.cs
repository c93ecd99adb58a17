namespace Sixways.Game.Guild;

/// <summary>A technology that the guild has studied, or is studying.</summary>
/// <param name="StudiedLevel">The level that is reached at <paramref name="developEndTime"/>.</param>
public sealed record SocietyTechnologyInfo(int id, int StudiedLevel, long developEndTime)
{
    public static SocietyTechnologyInfo Of(JsonValue json) => new(json.GetInt("id"), json.GetInt("level"), json.GetLong("developEndTime"));

    /// <summary>Seconds until the study ends; 0 when none runs.</summary>
    public long Remaining => Math.Max(0, developEndTime - ServerClock.Now);

    /// <summary>The level that counts now.</summary>
    public int level => Remaining > 0 ? StudiedLevel - 1 : StudiedLevel;
}
