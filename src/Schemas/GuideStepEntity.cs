using System.Numerics;

/// <summary>What a step of the tutorial knows beyond its row.</summary>
public sealed partial class GuideStepEntity
{
    /// <summary>Where a step that teaches a cast wants the player to aim.</summary>
    public Vector3 ToPos { get; set; }
}
