using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>Which wheel a sector belongs to.</summary>
public enum TurntableType { Normal = 1, Senior = 2 }

/// <summary>One sector of a wheel.</summary>
/// <param name="gear">By this the server names it in a result.</param>
/// <param name="type">The item to win.</param>
/// <param name="rewardType">Above 0 for a rare prize.</param>
/// <param name="odds">What the stake comes back times, on the Big Wheel.</param>
public sealed record TurntableData(TurntableType turntableType, int gear, int type, int rewardNum, int rewardType, float odds)
{
    public static TurntableData Load(TurntableType wheel, JsonValue json) => new(
        wheel, json.GetInt("gear"), json.GetInt("type"), json.GetInt("num"), json.GetInt("rewardType"), json["odds"].GetFloat());

    public RewardInfo ToRewardInfo() => new() { Type = type, Num = rewardNum };
}
