namespace Sixways.Game.Battle;

/// <summary>A blow that plays at the attacker and is felt by a target however far away.</summary>
public sealed class ActionRemoteMeleeSkill : ActionAloneTargetPointSkill
{
    protected override void Begin()
    {
        base.Begin();
        StartAt(attackAgent.obj!);
    }
}
