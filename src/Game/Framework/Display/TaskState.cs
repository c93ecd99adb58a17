namespace Sixways.Game.Framework;

/// <summary>How far a player is with a task.</summary>
public enum TaskState
{
    None = 1,
    Complete,
    Doing,
    UnCondition,
    GetedReward,
}
