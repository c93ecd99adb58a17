namespace Sixways.Rules;

/// <summary>Keeps its holder from acting.</summary>
internal sealed class PvpDizzinessBuff(PvpBuffGift gift, PvpSkillActionType state) : PvpBuffBase(gift)
{
    internal override bool IsBuffCausePlayerNotAction() => true;

    internal override bool IsCanAdd() => HasRoom();

    internal override void End()
    {
        PostState(state, isEnd: true);
        base.End();
    }

    protected override void Begin()
    {
        PostEffect();
        PostState(state);
    }
}

/// <summary>
/// Whoever walks into the caster's reach is slower for good, and is stunned again and again. The row's numbers: reach, share of attack
/// speed, seconds between two stuns, length of one.
/// </summary>
internal sealed class PvpRangeSpeedTimeDizzinessBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 4)
{
    private bool isCaught;
    private bool isStunned;
    private float stunnedFor;

    private bool HasNumbers => Row.HurtValue.Count >= 4;

    internal override void WhenWalking()
    {
        if (isCaught || !HasNumbers || PvpMath.Distance(TargetPlayer.CurPos, TriggerPlayer.CurPos) >= Number(0))
            return;
        isCaught = true;
        TargetPlayer.AttackSpeed.DecRatio(Number(1));
    }

    internal override void OnUpdate(float seconds)
    {
        if (!isCaught)
            return;
        if (CurTime > Number(2))
        {
            CurTime = 0;
            Stun(true);
        }
        if (isStunned)
        {
            if (stunnedFor > Number(3))
            {
                stunnedFor = 0;
                Stun(false);
            }
            stunnedFor += seconds;
        }
        Pass(seconds);
    }

    internal override bool IsBuffCausePlayerNotAction() => isStunned;

    private void Stun(bool isOn)
    {
        isStunned = isOn;
        PostState(PvpSkillActionType.Dizzy, isEnd: !isOn);
    }
}
