namespace Sixways.Game.Battle;

/// <summary>A band across the whole field, at the pointer's depth.</summary>
public sealed class JoystickLine : JoystickBase
{
    private Vector2 Size => new(skillData.DamageRange[0], SweptWidth * skillData.DamageRange[1]);

    /// <summary>Nobody shall try to turn it.</summary>
    protected override string? Hint => AimWord.CrossesField;

    protected override float FarthestBlow => float.PositiveInfinity;

    protected override void InitSomething() => AimMarks.Show(Marks.line, Size);

    protected override Vector3 Aim(Vector3 pointed, Agents? agent) => Marks.line.Transform.Position = pointed with { X = 0 };

    /// <summary>What crosses the field does so from edge to edge.</summary>
    protected override bool MayStrike(Vector3 place) => Strikes(place with { X = 0 });

    protected override bool Strikes(Vector3 place) =>
        MathF.Abs(place.X) <= Size.X / 2 && MathF.Abs(place.Z - targetPoint.Z) <= Size.Y / 2;
}
