namespace Sixways.Engine.Battle;

/// <summary>
/// How a figure stands for whoever looks down on the field. Seen from so high up, people are hats and backs: so they lean back a little,
/// and turn less far away than what they do would ask. Only who walks straight away from the eye shows his back.
/// </summary>
internal static class FieldStance
{
    /// <summary>The share of the look's steepness by which they lean back, and by how many radians whoever stands sideways turns.</summary>
    private const float LeanShare = 0.38f, MostTurn = 0.75f;

    /// <summary>The stance in the figure's own space.</summary>
    /// <param name="placement">Where the figure stands on the stage.</param>
    /// <param name="isFlat">Whether it is a painting, which is only to be seen from straight ahead.</param>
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
