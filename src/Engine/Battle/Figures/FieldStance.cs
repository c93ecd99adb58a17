namespace Sixways.Engine.Battle;

/// <summary>
/// How a figure stands for whoever looks down on the field. Seen from so high up, people are hats and backs: so they lean back a little,
/// and turn less far away than what they do would ask. Only who walks straight away from the eye shows his back.
/// </summary>
internal sealed class FieldStance
{
    /// <summary>The share of the look's steepness by which they lean back, and by how many radians whoever stands sideways turns.</summary>
    private const float LeanShare = 0.38f, MostTurn = 0.75f;

    /// <summary>Whoever stands still never looks further away than this, and turns past the eye from one side to the other.</summary>
    private const float FurthestAway = 1.75f, TurnASecond = 9;

    private float? shown;

    /// <summary>The stance in the figure's own space.</summary>
    /// <param name="placement">Where the figure stands on the stage.</param>
    /// <param name="walks">Whether it has to look where it goes.</param>
    /// <param name="seconds">The time since the last look.</param>
    public Matrix4x4 Towards(Vector3 eye, in Matrix4x4 placement, bool walks, float seconds)
    {
        // The way from the eye to where it looks: 0 is a full face, half a turn is a back.
        var away = MathF.IEEERemainder(MathF.Atan2(placement.M31, placement.M33) - MathF.Atan2(eye.X, eye.Z), MathF.Tau);
        var wanted = walks ? away : Math.Clamp(away, -FurthestAway, FurthestAway);
        wanted -= MostTurn * MathF.Sin(wanted);
        var now = walks || shown is not { } last ? wanted : last + Math.Clamp(wanted - last, -TurnASecond * seconds, TurnASecond * seconds);
        shown = now;
        var (sin, cos) = MathF.SinCos(away);
        var lean = MathF.Asin(Math.Clamp(eye.Y, 0, 1)) * LeanShare;
        return Matrix4x4.CreateRotationY(now - away) * Matrix4x4.CreateFromAxisAngle(new(cos, 0, sin), -lean);
    }

    /// <summary>The next look is the first one.</summary>
    public void Forget() => shown = null;
}
