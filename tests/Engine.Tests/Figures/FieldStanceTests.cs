using Sixways.Engine.Battle;

namespace Sixways.Engine.Tests.Figures;

public sealed class FieldStanceTests
{
    /// <summary>A battle's look, from the near side and halfway from above.</summary>
    private static readonly Vector3 ToEye = Vector3.Normalize(new(0, 1.2f, -1));

    [Fact]
    public void WhoeverWalksOnAFieldShowsHisFaceUnlessHeWalksAway()
    {
        for (var away = 0; away < 360; away += 15)
        {
            var turned = MathF.Abs(Angle(away));
            Assert.True(turned <= MathF.Min(away, 360 - away) + 0.1f, $"Someone who looks {away} degrees aside turns further away.");
        }
        Assert.Equal(180, MathF.Abs(Angle(180)), 0.1f);
        Assert.InRange(Angle(90), 30, 70);
    }

    [Fact]
    public void APaintingStandsUprightBeforeThePlayerHoweverItsFigureIsTurned()
    {
        for (var away = 0; away < 360; away += 45)
        {
            var stands = FieldStance.Towards(ToEye, Placement(away), isFlat: true) * Placement(away);
            Assert.Equal(1, Vector3.Dot(ToEye, stands.Z.AsVector3()), 0.001f);
            Assert.Equal(0, stands.X.Y, 0.001f);
        }
    }

    /// <summary>By how many degrees somebody is seen to look away from the eye whose object looks that far away.</summary>
    private static float Angle(float away)
    {
        var face = Vector3.TransformNormal(Vector3.UnitZ, FieldStance.Towards(ToEye, Placement(away)) * Placement(away));
        return float.RadiansToDegrees(MathF.IEEERemainder(MathF.Atan2(face.X, face.Z) - MathF.PI, MathF.Tau));
    }

    private static Matrix4x4 Placement(float away) => Matrix4x4.CreateRotationY(float.DegreesToRadians(away + 180));
}
