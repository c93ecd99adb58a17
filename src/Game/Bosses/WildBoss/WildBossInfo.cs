using static BaseEntity.Types;

namespace Sixways.Game.Bosses;

/// <summary>The player's own side of the wild bosses: whom he is with, when he has fought and robbed last, and his chests.</summary>
public sealed class WildBossInfo(JsonValue told)
{
    /// <summary>The boss that the player is with; empty for none.</summary>
    public string id { get; } = told.GetString("id");

    public long fightBossTime { get; } = told.GetLong("fightBossTime");

    public long fightPlayerTime { get; } = told.GetLong("fightPlayerTime");

    public long openBoxTime { get; } = told.GetLong("openBoxTime");

    public int clearFightBossCount { get; } = told.GetInt("clearFightBossCount");

    public int clearFightPlayerCount { get; } = told.GetInt("clearFightPlayerCount");

    /// <summary>The best come first.</summary>
    public IReadOnlyList<RewardInfo> boxList { get; } =
        [.. RewardTip.TransformToReward(told["boxList"]).OrderByDescending(box => GameUtil.GetItemQuality(box.Type))];
}
