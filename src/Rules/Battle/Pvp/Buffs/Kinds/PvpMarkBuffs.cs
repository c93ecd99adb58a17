namespace Sixways.Rules;

/// <summary>A mark that others ask about, and that shows itself.</summary>
internal sealed class PvpShownBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override bool IsCanAdd() => BuffType != BuffType.SureCrit || HasRoom();

    protected override void Begin() => PostEffect();
}

/// <summary>The holder's next normal attack is a crit. The buff waits for it, however long.</summary>
internal sealed class PvpNextNormalAttackCritBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    internal override void OnUpdate(float seconds) => Pass(seconds);
}

/// <summary>Sends buffs back to whoever gives them. It lasts until the round ends.</summary>
internal sealed class PvpReboundEffBuff(PvpBuffGift gift) : PvpBuffBase(gift)
{
    private const int Hundred = 100;

    public bool IsRebound() => HurtValue * Hundred >= Battle.NextInt(Hundred);

    internal override void OnUpdate(float seconds)
    {
        if (CurTime > Row.Duration)
            End();
    }
}
