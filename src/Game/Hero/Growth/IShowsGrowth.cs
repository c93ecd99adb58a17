namespace Sixways.Game.Hero;

/// <summary>A screen around something that grows. News of its growth stand beside it, so that it is seen while it does.</summary>
public interface IShowsGrowth
{
    const float ScreenFloor = -344;

    /// <summary>The middle of the free place, counted from the middle of the screen; 236 wide.</summary>
    Vector2 GrowthPlace { get; }

    /// <summary>The news end above it: what stands lower is read just then.</summary>
    float GrowthFloor => ScreenFloor;

    /// <summary>
    /// The middle of the lower edge for the news of a new skill, 500 wide: above the buttons, over the foot of the thing.
    /// </summary>
    Vector2 FeaturePlace => new(-218, -273);
}
