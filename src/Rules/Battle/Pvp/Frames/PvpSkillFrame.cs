using System.Numerics;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// One cast. Making the frame resolves it: buffs, hits, damage and all that the loss of health sets off. Every draw and every sum stands
/// in the order on which both ends have agreed.
/// </summary>
public sealed class PvpSkillFrame : PvpBattleFrame
{
    /// <summary>The attributes that strike, or resist, the people with the number 0.</summary>
    private const int FirstBonus = 30, FirstResistance = 40;

    internal PvpSkillFrame(
        SkillLevelEntity skill, PvpPlayerBase caster, PvpPlayerBase target, List<PvpPlayerBase> targets, PvpActionType action)
        : base(action, caster.Battle.Index)
    {
        (Entity, AttackPlayer, DefendPlayer, EnemyList) = (skill, caster, target, targets);
        SkillLevel = caster.GetSkillLevel(skill.SkillId);
        DefendPlayerCurPos = target.CurPos;
        AttackerAnger = caster.TotalAngerRecover;
        if (!target.IsDead() && skill.DamageCount.Count > 0)
            CalculationDemage();
    }

    /// <summary>The row of the skill's level.</summary>
    public SkillLevelEntity Entity { get; }

    public int SkillId => Entity.SkillId;

    public int SkillLevel { get; }

    public PvpPlayerBase AttackPlayer { get; }

    /// <summary>The caster's rage, with the cost and the gain of this cast.</summary>
    public int AttackerAnger { get; }

    /// <summary>At whom the cast was aimed.</summary>
    public PvpPlayerBase DefendPlayer { get; }

    public int TargetId => DefendPlayer.ID;

    public string TargetUUID => DefendPlayer.UUID;

    public PvpCampType TargetCampType => DefendPlayer.CampType;

    public int DefendModelId => DefendPlayer.GetModelId();

    /// <summary>Where the target stood.</summary>
    public Vector3 DefendPlayerCurPos { get; }

    public IReadOnlyList<PvpPlayerBase> EnemyList { get; }

    /// <summary>What the cast did to each target. Empty when the caster was held at its very start.</summary>
    public List<PvpDamagePlayerInfo> DamagePlayerInfoList { get; } = [];

    private PvpBattleManager Battle => AttackPlayer.Battle;

    private GameSettings Settings => Battle.Tables.Settings;

    private bool IsNormalAttack => pvpActionType == PvpActionType.NormalSkill;

    public bool IsSkillAttack() => !IsNormalAttack;

    public bool IsStrokesSkill() => pvpActionType == PvpActionType.StrokesSkill;

    public bool IsNormalOrPassiveSkill() => !IsStrokesSkill();

    private void CalculationDemage()
    {
        var isHeld = AttackPlayer.IsHaveNotActionBuff();
        for (var i = 0; i < EnemyList.Count; i++)
        {
            var target = EnemyList[i];
            AddBuff(target);
            if (isHeld)
                continue;
            var result = Strike(target);
            new PvpReactions(this, result).Run();
            Battle.Trace?.Hit(result);
            TakeHealth(result);
            DamagePlayerInfoList.Add(result);
        }
    }

    /// <summary>Buffs come before the hit is tried, so a dodge keeps off none.</summary>
    private void AddBuff(PvpPlayerBase target)
    {
        if (Battle.IsRehearsal)
            return;
        foreach (var buff in Entity.BuffId)
        {
            if (Battle.Tables.Skills.Buff(buff) is null)
                return;
            Battle.Buffs.CreateBuff(buff, AttackPlayer, target, AttackPlayer.SkillRate, SkillId);
        }
    }

    private PvpDamagePlayerInfo Strike(PvpPlayerBase target)
    {
        if (IsNormalAttack && !IsHit(target))
        {
            var dodged = new PvpDamagePlayerInfo(target, 0, PvpSkillActionType.Dodge, Entity.DamageCount.Count);
            AttackPlayer.TriggerTalent(SkillTriggerCondition.SKILL_DODGE, target);
            return dodged;
        }
        if (!IsCrit(target))
            return Result(GetDamage(target), PvpSkillActionType.None);
        var crit = Result(AttackPlayer.CritDamage.Value * GetDamage(target), PvpSkillActionType.Crit);
        if (IsNormalAttack)
            target.TriggerTalent(SkillTriggerCondition.BE_CRIT_COMBAT, AttackPlayer);
        return crit;

        PvpDamagePlayerInfo Result(float damage, PvpSkillActionType outcome) =>
            new(target, (long)MathF.Ceiling(damage), outcome, Entity.DamageCount.Count);
    }

    private void TakeHealth(PvpDamagePlayerInfo result)
    {
        var target = result.Player;
        foreach (var damage in result.DamageValues)
        {
            var left = target.CurHp - damage;
            if (left <= 0 && target is PvpLogicLord lord)
                lord.DieAddSkillTime(Entity, AttackPlayer.CurPos);
            target.CurHp = left;
        }
        result.CurHp = target.CurHp;
    }

    private bool IsHit(PvpPlayerBase target)
    {
        if (AttackPlayer.Buffs?.Exists(buff => buff.BuffType == BuffType.NextNormalAttackCrit) == true)
            return true;
        var (hit, dodge) = (AttackPlayer.Hit.Value, target.Dodge.Value);
        return hit / (hit + dodge + Settings.hitRatio) >= Battle.NextChance();
    }

    /// <summary>Buffs decide first, those of the target before the caster's, and one that allows a crit is used up by it.</summary>
    private bool IsCrit(PvpPlayerBase target)
    {
        if (target.Buffs?.Find(buff => buff.BuffType is BuffType.AvoidCrit or BuffType.SureCrit) is { } ofTarget)
        {
            if (ofTarget.BuffType == BuffType.SureCrit)
                ofTarget.End();
            return ofTarget.BuffType == BuffType.SureCrit;
        }
        if (IsNormalAttack && AttackPlayer.Buffs?.Find(buff => buff.BuffType == BuffType.NextNormalAttackCrit) is { } ofCaster)
        {
            ofCaster.End();
            return true;
        }
        var (crit, tenacity) = (AttackPlayer.Crit.Value, target.Tenacity.Value);
        return crit / (crit + tenacity + Settings.cirtRatio) >= Battle.NextChance();
    }

    private float GetDamage(PvpPlayerBase target)
    {
        var defense = target.Defense.Value;
        var defenseRate = PvpMath.Round(defense / (defense + Settings.avoidHarmRatio), 2);
        var power = AttackPlayer.Attack.Value * Entity.SkillPower / 100 + Entity.BaseHurtValue;
        var share = AttackPlayer.DamageBonus.Value + 1 - defenseRate - target.DamageReduce.Value
            + GetExterminateVal(target) - GetResistVal(target);
        share = MathF.Max(share, Settings.forceHurtRatio);
        return PvpMath.Round((power * share + target.ExtraDamageValue) * (target.ExtraDamageRatio + 1), 2);
    }

    /// <summary>What the caster has against the target's people. Lords are of none.</summary>
    private float GetExterminateVal(PvpPlayerBase target) => Between(AttackPlayer.CampHeroInfo, FirstBonus, target.CampHeroInfo);

    private float GetResistVal(PvpPlayerBase target) => Between(target.CampHeroInfo, FirstResistance, AttackPlayer.CampHeroInfo);

    private static float Between(PvpCampHeroInfo? owner, int first, PvpCampHeroInfo? other) =>
        owner is null || other is null ? 0 : owner.GetAttrValue((AttributeType)(first + other.Camp)) / 1000;
}
