namespace Sixways.Engine.Battle;

/// <summary>The solid pieces of an effect, which have a pose and a direction.</summary>
internal static class SolidPiece
{
    private const float QuarterTurn = 90;

    /// <summary>How far a piece swells beyond its size when it appears.</summary>
    private const float Overshoot = 1.7f;

    /// <summary>A piece that flies steeper than this is not kept upright.</summary>
    private const float Steep = 0.99f;

    /// <summary>A piece as it is now.</summary>
    /// <param name="left">The seconds for which the effect goes on.</param>
    public static Figure Show(in Particle piece, Puppet puppet, in Matrix4x4 effect, float left, bool fine)
    {
        var emitter = piece.Emitter;
        puppet.Pose(puppet.Kind.Clip(Animator.Rest), piece.Age);
        var toItsEnd = MathF.Min(piece.Age, emitter.Lasting ? left : piece.Life - piece.Age);
        var size = piece.SizeNow * (emitter.Grow == 0 ? 1 : Swell(MathF.Min(1, toItsEnd / emitter.Grow)));
        var placement = emitter.PlaceIn(effect);
        var own = Matrix4x4.CreateScale(emitter.Follows ? size : size * StageSpace.ScaleOf(placement))
            * (emitter.Streak && piece.Speed != default ? Towards(piece.Speed) : Turned(piece.Angle))
            * Matrix4x4.CreateTranslation(piece.Position);
        return new Figure(puppet.Kind.Mesh(fine), puppet.Bones, emitter.Follows ? own * placement : own) { CastsShadow = true };
    }

    /// <summary>At its birth a piece looks away from the middle that it stands around, or where its effect looks.</summary>
    /// <param name="angle">Its place on the radius.</param>
    public static float FacingOf(Emitter emitter, float angle, in Matrix4x4 effect)
    {
        var own = emitter.Turn + (emitter.Radius > 0 && !emitter.Upright ? QuarterTurn - float.RadiansToDegrees(angle) : 0);
        return emitter.Follows ? own : own + float.RadiansToDegrees(MathF.Atan2(effect.M31, effect.M33));
    }

    /// <summary>From 0 to 1, a little beyond it on the way.</summary>
    private static float Swell(float share) => 1 + (share - 1) * (share - 1) * ((Overshoot + 1) * (share - 1) + Overshoot);

    private static Matrix4x4 Turned(float degrees) => Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees));

    private static Matrix4x4 Towards(Vector3 way)
    {
        var ahead = Vector3.Normalize(way);
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(ahead.Y) < Steep ? Vector3.UnitY : Vector3.UnitZ, ahead));
        var up = Vector3.Cross(ahead, right);
        return new(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, 0, 0, 0, 1);
    }
}
