namespace Sixways.Rules;

/// <summary>How far the player is with a step of an event.</summary>
public enum ActItemState
{
    noReach = 0,
    canReceive = 1,
    received = 2,
    hide = 3,
}
