namespace Sixways.Rules;

/// <summary>How a guild takes newcomers.</summary>
public enum SocietyJoinStatus
{
    Open = 0,
    OnRequest = 1,
    Closed = 2,
}
