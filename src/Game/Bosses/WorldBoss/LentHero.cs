namespace Sixways.Game.Bosses;

/// <summary>Somebody's hero that others can take to the boss.</summary>
/// <param name="Taken">How often it was taken along today.</param>
public sealed record LentHero(string GpId, string OwnerName, IconData Hero, long BattleSword, int Taken, int Rank)
{
    public static LentHero Of(JsonValue told) => new(
        told.GetString("gpId"), told["ownerName"].GetText(), IconData.Read(told), told.GetLong("battleSword"), told.GetInt("assistCount"),
        told.GetInt("rank"));
}
