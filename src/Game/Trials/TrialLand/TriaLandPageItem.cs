namespace Sixways.Game.Trials;

/// <summary>Marks a page of the trials' hub with its number.</summary>
public sealed class TriaLandPageItem : Component
{
    public int pageIndex { get; set; }

    /// <summary>One of its doors wears a dot.</summary>
    public bool IsLit => Object.All<TrialLandItem>().Any(door => door.IsLit);
}
