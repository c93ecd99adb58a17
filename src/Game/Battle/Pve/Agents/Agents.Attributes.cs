namespace Sixways.Game.Battle;

// The attributes as buffs have changed them: (base + value) x (1 + ratio). Every Dec undoes its Inc exactly.
public abstract partial class Agents
{
    private const float MostSecondsSaved = 0.56f, MostIntervalSaved = 0.8f;

    private Modifier maxHp, attack, hit, dodge, crit, tenacity, skillRate, towerSkillRate, attackSpeed, damageBonus, angerRenewal, walk;
    private Modifier angerSkillBonus, hpUnderBonus, damageReduce, attackRange, hurtIncrease, randomMultiple;
    private float hpUnderRatioValue;

    /// <summary>Its pace without buffs.</summary>
    public float moveSpeed { get; protected init; }

    /// <summary>The attacker whose hits on this agent are raised.</summary>
    public string targetAgentHurtGpid { get; private set; } = "";

    protected virtual float BaseMaxHp => baseBattleProp.MaxHp;

    public virtual float GetMaxHp() => maxHp.Of(BaseMaxHp);
    public void IncMaxHp(float v) => ChangeMaxHp(v, 0);
    public void DecMaxHp(float v) => ChangeMaxHp(-v, 0);
    public void IncMaxHpRatio(float v) => ChangeMaxHp(0, v);
    public void DecMaxHpRatio(float v) => ChangeMaxHp(0, -v);

    public float GetAttack() => attack.Of(baseBattleProp.Attack);
    public void IncAttack(float v) => attack.Value += v;
    public void DecAttack(float v) => attack.Value -= v;
    public void IncAttackRatio(float v) => attack.Ratio += v;
    public void DecAttackRatio(float v) => attack.Ratio -= v;

    public float GetHit() => hit.Of(baseBattleProp.Hit);
    public void IncHit(float v) => hit.Value += v;
    public void DecHit(float v) => hit.Value -= v;
    public void IncHitRatio(float v) => hit.Ratio += v;
    public void DecHitRatio(float v) => hit.Ratio -= v;

    public float GetDadge() => dodge.Of(baseBattleProp.Dodge);
    public void IncDadge(float v) => dodge.Value += v;
    public void DecDadge(float v) => dodge.Value -= v;
    public void IncDadgeRatio(float v) => dodge.Ratio += v;
    public void DecDadgeRatio(float v) => dodge.Ratio -= v;

    public float GetCrit() => crit.Of(baseBattleProp.Crit);
    public void IncCrit(float v) => crit.Value += v;
    public void DecCrit(float v) => crit.Value -= v;
    public void IncCritRatio(float v) => crit.Ratio += v;
    public void DecCritRatio(float v) => crit.Ratio -= v;

    public float GetTenacity() => tenacity.Of(baseBattleProp.Tenacity);
    public void IncTenacity(float v) => tenacity.Value += v;
    public void DecTenacity(float v) => tenacity.Value -= v;
    public void IncTenacityRatio(float v) => tenacity.Ratio += v;
    public void DecTenacityRatio(float v) => tenacity.Ratio -= v;

    public float GetSkillRate() => skillRate.Of(baseBattleProp.SkillRate);
    public void IncSkillRate(float v) => skillRate.Value += v;
    public void DecSkillRate(float v) => skillRate.Value -= v;
    public void IncSkillRateRatio(float v) => skillRate.Ratio += v;
    public void DecSkillRateRatio(float v) => skillRate.Ratio -= v;

    public float GetTowerSkillRate() => towerSkillRate.Of(baseBattleProp.TowerSkillRate);
    public void IncTowerSkillRate(float v) => towerSkillRate.Value += v;
    public void DecTowerSkillRate(float v) => towerSkillRate.Value -= v;
    public void IncTowerSkillRateRatio(float v) => towerSkillRate.Ratio += v;
    public void DecTowerSkillRateRatio(float v) => towerSkillRate.Ratio -= v;

    public float GetMoveSpeed() => walk.Of(moveSpeed);
    public void IncMoveSpeed(float v) => walk.Value += v;
    public void DecMoveSpeed(float v) => walk.Value -= v;
    public void IncMoveSpeedRatio(float v) => walk.Ratio += v;
    public void DecMoveSpeedRatio(float v) => walk.Ratio -= v;

    public float GetAngerRenewal() => angerRenewal.Of(renewalAnger);
    public void IncAngerRecSpeed(float v) => angerRenewal.Value += v;
    public void DecAngerRecSpeed(float v) => angerRenewal.Value -= v;
    public void IncAngerRecSpeedRatio(float v) => angerRenewal.Ratio += v;
    public void DecAngerRecSpeedRatio(float v) => angerRenewal.Ratio -= v;

