namespace Sixways.Game.Battle;

/// <summary>The bearer's normal attacks are critical, until the heroes together have begun as many as the buff's amount.</summary>
public sealed class BuffNextAttackCrit : BuffBase
{
    private int attackCount;

    public override void OnUpdate(float deltaTime) { }

    protected override void Apply()
    {
        targetAgent.isCrit = true;
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_REFRESH_ATTACK_COUNT, AttackCount);
    }

    protected override void TakeBack() => targetAgent.isCrit = HasSuccessor();

    protected override void Release() => WQMsgDispatcher.RemoveMsg(SceneEvent.ON_REFRESH_ATTACK_COUNT, AttackCount);

    private void AttackCount(object[] arguments)
    {
        if (++attackCount >= initialValue)
            SetEnd();
    }
}

/// <summary>The bearer attacks with its passive skill, until the buff has been given again as often as its amount.</summary>
public sealed class BuffTriggerSkill : BuffBase
{
    public override void OnUpdate(float deltaTime)
    {
        if (tickCount >= initialValue)
            SetEnd();
    }

    protected override void Apply() => targetAgent.TriggerPassiveSkill = true;

    protected override void TakeBack() => targetAgent.TriggerPassiveSkill = HasSuccessor();
}

/// <summary>A monster stands while its skill lasts.</summary>
public sealed class BuffUseSkillStopMove : BuffBase
{
    protected override void Apply() => targetAgent.UseStopSkill = true;

    protected override void TakeBack() => targetAgent.UseStopSkill = HasSuccessor();
}

/// <summary>Stops a monster or turns it back, as the row's type says; the bearer tells the two apart.</summary>
public sealed class BuffMoveStop : BuffBase
{
    protected override void Apply() => Send(true);

    protected override void TakeBack() => Send(false);
}

/// <summary>Throws a monster into the air; it comes down by itself.</summary>
public sealed class BuffStrikeFly : BuffBase
{
    private const float ShortestFlight = 0.3f;

    protected override void Apply()
    {
        if (targetAgent.Invincible)
            return;
        targetAgent.isStrikeFly = true;
        if (buffEntity.HurtValue.Count > 1 && resultValueType == HurtValueType.REAL)
            targetAgent.strikeFlyTime = MathF.Max(ShortestFlight, initialValue);
    }
}
