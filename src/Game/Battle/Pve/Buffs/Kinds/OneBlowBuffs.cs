namespace Sixways.Game.Battle;

/// <summary>
/// A buff that lasts through its first update whatever its duration, so that one of none counts for the hit that brought it.
/// </summary>
public abstract class OneBlowBuff : BuffBase
{
    private bool isNextFrame;

    public override void OnUpdate(float deltaTime)
    {
        if ((curRemTime -= deltaTime) <= 0 && isNextFrame)
            SetEnd();
        isNextFrame = true;
    }
}

/// <summary>Raises the bearer's damage by a share drawn between the row's first two values.</summary>
public sealed class BuffHurtRandomMultiple : OneBlowBuff
{
    private float drawn;

    protected override void Apply() => targetAgent.IncRandomMultpleRatio(drawn = Chance.Float(Value(0), Value(1)));

    protected override void TakeBack() => targetAgent.DecRandomMulpleRatio(drawn);
}

/// <summary>A monster that bears a buff of the type in the row's fourth value takes more from the skill that carries this one.</summary>
public sealed class BuffDamageBonusForType : OneBlowBuff
{
    protected override bool CanStart() => Buffs.HaveBuffByType(targetGpid, (BuffType)Value(3));

    protected override void Apply() => (targetAgent as AgentMonster)?.SetDamageBonusByBuffType(true, initialValue, buffEntity.Id);

    protected override void TakeBack() => (targetAgent as AgentMonster)?.SetDamageBonusByBuffType(false, initialValue, buffEntity.Id);
}
