namespace Sixways.Engine.Battle;

/// <summary>
/// Turns figures so that a camera above the field sees their faces: they lean back a little, and turn away less than they really do. Only a
/// figure that walks straight away from the camera shows its back.
/// </summary>
internal static class FieldStance
{
    /// <summary>
    /// How far they lean back, as a share of the camera's steepness, and how far a figure that stands sideways turns, in radians.
    /// </summary>
    private const float LeanShare = 0.38f, MostTurn = 0.75f;

    /// <summary>The stance in the figure's own space.</summary>
    /// <param name="placement">Where the figure stands on the stage.</param>
    /// <param name="isFlat">Whether it is a painting, which always faces the camera.</param>
    public static Matrix4x4 Towards(Vector3 eye, in Matrix4x4 placement, bool isFlat = false)
    {
        // The way from the eye to where it looks: 0 is a full face, half a turn is a back.
        var away = MathF.Atan2(placement.M31, placement.M33) - MathF.Atan2(eye.X, eye.Z);
        var (sin, cos) = MathF.SinCos(away);
        var lean = MathF.Asin(Math.Clamp(eye.Y, 0, 1));
        return Matrix4x4.CreateRotationY(isFlat ? -away : -MostTurn * sin)
            * Matrix4x4.CreateFromAxisAngle(new(cos, 0, sin), isFlat ? -lean : -lean * LeanShare);
    }
}