    public float GetDamageBonus() => damageBonus.Of(1);
    public void IncDamageBonus(float v) => damageBonus.Value += v;
    public void DecDamageBonus(float v) => damageBonus.Value -= v;
    public void IncDamageBonusRatio(float v) => damageBonus.Ratio += v;
    public void DecDamageBonusRatio(float v) => damageBonus.Ratio -= v;

    /// <summary>The seconds between two normal attacks of a hero.</summary>
    public float GetAttackSpeed() =>
        (((agentController as AgentHeroController)?.normalSkill?.AttackInterval ?? 0)
            - Math.Clamp((float)attackSpeed.Value, 0, MostSecondsSaved))
        * (1 - GetAttackSpeedTempRatio());

    public float GetAttackSpeedTempRatio() => Math.Clamp((float)attackSpeed.Ratio, 0, MostIntervalSaved);
    public void IncAttackSpeed(float v) => ChangeAttackSpeed(v, 0);
    public void DecAttackSpeed(float v) => ChangeAttackSpeed(-v, 0);
    public void IncAttackSpeedRatio(float v) => ChangeAttackSpeed(0, v);
    public void DecAttackSpeedRatio(float v) => ChangeAttackSpeed(0, -v);

    public float GetAngerSkillDamageBonus() => angerSkillBonus.Factor;
    public void IncAngerSkillDamageBonusRatio(float v) => angerSkillBonus.Ratio += v;
    public void DecAngerSkillDamageBonusRatio(float v) => angerSkillBonus.Ratio -= v;

    /// <summary>The factor on its hits against those who have at most <see cref="GetHpUnderRatio"/> of their hit points.</summary>
    public float GetHpUnderAddDamageBonus() => hpUnderBonus.Factor;
    public float GetHpUnderRatio() => hpUnderRatioValue;
    public void IncHpUnderDamageBonusRatio(float v, float share) =>
        (hpUnderBonus.Ratio, hpUnderRatioValue) = (hpUnderBonus.Ratio + v, share);
    public void DecHpUnderDamageBonusRatio(float v) => hpUnderBonus.Ratio -= v;

    public float GetDamageReduce() => baseBattleProp.DamageReduce + MathF.Min(1, (float)damageReduce.Ratio);
    public void IncDamageReduceRatio(float v) => damageReduce.Ratio += v;
    public void DecDamageReduceRatio(float v) => damageReduce.Ratio -= v;

    /// <summary>In the automatic battle buffs lend no reach.</summary>
    public float GetAttackRange(float range) => Battle.selfmotionBattle ? range : attackRange.Of(range);
    public void IncAttackRangeRatio(float v) => attackRange.Ratio += v;
    public void DecAttackRangeRatio(float v) => attackRange.Ratio -= v;

    public float GetHurtIncreaseCoef() => MathF.Max(1, hurtIncrease.Factor);
    public float GetSameTargetHurtIncreaseCoef() => attackGpId == targetAgentHurtGpid ? GetHurtIncreaseCoef() : 1;
    public void IncHurtIncreaseRatio(float v, string attacker) =>
        (hurtIncrease.Ratio, targetAgentHurtGpid) = (hurtIncrease.Ratio + v, attacker);
    public void DecHurtIncreaseRatio(float v) => hurtIncrease.Ratio -= v;

    public float GetRandomMultiple() => randomMultiple.Factor;
    public void IncRandomMultpleRatio(float v) => randomMultiple.Ratio += v;
    public void DecRandomMulpleRatio(float v) => randomMultiple.Ratio -= v;

    /// <summary>The maximum has changed.</summary>
    protected virtual void SetMaxHp() { }

    private void ChangeMaxHp(float value, float ratio)
    {
        maxHp.Value += value;
        maxHp.Ratio += ratio;
        SetMaxHp();
    }

    private void ChangeAttackSpeed(float value, float ratio)
    {
        attackSpeed.Value += value;
        attackSpeed.Ratio += ratio;
        (agentController as AgentHeroController)?.SetAttackSpeed(GetAttackSpeed());
    }

    private void ResetModifiers()
    {
        maxHp = attack = hit = dodge = crit = tenacity = skillRate = towerSkillRate = attackSpeed = default;
        damageBonus = angerRenewal = walk = default;
        angerSkillBonus = hpUnderBonus = damageReduce = attackRange = hurtIncrease = randomMultiple = default;
        (hpUnderRatioValue, targetAgentHurtGpid) = (0, "");
    }
}
