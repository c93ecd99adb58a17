using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>One side of a battle: its teams in fighting order and, in a war of guilds, the guild that they fight for.</summary>
public sealed class PvpBattleCampInfo(JsonValue camp, PvpCampType type)
{
    public PvpCampType CampType => type;

    public PvpBattleCampSocietyInfo? SocietyInfo { get; } = camp.Get("societyInfo") is { } guild && !guild.IsNull() ? new(guild) : null;

    public List<PvpBattleCampPlayerInfo> PlayerList { get; } =
        [.. camp.Get("playerList").Select((team, index) => new PvpBattleCampPlayerInfo(team, type, index))];

    /// <summary>The server that the camp comes from.</summary>
    public int AreaId { get; } = camp.GetInt("areaId");
}
