namespace Sixways.Game.Battle;

/// <summary>A circle around the caster, who only turns after the pointer.</summary>
public sealed class JoystickSelfRoundness : JoystickBase
{
    private const float StepAhead = 0.1f, AroundOneself = 1.5f;

    private bool IsForOneself => skillData.Side == SkillCampType.SELF;

    private float Radius => IsForOneself ? AroundOneself : CalculateManager.OwnReach(skillData, attackAgent);

    protected override void InitSomething()
    {
        AimMarks.ShowCircle(Marks.center, Radius);
        // Around himself it lies on his milestone, as his other rings do.
        Marks.center.Transform.Position = IsForOneself ? attackAgent.Position : Origin;
    }

    protected override Vector3 Aim(Vector3 pointed, Agents? agent) =>
        attackAgent.Position + CalculateManager.Direction(pointed - Origin) * StepAhead;

    protected override List<string> SelectRangeEnemys() =>
        IsForOneself ? [attackAgent.gpid] : CalculateManager.CalculateRoundessEnemy(TargetType, attackAgent.Position, Radius);
}
