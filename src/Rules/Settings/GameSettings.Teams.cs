/*
 * Fills its settings once, while GameSettings is constructed, from the value table held by the
 * values parameter. A property name doubles as the table key unless a key is passed. Numbers
 * missing from the table become 0 and lists become empty, except for the two double score times,
 * which can carry over from an earlier load.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public List<int> teamArena5v5BattleCost { get; } = values.Ints();
    public List<int> teamArena3v3BattleCost { get; } = values.Ints();
    public int teamArena5v5FreeCount { get; } = values.Int();
    public int teamArena3v3FreeCount { get; } = values.Int();
    /// <summary>
    /// The key is spelled out because the property starts with a capital letter and the table's key
    /// does not.
    /// </summary>
    public List<int> TeamArena5v5SettleTime { get; } = values.Ints(key: "teamArena5v5SettleTime");
    public List<int> TeamArena3v3SettleTime { get; } = values.Ints(key: "teamArena3v3SettleTime");
    public int TeamArena5v5OpenLevel { get; } = values.Int(key: "teamArena5v5OpenLevel");
    public int TeamArena3v3OpenLevel { get; } = values.Int(key: "teamArena3v3OpenLevel");
    public float teamChapterGamerAddRatio { get; } = values.Float();
    public float teamArena5v5GamerAddRatio { get; } = values.Float();
    public float teamArena3v3GamerAddRatio { get; } = values.Float();
    public int inviteToRoomCoolTime { get; } = values.Int();
    public int teamBattleAutoInviteLevelLimit { get; } = values.Int();
    public int teamBattleAutoInviteVipLimit { get; } = values.Int();
    public List<CostInfo> teamUnlockRobotCost { get; } = values.Costs();
    public int autoBeginCountDown { get; } = values.Int();
    public List<int> teamListOption { get; } = values.Ints();
    public int teamEmbattleTimeLimit { get; } = values.Int();
    public int teamBanHeroTimeLimit { get; } = values.Int();
    public int teamInvitationUpdateListCDTime { get; } = values.Int();
    /// <summary>
    /// If the key is missing, the list object of the load before is handed on as it is, or an empty
    /// one on the first load; text of another shape still throws.
    /// </summary>
    public List<int> teamArena3v3DoubleScoreTime { get; } = values.Ints(before?.teamArena3v3DoubleScoreTime ?? []);
    public List<int> teamArena5v5DoubleScoreTime { get; } = values.Ints(before?.teamArena5v5DoubleScoreTime ?? []);
    public List<RewardInfo> teamArena3v3WinReward { get; } = values.Rewards();
    public List<RewardInfo> teamArena5v5WinReward { get; } = values.Rewards();
}
