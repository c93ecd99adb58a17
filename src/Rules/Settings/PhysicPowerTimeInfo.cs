namespace Sixways.Rules;

/// <summary>A time of the day in which free stamina can be claimed.</summary>
public sealed record PhysicPowerTimeInfo(int Id, int Begin, int End);
