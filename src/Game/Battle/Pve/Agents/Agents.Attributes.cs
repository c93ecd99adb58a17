/*
 * Turns an agent's base numbers into the ones that count in battle, through modifiers that hold a
 * summed amount and a summed share. Attributes with a type live in one array and change through
 * Raise; the rest have fields of their own with paired Inc and Dec methods. Getters compute afresh
 * on each call, so a change shows at the next read. ResetBuff wipes everything through
 * ResetModifiers, and it ends the buffs first, because a Dec that came after the wipe would leave
 * a negative remainder.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

// The attributes as buffs have changed them: (base + value) x (1 + ratio).
public abstract partial class Agents
{
    /// <summary>
    /// Limits on what attack speed takes off a hero's interval: the amount saves at most 0.56
    /// seconds, then the share at most 80 per cent of the rest.
    /// </summary>
    private const float MostSecondsSaved = 0.56f, MostIntervalSaved = 0.8f;

    private readonly Modifier[] modifiers = new Modifier[(int)AttributeType.MoveSpeed + 1];
    private Modifier angerRenewal, angerSkillBonus, hpUnderBonus, attackRange, hurtIncrease, randomMultiple;
    private float hpUnderRatioValue;

    /// <summary>Its pace without buffs.</summary>
    public float moveSpeed { get; protected init; }

    /// <summary>The attacker whose hits on this agent are raised.</summary>
    public string targetAgentHurtGpid { get; private set; } = "";

    protected virtual float BaseMaxHp => baseBattleProp.MaxHp;

    /// <summary>
    /// Returns a reference, so that += on the result changes the array's element and not a copy.
    /// </summary>
    private ref Modifier this[AttributeType type] => ref modifiers[(int)type];

    /// <summary>Changes an attribute by an amount and by a share. The same with a minus takes back exactly what was added.</summary>
    public void Raise(AttributeType type, float amount, float share)
    {
        // As a uint a negative number becomes huge, so this one comparison turns away both ends of
        // the range.
        if ((uint)type >= modifiers.Length)
            return;
        this[type].Value += amount;
        this[type].Ratio += share;
        // These two need more than a new sum: SetMaxHp lets a subclass react, and a hero's
        // controller is handed its new interval. For other controllers the cast gives null and
        // nothing is called.
        if (type == AttributeType.MaxHp)
            SetMaxHp();
        else if (type == AttributeType.AttackSpeed)
            (agentController as AgentHeroController)?.SetAttackSpeed(GetAttackSpeed());
    }

    /// <summary>
    /// With a base of 1000, an amount of 200 and a share of 0.5 this gives (1000 + 200) x 1.5 =
    /// 1800.
    /// </summary>
    public virtual float GetMaxHp() => this[AttributeType.MaxHp].Of(BaseMaxHp);
    public float GetAttack() => this[AttributeType.Attack].Of(baseBattleProp.Attack);
    public float GetHit() => this[AttributeType.Hit].Of(baseBattleProp.Hit);
    public float GetDadge() => this[AttributeType.Dodge].Of(baseBattleProp.Dodge);
    public float GetCrit() => this[AttributeType.Crit].Of(baseBattleProp.Crit);
    public float GetTenacity() => this[AttributeType.Tenacity].Of(baseBattleProp.Tenacity);
    public float GetSkillRate() => this[AttributeType.SkillRate].Of(baseBattleProp.SkillRate);
    public float GetTowerSkillRate() => this[AttributeType.TowerSkillRate].Of(baseBattleProp.TowerSkillRate);
    public float GetMoveSpeed() => this[AttributeType.MoveSpeed].Of(moveSpeed);

    public float GetAngerRenewal() => angerRenewal.Of(renewalAnger);
    public void IncAngerRecSpeed(float v) => angerRenewal.Value += v;
    public void DecAngerRecSpeed(float v) => angerRenewal.Value -= v;
    public void IncAngerRecSpeedRatio(float v) => angerRenewal.Ratio += v;
    public void DecAngerRecSpeedRatio(float v) => angerRenewal.Ratio -= v;

    /// <summary>
    /// The base is 1, so that the result serves as a factor.
    /// </summary>
    public float GetDamageBonus() => this[AttributeType.DamageBonus].Of(1);

    /// <summary>The seconds between two normal attacks of a hero.</summary>
    public float GetAttackSpeed() =>
        (((agentController as AgentHeroController)?.normalSkill?.AttackInterval ?? 0)
            - Math.Clamp((float)this[AttributeType.AttackSpeed].Value, 0, MostSecondsSaved))
        * (1 - GetAttackSpeedTempRatio());

    /// <summary>
    /// With an interval of 2 seconds, an amount of 0.7 and a share of 0.5, GetAttackSpeed gives (2
    /// - 0.56) x (1 - 0.5) = 0.72. Sums below 0 count as 0 and do not lengthen the interval.
    /// </summary>
    public float GetAttackSpeedTempRatio() => Math.Clamp((float)this[AttributeType.AttackSpeed].Ratio, 0, MostIntervalSaved);

    public float GetAngerSkillDamageBonus() => angerSkillBonus.Factor;
    public void IncAngerSkillDamageBonusRatio(float v) => angerSkillBonus.Ratio += v;
    public void DecAngerSkillDamageBonusRatio(float v) => angerSkillBonus.Ratio -= v;

    /// <summary>The factor on its hits against those who have at most <see cref="GetHpUnderRatio"/> of their hit points.</summary>
    public float GetHpUnderAddDamageBonus() => hpUnderBonus.Factor;
    public float GetHpUnderRatio() => hpUnderRatioValue;
    /// <summary>
    /// The bonuses add up, but the threshold is replaced, so the latest call sets it for them all.
    /// </summary>
    public void IncHpUnderDamageBonusRatio(float v, float share) =>
        (hpUnderBonus.Ratio, hpUnderRatioValue) = (hpUnderBonus.Ratio + v, share);
    public void DecHpUnderDamageBonusRatio(float v) => hpUnderBonus.Ratio -= v;

    /// <summary>
    /// The buffs' share is added to the base, where other getters multiply. The limit of 1 is on
    /// the buffs' share alone.
    /// </summary>
    public float GetDamageReduce() => baseBattleProp.DamageReduce + MathF.Min(1, (float)this[AttributeType.DamageReduce].Ratio);

    /// <summary>In the automatic battle buffs lend no reach.</summary>
    public float GetAttackRange(float range) => Battle.selfmotionBattle ? range : attackRange.Of(range);
    public void IncAttackRangeRatio(float v) => attackRange.Ratio += v;
    public void DecAttackRangeRatio(float v) => attackRange.Ratio -= v;

    public float GetHurtIncreaseCoef() => MathF.Max(1, hurtIncrease.Factor);
    /// <summary>
    /// Compares with the last attacker, so SetAttackGpid has to run before this is asked about a
    /// new hit.
    /// </summary>
    public float GetSameTargetHurtIncreaseCoef() => attackGpId == targetAgentHurtGpid ? GetHurtIncreaseCoef() : 1;
    public void IncHurtIncreaseRatio(float v, string attacker) =>
        (hurtIncrease.Ratio, targetAgentHurtGpid) = (hurtIncrease.Ratio + v, attacker);
    public void DecHurtIncreaseRatio(float v) => hurtIncrease.Ratio -= v;

    public float GetRandomMultiple() => randomMultiple.Factor;
    public void IncRandomMultpleRatio(float v) => randomMultiple.Ratio += v;
    public void DecRandomMulpleRatio(float v) => randomMultiple.Ratio -= v;

    /// <summary>The maximum has changed.</summary>
    protected virtual void SetMaxHp() { }

    /// <summary>
    /// Writes the modifiers directly, so unlike Raise it calls neither SetMaxHp nor the controller.
    /// </summary>
    private void ResetModifiers()
    {
        Array.Clear(modifiers);
        angerRenewal = angerSkillBonus = hpUnderBonus = attackRange = hurtIncrease = randomMultiple = default;
        (hpUnderRatioValue, targetAgentHurtGpid) = (0, "");
    }
}
