namespace Sixways.Game.Battle;

/// <summary>Sends an amount at every interval, the first after one interval. The amount is fixed when the buff is given.</summary>
public abstract class PeriodicBuff : BuffBase
{
    /// <summary>Without it, rounding would decide whether the amount that falls on the buff's very end is sent.</summary>
    private const float Leeway = 0.001f;

    private float intervalTime, amount;

    public override void Init(Agents bearer, string giverGpid, BuffEntity row, SkillLevelEntity? skill)
    {
        base.Init(bearer, giverGpid, row, skill);
        (intervalTime, amount) = (row.HurtInterval, Amount());
    }

    public override void OnUpdate(float deltaTime)
    {
        curRemTime -= deltaTime;
        if ((intervalTime -= deltaTime) <= Leeway)
        {
            intervalTime += buffEntity.HurtInterval;
            Send(amount);
        }
        if (curRemTime < 0)
            SetEnd();
    }

    protected abstract float Amount();
}

/// <summary>Burning, poison and their like: a share of the bearer's health, limited by the giver's attack.</summary>
public sealed class BuffHarm : PeriodicBuff
{
    protected override float Amount() => Giver is { } giver ? GetRealValue(targetAgent.GetMaxHp(), giver.GetAttack()) : GetRealValue(0);
}

/// <summary>Heals over time.</summary>
public sealed class BuffCure : PeriodicBuff
{
    protected override float Amount() => GetRealValue(targetAgent.GetMaxHp());
}

/// <summary>Puts out the bearer's burns in one burst of damage. It lasts only to show its effect.</summary>
public sealed class BuffIgnite : BuffBase
{
    protected override bool CanStart() => Buffs.HaveBuffByType(targetGpid, BuffType.Burn);

    protected override void Apply()
    {
        Buffs.RemoveBuffByType(targetGpid, BuffType.Burn);
        if (Giver is { } giver)
            Send(GetRealValue(targetAgent.GetMaxHp(), giver.GetAttack()));
        else
            SetEnd();
    }
}
