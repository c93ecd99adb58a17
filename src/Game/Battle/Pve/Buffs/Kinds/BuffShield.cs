namespace Sixways.Game.Battle;

/// <summary>Blunts every hit until its time is over, or until the bearer's hit-counting triggers have told it of enough hits.</summary>
public sealed class BuffShield : BuffBase
{
    private static readonly Colour Stony = new(0.5f, 0.62f, 0.85f);

    private int beAttackCount;

    public override void OnUpdate(float deltaTime)
    {
        if (buffEntity.Duration != 0)
            base.OnUpdate(deltaTime);
    }

    protected override bool CanStart() => targetAgent.agentController.Alive();

    protected override void Apply()
    {
        foreach (var trigger in Counters())
            trigger.BeAttack = BeAttack;
        Paint(Stony);
        Send(true);
    }

    protected override void TakeBack()
    {
        foreach (var trigger in Counters().Where(trigger => trigger.BeAttack == BeAttack))
            trigger.BeAttack = null;
        if (!HasSuccessor())
            Paint(Colour.White);
        Send(false);
    }

    /// <summary>In a crowd one sees a colour before a sign.</summary>
    private void Paint(Colour tint)
    {
        if (targetAgent is AgentMonster { IsOnField: true })
            targetAgent.obj!.Below<Model>()?.Tint = tint;
    }

    private IEnumerable<TriggerBeAttck> Counters() => targetAgent.agentController!.skillTriggerList.OfType<TriggerBeAttck>();

    private void BeAttack()
    {
        if (++beAttackCount >= initialValue)
            SetEnd();
    }
}
