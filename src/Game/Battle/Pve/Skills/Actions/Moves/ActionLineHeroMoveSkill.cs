namespace Sixways.Game.Battle;

/// <summary>The hero itself runs across the field.</summary>
public sealed class ActionLineHeroMoveSkill : CrossingAction
{
    protected override bool CarriesCaster => true;

    protected override void Begin()
    {
        MoveCaster(AtLeftEdge(attackAgent.Position) with { Z = object0.Transform.Position.Z });
        attackAgent.Transform.LocalRotation = ToTheRight;
        Hang(object0, attackAgent.obj!);
    }

    protected override void Advance(float deltaTime)
    {
        MoveCaster(StepFrom(attackAgent.Position, deltaTime));
        // The run outlasts the cast, after which the hero would turn to its next target.
        attackAgent.Transform.LocalRotation = ToTheRight;
        StrikeAround(attackAgent.Position.OnGround(), deltaTime);
        if (IsOffField(attackAgent.Position))
            SetEnd();
    }
}
