namespace Sixways.Game.Battle;

/// <summary>An area that begins at the caster and turns with it towards the pointer.</summary>
public abstract class JoystickFront(AreaShape shape) : JoystickBase
{
    /// <summary>Length and width, or radius and degrees.</summary>
    protected virtual Vector2 rangSize => new(CalculateManager.OwnReach(skillData, attackAgent), skillData.DamageRange[1]);

    protected override Vector3 Aim(Vector3 pointed, Agents? agent)
    {
        Marks.direction.Forward = pointed - Origin;
        return pointed;
    }

    protected override List<string> SelectRangeEnemys() =>
        CalculateManager.DoCollect(Marks.direction.Forward, attackAgent.Position, Marks.direction.Rotation, shape, rangSize);
}
