using System.Numerics;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// A unit of a battle between camps: a hero or a lord, in the computation or on the screen. Health is a whole number in a float.
/// The computation alone changes attributes.
/// </summary>
public abstract class PvpPlayerBase
{
    private readonly PvpSheet sheet;
    private float curHp;

    protected PvpPlayerBase(PvpBattleManager battle, PvpSheet sheet, int id, PvpCampType camp, int teamIndex)
    {
        (Battle, this.sheet, ID, CampType, TeamIndex) = (battle, sheet, id, camp, teamIndex);
        curHp = MaxHp = FirstHp = MathF.Floor(sheet.GetAttrValue(AttributeType.MaxHp));
        Attack = new(sheet.GetAttrValue(AttributeType.Attack));
        Defense = new(sheet.GetAttrValue(AttributeType.Defence));
        Dodge = new(sheet.GetAttrValue(AttributeType.Dodge));
        Tenacity = new(sheet.GetAttrValue(AttributeType.Tenacity));
        Hit = new(sheet.GetAttrValue(AttributeType.Hit));
        Crit = new(sheet.GetAttrValue(AttributeType.Crit));
        AttackSpeed = new(sheet.GetAttrValue(AttributeType.AttackSpeed));
        CritDamage = new(sheet.GetAttrValue(AttributeType.CritDamage), isPerMille: true);
        DamageBonus = new(sheet.GetAttrValue(AttributeType.DamageBonus), isPerMille: true);
        DamageReduce = new(sheet.GetAttrValue(AttributeType.DamageReduce), isPerMille: true) { Floor = static stat => -stat.Value };
    }

    public PvpBattleManager Battle { get; }

    /// <summary>The hero, or the lord. Several units of a battle may share it.</summary>
    public int ID { get; }

    /// <summary>Tells this unit from all others. The unit that shows it has the same.</summary>
    public string UUID { get; protected init; } = Guid.NewGuid().ToString("N");

    public PvpCampType CampType { get; }

    /// <summary>The place of the unit's team in its camp.</summary>
    public int TeamIndex { get; }

    public virtual PvpCampHeroInfo? CampHeroInfo => null;

    public string BelongGpId => CampHeroInfo?.BelongGpId ?? "";

    public float MaxHp { get; set; }

    /// <summary>The health with which the unit came.</summary>
    public float FirstHp { get; }

    public Vector3 StartPos { get; protected init; }

    public Vector3 CurPos { get; set; }

    public PvpStat Attack { get; }

    public PvpStat Defense { get; }

    public PvpStat DamageReduce { get; }

    public PvpStat Dodge { get; }

    public PvpStat Tenacity { get; }

    public PvpStat Hit { get; }

    public PvpStat Crit { get; }

    public PvpStat CritDamage { get; }

    public PvpStat DamageBonus { get; }

    public PvpStat AttackSpeed { get; }

    /// <summary>What every hit on the unit costs beyond its damage, as an amount and as a share.</summary>
    public float ExtraDamageValue { get; private set; }

    public float ExtraDamageRatio { get; private set; }

    public int TotalAngerRecover
    {
        get;
        set => field = Math.Max(value, 0);
    }

    /// <summary>Seconds between two attacks.</summary>
    public float SkillAttackIntervalTime { get; protected set; }

    /// <summary>The chance of skills and talents that know no other.</summary>
    public float SkillRate { get; protected set; }

    /// <summary>The reach of the normal attack.</summary>
    public float AttackRange { get; protected set; }

    public SkillLevelEntity? NormalSkillLevelEntity { get; protected set; }

    public SkillLevelEntity? PassiveSkillLevelEntity { get; protected set; }

    public SkillLevelEntity? StrokesSkillLevelEntity { get; protected set; }

    /// <summary>The wait for a cast's animation, and that for the unit's death.</summary>
    internal PvpWait SkillWait { get; } = new();

    internal PvpWait DeadWait { get; } = new();

    /// <summary>The unit's buffs, the oldest first; null until it gets one.</summary>
    internal List<PvpBuffBase>? Buffs { get; set; }

    /// <summary>What buffs did and the unit has not yet taken up.</summary>
    internal List<PvpBuffFrameEffect> PendingEffects { get; } = [];

