namespace Sixways.Rules;

/// <summary>Acts at an interval; without one that fits into its duration it acts once, when it is given.</summary>
internal abstract class PvpRepeatedBuff(PvpBuffGift gift, int values = 2) : PvpBuffBase(gift, values)
{
    private float sinceEffect;

    protected virtual bool IsRepeated => Row.HurtInterval != 0 && Row.Duration >= Row.HurtInterval;

    internal override void OnUpdate(float seconds)
    {
        if (CurTime > Row.Duration)
        {
            End();
            return;
        }
        if (IsRepeated && sinceEffect >= Row.HurtInterval)
        {
            Act();
            sinceEffect = 0;
        }
        Pass(seconds);
        sinceEffect += seconds;
    }

    internal override bool IsCanAdd() => HasRoom();

    protected override void Begin()
    {
        if (!IsRepeated)
            Act();
    }

    protected abstract void Act();
}
