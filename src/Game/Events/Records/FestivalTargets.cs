using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>One goal, offer or prize of a festival event.</summary>
public sealed class FestivalTargets
{
    public int Gear { get; private set; }

    /// <summary>How often it has been done: swaps made, for an exchange.</summary>
    public int FinishCount { get; private set; }

    public int ReceivedCount { get; private set; }

    public int AchieveCount { get; private set; }

    public IReadOnlyList<RewardInfo> rewardItem { get; private set; } = [];

    /// <summary>The places of the prizes that are gone.</summary>
    public IReadOnlyList<int> receiveInfo { get; private set; } = [];

    internal void Init(JsonValue json)
    {
        Gear = json.GetInt("gear", Gear);
        FinishCount = json.GetInt("finishCount", FinishCount);
        ReceivedCount = json.GetInt("receivedCount", ReceivedCount);
        AchieveCount = json.GetInt("achieveCount", AchieveCount);
        if (json.HasKey("rewardInfo"))
            rewardItem = RewardTip.TransformToReward(json["rewardInfo"]);
        if (json.HasKey("drew"))
            receiveInfo = [.. json["drew"].Select(place => place.GetInt())];
    }
}
