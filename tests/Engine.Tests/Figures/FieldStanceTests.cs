using Sixways.Engine.Battle;

namespace Sixways.Engine.Tests.Figures;

public sealed class FieldStanceTests
{
    /// <summary>A battle's look, from the near side and halfway from above.</summary>
    private static readonly Vector3 ToEye = Vector3.Normalize(new(0, 1.2f, -1));

    [Fact]
    public void WhoeverStandsOnAFieldShowsHisFaceAndWhoeverWalksAwayHisBack()
    {
        for (var away = 0; away < 360; away += 15)
        {
            var turned = MathF.Abs(Angle(new(), away, walks: false));
            Assert.InRange(turned, 0, 90);
            Assert.True(turned <= MathF.Min(away, 360 - away) + 0.1f, $"Someone who looks {away} degrees aside turns further away.");
        }
        Assert.Equal(180, MathF.Abs(Angle(new(), 180, walks: true)), 0.1f);
        Assert.InRange(Angle(new(), 90, walks: true), 30, 70);
    }

    /// <summary>One whose target passes behind him turns to it by way of the player.</summary>
    [Fact]
    public void ATurnPastTheBackIsNoJump()
    {
        var stance = new FieldStance();
        var last = Angle(stance, 175, walks: false);
        for (var frame = 0; frame < 60; frame++)
        {
            var now = Angle(stance, 185, walks: false, 1 / 30f);
            Assert.InRange(MathF.Abs(now - last), 0, 30);
            last = now;
        }
        Assert.Equal(Angle(new(), 185, walks: false), last, 0.1f);
    }

    /// <summary>By how many degrees somebody is seen to look away from the eye whose object looks that far away.</summary>
    private static float Angle(FieldStance stance, float away, bool walks, float seconds = 0)
    {
        var placement = Matrix4x4.CreateRotationY(float.DegreesToRadians(away + 180));
        var face = Vector3.TransformNormal(Vector3.UnitZ, stance.Towards(ToEye, placement, walks, seconds) * placement);
        return float.RadiansToDegrees(MathF.IEEERemainder(MathF.Atan2(face.X, face.Z) - MathF.PI, MathF.Tau));
    }
}
