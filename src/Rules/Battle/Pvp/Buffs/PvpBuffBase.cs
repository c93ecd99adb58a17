using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>A buff that is about to be made: its row, the skill that gives it, who gets it and from whom.</summary>
internal readonly record struct PvpBuffGift(BuffEntity Row, int SkillId, PvpPlayerBase Holder, PvpPlayerBase Caster);

/// <summary>
/// A buff on a unit. This class alone is enough for those that others only ask about: immunities and marks. The rest add what they do when
/// they are made, with time, or to a blow. Whatever the view must show is posted as an effect.
/// </summary>
public partial class PvpBuffBase
{
    private readonly BuffEntity row;
    private readonly PvpPlayerBase caster;

    /// <param name="values">The numbers that the row needs at least; with fewer the buff has no amount and changes nothing.</param>
    internal PvpBuffBase(PvpBuffGift gift, int values = 2)
    {
        (row, SkillId, TargetPlayer, caster) = gift;
        if (row.HurtValue.Count < values)
            return;
        HurtType = (HurtValueType)(int)Number(0) is var type && Enum.IsDefined(type) ? type : HurtValueType.NONE;
        HurtValue = Number(1);
        Code = (int)Number(3);
    }

    public int BuffId => row.Id;

    public int SkillId { get; }

    public BuffType BuffType => row.Kind;

    /// <summary>The holder.</summary>
    public PvpPlayerBase TargetPlayer { get; protected set; }

    public PvpPlayerBase TriggerPlayer => caster;

    /// <summary>False for one that was refused: it has only done what it does when it is made.</summary>
    public bool IsKept { get; internal set; }

    internal BuffSpeciesType Species => row.Species;

    /// <summary>Seconds since the buff was given.</summary>
    public float CurTime { get; protected set; }

    internal HurtValueType HurtType { get; }

    internal float HurtValue { get; }

    /// <summary>An attribute or a kind of buff, by the class.</summary>
    protected int Code { get; }

    protected BuffEntity Row => row;

    protected PvpBattleManager Battle => caster.Battle;

    /// <summary>One logic frame passes. A buff ends in the first frame that begins beyond its duration.</summary>
    internal virtual void OnUpdate(float seconds)
    {
        if (CurTime > row.Duration)
            End();
        else
            Pass(seconds);
    }

    /// <summary>Whether the holder may get another buff of the same id, as some overlay rules ask.</summary>
    internal virtual bool IsCanAdd() => true;

    internal virtual bool IsBuffCausePlayerNotAction() => false;

    /// <summary>For buffs that are switched on and off around an event.</summary>
    internal virtual void TriggerEffect(PvpPlayerBase unit)
    {
    }

    internal virtual void InvalidEffect(PvpPlayerBase unit)
    {
    }

    /// <summary>The holder takes a step.</summary>
    internal virtual void WhenWalking()
    {
    }

    /// <summary>Hits of a cast are about to cost the holder health.</summary>
    internal virtual void WhenStruck(PvpReactions blow)
    {
    }

    /// <summary>Hits of the holder are about to cost someone health.</summary>
    internal virtual void WhenStriking(PvpReactions blow)
    {
    }

    internal virtual void End()
    {
        Post(new() { Buff = this, Player = TargetPlayer, IsEffect = true, IsEnd = true });
        if (TargetPlayer.Buffs?.Remove(this) == true)
            Battle.Trace?.Lose(this);
    }

    /// <summary>What the buff does as soon as it is made, before it is known whether the holder keeps it.</summary>
    protected virtual void Begin()
    {
    }

    protected void Pass(float seconds) => CurTime = PvpMath.Round(CurTime + seconds, 3);

    /// <summary>The usual answer of <see cref="IsCanAdd"/>: as long as the row's cap allows it.</summary>
    protected bool HasRoom() =>
        row.OverlayCount == 0 || (TargetPlayer.Buffs?.Count(buff => buff.BuffId == BuffId) ?? 0) < row.OverlayCount;

    protected float Number(int index) => index < row.HurtValue.Count ? (float)row.HurtValue[index] : 0;

    /// <summary>The buff's amount as it stands, or as a share of this unit's attack; a whole number.</summary>
    protected float AmountOf(PvpPlayerBase unit) => HurtType switch
    {
        HurtValueType.REAL => MathF.Floor(HurtValue),
        HurtValueType.PERCENT => MathF.Floor(unit.Attack.Value * HurtValue),
        _ => 0,
    };

    protected void Post(PvpBuffFrameEffect effect) => effect.Player.PendingEffects.Add(effect);

    /// <summary>The buff's picture appears.</summary>
    protected void PostEffect() => Post(new() { Buff = this, Player = TargetPlayer, IsEffect = true });

    protected void PostState(PvpSkillActionType state, bool isEnd = false, AttributeType attribute = default, float delay = 0) => Post(new()
    {
        Buff = this, Player = TargetPlayer, SkillActionType = state, IsEnd = isEnd, AttributeType = attribute, DelayShowTime = delay,
    });

    /// <summary>Harm that costs the unit health at its next turn, if it lives to take it.</summary>
    protected void PostHarm(PvpPlayerBase unit, long amount, float duration = 0) => Post(new()
    {
        Buff = this, Player = unit, AttributeType = AttributeType.MaxHp,
        SkillActionType = PvpSkillActionType.DecHp, Value = amount, Duration = duration, CurHp = unit.CurHp - amount,
    });

    /// <summary>Heals at once, up to the maximum.</summary>
    protected void Heal(PvpPlayerBase unit, float amount, float duration = 0, int damageIndex = 0)
    {
        var fitting = unit.CurHp >= unit.MaxHp ? 0 : unit.CurHp + amount > unit.MaxHp ? unit.MaxHp - unit.CurHp : amount;
        Battle.Trace?.Heal(this, unit, fitting);
        Post(new()
        {
            Buff = this, Player = unit, AttributeType = AttributeType.MaxHp,
            SkillActionType = PvpSkillActionType.CureHp, Value = (long)amount, Duration = duration, DamageIndex = damageIndex,
            CurHp = unit.CurHp + amount, CureHp = fitting, IsAddHp = fitting > 0,
        });
        if (fitting > 0)
            unit.CurHp += fitting;
    }
}
