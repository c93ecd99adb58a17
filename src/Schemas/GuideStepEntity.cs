using System.Numerics;

/// <summary>What a step of the tutorial knows beyond its row.</summary>
public sealed partial class GuideStepEntity
{
    /// <summary>Where a step that teaches a cast wants the player to aim.</summary>
    public Vector3 ToPos { get; set; }

    /// <summary>A parameter of the step; one that is there but no number gives 0.</summary>
    public int GetGameIntByKey(string key, int absent = 0) =>
        StartData.LastOrDefault(parameter => parameter.Key == key) is not { } found ? absent
        : int.TryParse(found.Value, out var number) ? number : 0;
}
