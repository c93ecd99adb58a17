namespace Sixways.Rules;

/// <summary>The channel of a chat line, or the kind of a banner.</summary>
public enum ChatType
{
    None = 0,
    World = 1,
    System = 2,
    Private = 3,
    Society = 4,
    Team = 5,
    Marquee = 6,
    MarqueeFreeTime = 7,
    MarqueeInTime = 8,
    MarqueeFrequency = 9,
    StarsShare = 22,
}
