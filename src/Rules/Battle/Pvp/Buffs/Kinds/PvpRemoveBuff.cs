namespace Sixways.Rules;

/// <summary>Takes good buffs off its holder: as many as its row says, drawn at random, or the newest one.</summary>
internal sealed class PvpRemoveBuff(PvpBuffGift gift) : PvpBuffBase(gift, values: 1)
{
    internal override void OnUpdate(float seconds)
    {
        if (CurTime > Row.TriggerInterval)
        {
            End();
            return;
        }
        Pass(seconds);
        if (CurTime >= Row.Duration)
            Remove((int)Number(0));
    }

    internal override bool IsCanAdd() => CurTime >= Row.TriggerInterval;

    private void Remove(int count)
    {
        if (count == 0)
            TargetPlayer.Buffs?.FindLast(IsGood)?.End();
        for (; count > 0 && TargetPlayer.Buffs?.FindAll(IsGood) is { Count: > 0 } good; count--)
            good[Battle.NextInt(good.Count)].End();
    }

    private static bool IsGood(PvpBuffBase buff) => buff.Species == BuffSpeciesType.BUFF;
}
