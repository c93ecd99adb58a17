namespace Sixways.Rules;

/// <summary>A member's rank in the guild.</summary>
public enum SocietyDuty
{
    Commom = 0,
    ViceLord = 1,
    Lord = 2,
}
