using static BaseEntity.Types;

namespace Sixways.Game.Bosses;

/// <summary>An envelope that somebody has left by felling the boss.</summary>
/// <param name="isOpen">The player has taken a share, or none is left.</param>
public record WorldBossRedBagInfo(string id, string authorName, long createTime, long expiredTime, int maxCount, int recvCount, bool isOpen)
{
    public bool IsTimeOut => ServerClock.Now >= expiredTime;

    public static WorldBossRedBagInfo Of(JsonValue told) => new(
        told.GetString("id"), told["authorName"].GetText(), told.GetLong("createTime"), told.GetLong("expiredTime"),
        told.GetInt("maxCount"), told.GetInt("recvCount"), told.GetInt("status") == 1);
}

/// <summary>One envelope as its screen shows it, with all who have taken from it.</summary>
public sealed record WorldBossLookRedBagInfo(
    WorldBossRedBagInfo Envelope, int authorIcon, long lootAllTime, IReadOnlyList<WorldBossLookRedBagInfoLog> logList)
{
    /// <summary>The player's own share of diamonds.</summary>
    public long myDiamonds => logList.FirstOrDefault(entry => entry.gpId == PlayerInfo.Instance.GpId)?.Diamond ?? 0;

    public static WorldBossLookRedBagInfo Of(JsonValue told) => new(
        WorldBossRedBagInfo.Of(told), told.GetInt("authorIcon"), told.GetLong("lootAllTime"),
        [.. told["log"].Select(entry => WorldBossLookRedBagInfoLog.Of(entry, told.GetLong("createTime")))]);

    /// <summary>How quickly it was emptied, or how much is left.</summary>
    public string GetBagStatus() => lootAllTime != 0
        ? LanguageTool.GetText("world_boss_red_bag_over", Envelope.maxCount,
            TimeUtility.GetTimeHMS((int)(lootAllTime - Envelope.createTime)))
        : LanguageTool.GetText("world_boss_red_bag_unopen", Envelope.recvCount, Envelope.maxCount);
}

/// <summary>A share that somebody has taken.</summary>
public sealed record WorldBossLookRedBagInfoLog(string gpId, string gpName, int icon, long Age, IReadOnlyList<RewardInfo> rewardList)
{
    public long Diamond => rewardList.LastOrDefault(reward => reward.Type == KnapsackType.Diamond)?.Num ?? 0;

    public static WorldBossLookRedBagInfoLog Of(JsonValue told, long createTime) => new(
        told.GetString("gpId"), told["gpName"].GetText(), told.GetInt("icon"), told.GetLong("opTime") - createTime,
        RewardTip.TransformToReward(told["rewardInfo"]));

    /// <summary>How long after the envelope came.</summary>
    public string GetTime() => TimeUtility.GetTimeHMS((int)Age);
}
