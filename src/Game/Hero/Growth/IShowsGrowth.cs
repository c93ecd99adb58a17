namespace Sixways.Game.Hero;

/// <summary>A screen around something that grows. News of its growth stand beside it, so that it is seen while it does.</summary>
public interface IShowsGrowth
{
    /// <summary>The middle of the free place, counted from the middle of the screen; 236 wide.</summary>
    Vector2 GrowthPlace { get; }
}
