namespace Sixways.Game.Guild;

/// <summary>A member, by what they have done to the guild's bosses since the list was last begun anew.</summary>
public sealed record SocietyStoryWarehouseRankConfig(string gpId, string name, int rank, long totalDamage)
{
    public (int Icon, int Frame, int Level) Head { get; init; }

    public SocietyDuty Duty { get; init; }

    public long BattleSword { get; init; }

    public long TotalDevote { get; init; }

    public static SocietyStoryWarehouseRankConfig Of(JsonValue told) =>
        new(told.GetString("gpId"), told["name"].GetText(), told.GetInt("rank"), told.GetLong("injury"))
        {
            Head = (told.GetInt("icon"), told.GetInt("iconFrame"), told.GetInt("level")),
            Duty = (SocietyDuty)told.GetInt("duty"),
            BattleSword = told.GetLong("battleSword"),
            TotalDevote = told.GetLong("contribute"),
        };
}
