using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>
/// The document of a battle between two camps. From it and its seed alone follows the whole battle; only <see cref="IsVideo"/> and the
/// teams' victories change after it was read.
/// </summary>
public sealed class PvpBattleInfo
{
    /// <summary>The play whose battles are always replays: friends who spar.</summary>
    public const int CompareNotes = 10110103;

    public PvpBattleInfo(JsonValue document, Func<int, PvpBattleFunctionEntity?> playOf)
    {
        ID = document.GetInt("id");
        BattleFunctionEntity = playOf(ID);
        BattleId = document.GetString("battleId");
        TimeOut = document.GetInt("timeout");
        BattleSeed = document.GetLong("battleSeed");
        IsVideo = document.GetInt("isVideo") > 0 || BattleFunctionEntity?.Id == CompareNotes;
        AttackBattleCampInfo = CampOf(document.Get("attack"), PvpCampType.Attack);
        DefendBattleCampInfo = CampOf(document.Get("defend"), PvpCampType.Defend);
    }

    /// <summary>The play.</summary>
    public int ID { get; }

    public string BattleId { get; }

    /// <summary>The longest that a round may last, in seconds.</summary>
    public int TimeOut { get; }

    public long BattleSeed { get; }

    /// <summary>A replay is neither reported nor rewarded. A battle whose result has been shown is one, too.</summary>
    public bool IsVideo { get; set; }

    public PvpBattleCampInfo? AttackBattleCampInfo { get; }

    public PvpBattleCampInfo? DefendBattleCampInfo { get; }

    /// <summary>The row of the play; null for an unknown one.</summary>
    public PvpBattleFunctionEntity? BattleFunctionEntity { get; }

    public PvpBattleCampInfo? GetCamp(PvpCampType camp) => camp switch
    {
        PvpCampType.Attack => AttackBattleCampInfo,
        PvpCampType.Defend => DefendBattleCampInfo,
        _ => null,
    };

    /// <summary>The teams of a camp in the order in which they fight.</summary>
    public IReadOnlyList<PvpBattleCampPlayerInfo> GetCampInfoList(PvpCampType camp) => GetCamp(camp)?.PlayerList ?? [];

    public PvpBattleCampPlayerInfo? GetCampInfo(PvpCampType camp, int teamIndex) => GetCampInfoList(camp).At(teamIndex);

    public PvpCampHeroInfo? GetCampHeroInfo(PvpCampType camp, int slot, int teamIndex) =>
        GetCampInfo(camp, teamIndex)?.GetCampHeroInfoById(slot);

    public PvpCampMainHeroInfo? GetCampMainHeroInfo(PvpCampType camp, int teamIndex) => GetCampInfo(camp, teamIndex)?.CampMainHeroInfo;

    private static PvpBattleCampInfo? CampOf(JsonValue camp, PvpCampType type) => camp.IsNull() ? null : new(camp, type);
}
