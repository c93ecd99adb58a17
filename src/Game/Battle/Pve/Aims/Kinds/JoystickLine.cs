/*
 * Lays a band at the pointer's depth and selects the candidates whose positions lie inside it.
 */
namespace Sixways.Game.Battle;

/// <summary>A band across the whole field, at the pointer's depth.</summary>
public sealed class JoystickLine : JoystickBase
{
    private Vector2 Size => new(skillData.DamageRange[0], SweptWidth * skillData.DamageRange[1]);

    protected override void InitSomething() => AimMarks.Show(Marks.line, Size);

    /// <summary>
    /// X stays 0 because the hit test measures sideways from the middle of the field, not from the
    /// pointer.
    /// </summary>
    protected override Vector3 Aim(Vector3 pointed, Agents? agent) => Marks.line.Transform.Position = pointed with { X = 0 };

    protected override List<string> SelectRangeEnemys() => [.. Candidates.Where(IsSelect).Select(agent => agent.gpid)];

    private bool IsSelect(Agents agent) =>
        MathF.Abs(agent.Position.X) <= Size.X / 2 && MathF.Abs(agent.Position.Z - targetPoint.Z) <= Size.Y / 2;
}
