using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>A chest of the guild: whoever had a key for it, and what was in it.</summary>
public sealed record SocietyStoryBoxConfig(int index, bool isOpened, string gpName, IReadOnlyList<RewardInfo> rewardList)
{
    public static SocietyStoryBoxConfig Of(JsonValue told) =>
        new(told.GetInt("index"), told.GetInt("closed") > 0, told["gpName"].GetText(), RewardTip.TransformToReward(told["rewardInfo"]));
}
