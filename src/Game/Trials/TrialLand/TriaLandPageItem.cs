namespace Sixways.Game.Trials;

/// <summary>Marks a page of the trials' hub with its number.</summary>
public sealed class TriaLandPageItem : Component
{
    public int pageIndex { get; set; }
}
