namespace Sixways.Engine;

/// <summary>The forms of a <see cref="GroundMark"/>. The shader knows them by their numbers.</summary>
public enum MarkShape
{
    /// <summary>The round area that a skill will hit.</summary>
    Circle,

    /// <summary>A solid ring on a base, filled clockwise by "_CutRate".</summary>
    Ring,

    /// <summary>A strip across the field.</summary>
    Band,

    /// <summary>A fan with its tip at x = -1 and a radius of 2.</summary>
    Sector,

    /// <summary>A strip with arrows that run towards +x.</summary>
    Line,

    /// <summary>The faint circle of how far a hero reaches.</summary>
    Range,
}
