namespace Sixways.Game.Guild;

/// <summary>A member in the ranking of those who have fought the guild's boss.</summary>
public sealed record SocietyStoryWarehouseRankConfig(string gpId, string name, int rank, long totalDamage)
{
    public static SocietyStoryWarehouseRankConfig Of(JsonValue told) =>
        new(told.GetString("gpId"), told["name"].GetText(), told.GetInt("rank"), told.GetLong("injury"));
}
