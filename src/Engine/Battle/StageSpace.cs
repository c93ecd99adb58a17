namespace Sixways.Engine.Battle;

/// <summary>The game's world has +x to the right, the stage to the left. Everything is mirrored once, on its way in.</summary>
internal static class StageSpace
{
    public static Vector3 Mirror(Vector3 point) => new(-point.X, point.Y, point.Z);

    /// <summary>The same placement as seen from the other space: place and turn are mirrored, the thing itself is not.</summary>
    public static Matrix4x4 Mirror(Matrix4x4 placement) => placement with
    {
        M12 = -placement.M12,
        M13 = -placement.M13,
        M21 = -placement.M21,
        M31 = -placement.M31,
        M41 = -placement.M41,
    };

    /// <summary>How many times a placement enlarges.</summary>
    public static float ScaleOf(in Matrix4x4 placement) => new Vector3(placement.M21, placement.M22, placement.M23).Length();
}