    /// <summary>
    /// Never below 0 and, while the battle is computed, never above the maximum. What a change sets off happens inside; a heal among that
    /// is lost, since the value is stored once more.
    /// </summary>
    public float CurHp
    {
        get => curHp;
        set
        {
            var hp = MathF.Max(value, 0);
            if (!Battle.IsPlay)
                hp = MathF.Min(hp, MaxHp);
            var whole = MathF.Truncate(hp);
            if (curHp > 0 && curHp != hp)
            {
                curHp = whole;
                if (whole <= 0)
                {
                    FellIn = Battle.Index;
                    Battle.Trace?.Dead(this);
                }
                HpChange();
            }
            curHp = whole;
            UpdateHp();
            IsTriggerDeadTalent();
        }
    }

    public bool IsDead() => curHp <= 0;

    /// <summary>The logic frame in which the unit fell; 0 for one that never did. A replay lets nobody fall earlier.</summary>
    public int FellIn { get; private set; }

    /// <summary>Whether a buff keeps the unit from doing anything.</summary>
    public bool IsHaveNotActionBuff()
    {
        for (var i = 0; i < Buffs?.Count; i++)
        {
            if (Buffs[i].IsBuffCausePlayerNotAction())
                return true;
        }
        return false;
    }

    internal bool Holds(BuffType type) => Buffs?.Exists(buff => buff.BuffType == type) == true;

    public int GetModelId() => sheet.ModelId;

    public void SetHp(float hp)
    {
        MaxHp = MathF.Floor(hp);
        CurHp = MaxHp;
        UpdateHp();
    }

    /// <summary>Changes the maximum alone.</summary>
    public void ChangeMaxHp(HurtValueType type, float by, bool isRaised) => MaxHp = (type, isRaised) switch
    {
        (HurtValueType.REAL, true) => MaxHp + by,
        (HurtValueType.REAL, false) => MathF.Max(0, MaxHp - by),
        (HurtValueType.PERCENT, true) => MaxHp + MathF.Ceiling(MaxHp * by),
        (HurtValueType.PERCENT, false) => MathF.Ceiling(MathF.Max(0, MaxHp - MaxHp * by)),
        _ => MaxHp,
    };

    public void ChangeExtraDamage(HurtValueType type, float by, bool isRaised)
    {
        if (type == HurtValueType.REAL)
            ExtraDamageValue = isRaised ? ExtraDamageValue + by : MathF.Max(0, ExtraDamageValue - by);
        else if (type == HurtValueType.PERCENT)
            ExtraDamageRatio = isRaised ? ExtraDamageRatio + by : MathF.Max(0, ExtraDamageRatio - by);
    }

    /// <summary>Reckons <see cref="SkillAttackIntervalTime"/> anew.</summary>
    public virtual void ResetAttackIntervalTime()
    {
    }

    /// <summary>The health of a living unit has changed.</summary>
    protected virtual void HpChange()
    {
    }

    /// <summary>Health was set: for units that show it.</summary>
    protected virtual void UpdateHp()
    {
    }

    /// <summary>Health was set: whoever has died by it has a last word.</summary>
    protected virtual void IsTriggerDeadTalent()
    {
    }

    /// <summary>Something happened that fires the talent of this condition. Lords have no talents of this kind.</summary>
    /// <param name="enemy">Whom the event names.</param>
    internal virtual void TriggerTalent(SkillTriggerCondition condition, PvpPlayerBase? enemy)
    {
    }

    /// <summary>The buffs with which a passive skill answers a blow.</summary>
    internal virtual void IsTriggerEnemyPassiveBuff(PvpPlayerBase enemy, SkillTriggerCondition condition)
    {
    }

    /// <summary>One logic frame passes for the unit's clocks.</summary>
    internal virtual void OnUpdate(float seconds)
    {
    }

    /// <summary>The level of a skill, from which its row follows.</summary>
    internal virtual int GetSkillLevel(int skillId) => 1;

    /// <summary>The skill that the unit uses now, if any.</summary>
    internal virtual SkillLevelEntity? GetCurFrameSkillLevelEntity() => null;

    /// <summary>Casts a skill.</summary>
    /// <param name="enemy">At whom it is aimed.</param>
    /// <param name="enemyList">All whom it meets.</param>
    internal virtual PvpBattleFrame GetSkillSkillFrame(SkillLevelEntity skill, PvpPlayerBase enemy, List<PvpPlayerBase> enemyList) =>
        PvpNoneFrame.Instance;
}
