namespace Sixways.Rules;

/// <summary>How it stands with a level's reward for winning all its stars in time.</summary>
public enum StoryLimitStartRewardType
{
    /// <summary>Stars are missing, and the time has not begun or still runs.</summary>
    None,

    /// <summary>Won in time: free to take.</summary>
    Get,

    /// <summary>Won too late: to be had at a price.</summary>
    Supply,
    Got,

    /// <summary>Stars are missing, and the time is over.</summary>
    Time,
}
