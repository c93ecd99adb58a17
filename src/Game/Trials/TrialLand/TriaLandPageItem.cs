namespace Sixways.Game.Trials;

/// <summary>Marks a page of the trials' hub with its number.</summary>
public sealed class TriaLandPageItem : Component
{
    public int pageIndex { get; set; }

    /// <summary>That of the door that calls most, if any does.</summary>
    public Urge? Calls => Object.All<TrialLandItem>().Max(door => door.Calls);
}
