using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>One step of an event: what to reach, what it gives, and how it stands.</summary>
/// <param name="Text">What is to be reached, in words.</param>
public sealed record ActStep(int EventId, int Gear, string Text, IReadOnlyList<RewardInfo> Rewards, ActItemState State)
{
    /// <summary>How far the player is, and how far the step is away; without a target no bar is drawn.</summary>
    public (long Value, long Target) Progress { get; init; }

    /// <summary>A line in place of the bar.</summary>
    public string Note { get; init; } = "";

    /// <summary>While it is not reached, its button leads to the shop.</summary>
    public bool AsksForMoney { get; init; }
}
