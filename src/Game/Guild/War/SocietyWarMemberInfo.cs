namespace Sixways.Game.Guild;

/// <summary>What a member does in the war.</summary>
/// <param name="Status">The point that they defend, or one of the two constants.</param>
/// <param name="AvailableCount">The attacks that they have left.</param>
public sealed record SocietyWarMemberInfo(string GpId, string PLayerName, int Level, long BattleSword, int Status, int AvailableCount)
{
    public const int InNoTeam = -10, InATeam = -5;

    public (int Icon, int Frame) Head { get; init; }

    /// <summary>The heroes with whom they fight.</summary>
    public IReadOnlyList<IconData> team { get; init; } = [];

    public static SocietyWarMemberInfo Of(JsonValue told) => new(
        told.GetString("gpId"), told["gpName"].GetText(), told.GetInt("level"), told.GetLong("battleSword"), told.GetInt("status"),
        told.GetInt("availableCount"))
    {
        Head = (told.GetInt("icon"), told.GetInt("iconFrame")),
        team = [.. told["heroInfo"].Select(IconData.Read)],
    };
}
