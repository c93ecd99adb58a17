namespace Sixways.Engine;

/// <summary>Asks the battlefield for a base's stone where this object stands. The stone is part of the map's picture.</summary>
public sealed class Milestone : Drawable
{
    /// <summary>How far above the paths the top of a stone lies: where a hero stands.</summary>
    public const float Height = 0.58f;
}
