/*
 * Answers the events of a fight by creating buffs from the hero's talent and passive skill, and by
 * switching on and off buffs that units already hold. GetSkillSkillFrame in the other half calls
 * BeforeDamage for each target, builds the frame, and then calls AfterDamage for each target,
 * which takes back what was switched on for the cast. OnUpdate drives the timed talent, while
 * changes of life and deaths arrive through the overrides. Every talent event ends in
 * TriggerTalent, which ignores those that the talent doesn't wait for.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

// What the hero's talent, its passive skill and some buffs make of an event.
public sealed partial class PvpLogicPlayer
{
    /// <summary>
    /// Starts at 0, so the first firing waits a full interval. A new round doesn't reset it.
    /// </summary>
    private float sinceTimedTalent;
    /// <summary>
    /// Counts targets of normal attacks, not casts.
    /// </summary>
    private int attacksCounted;
    private bool hasDied;

    /// <summary>
    /// Needs talent and SkillRate, so the constructor fires ENTER_ARENA only after setting both.
    /// </summary>
    internal override void TriggerTalent(SkillTriggerCondition condition, PvpPlayerBase? enemy)
    {
        if (talent is null || talent.Trigger != condition)
            return;
        Battle.Trace?.Talent(this, talent, enemy);
        foreach (var buff in talent.BuffId)
            Battle.Buffs.CreateBuff(buff, this, enemy, SkillRate, talent.SkillId);
    }

    /// <summary>
    /// The passive skill only gives its buffs here. It isn't cast, so it brings no anger and leaves
    /// the attack clock alone, unlike when IsPassiveDue picks it.
    /// </summary>
    internal override void IsTriggerEnemyPassiveBuff(PvpPlayerBase enemy, SkillTriggerCondition condition)
    {
        if (PassiveSkillLevelEntity is not { } passive || passive.Trigger != condition)
            return;
        foreach (var buff in passive.BuffId)
            Battle.Buffs.CreateBuff(buff, this, enemy, SkillRate, passive.SkillId);
    }

    /// <summary>
    /// No threshold is checked here: each call triggers all held buffs of this type again, and none
    /// is switched off.
    /// </summary>
    protected override void HpChange() => Switch(this, this, BuffType.HeroLowLifeUpHarm, isOn: true);

    /// <summary>The dead hear of it, too, and those of the defender first.</summary>
    protected override void IsTriggerDeadTalent()
    {
        if (CurHp > 0 || hasDied)
            return;
        // Set before anything fires, so that a talent whose buffs lead back here can't announce
        // the same death twice.
        hasDied = true;
        TriggerTalent(SkillTriggerCondition.DEATH, enemy: null);
        foreach (var unit in Battle.GetEnemyCamp(CampType).GetCampPlayers())
            unit.TriggerTalent(SkillTriggerCondition.ENEMY_ANYONE_DIE, this);
        foreach (var unit in Battle.GetDefendCamp().GetCampPlayers())
            unit.TriggerTalent(SkillTriggerCondition.ANYONE_DIE, this);
        foreach (var unit in Battle.GetAttackCamp().GetCampPlayers())
            unit.TriggerTalent(SkillTriggerCondition.ANYONE_DIE, this);
        foreach (var friend in Battle.GetCamp(CampType).GetCampRoadPlayers())
        {
            if (!friend.IsDead())
                Switch(friend, friend, BuffType.HeroDeadAddAttack, isOn: true);
        }
    }

    private void PassTalentTime(float seconds)
    {
        if (talent?.Trigger != SkillTriggerCondition.INTERVAL_TIME)
            return;
        sinceTimedTalent += seconds;
        // The second value is the interval; without it the talent fires at every update. Time
        // beyond it is dropped: with 1.2 seconds and updates of 0.5, it fires at 1.5 and counts
        // from 0 again.
        if (sinceTimedTalent < (talent.TriggerConditionValues.Count >= 2 ? talent.TriggerConditionValues[1] : 0))
            return;
        sinceTimedTalent = 0;
        TriggerTalent(SkillTriggerCondition.INTERVAL_TIME, enemy: null);
    }

    /// <summary>
    /// The caster's own talents come first, then the target's answers, then the buffs that last for
    /// the cast. A passive skill matches neither type, so it causes only BE_ATTACK and the switches
    /// of SwitchAround.
    /// </summary>
    private void BeforeDamage(SkillTypeEnum type, SkillLevelEntity skill, PvpPlayerBase target)
    {
        if (type == SkillTypeEnum.BattleActiveSkill)
        {
            TriggerTalent(SkillTriggerCondition.ANGER, target);
            TriggerTalent(SkillTriggerCondition.INITIATIVE_SKILL, target);
            if (!target.IsDead())
                target.TriggerTalent(SkillTriggerCondition.ANYONE_SKILL, this);
        }
        else if (type == SkillTypeEnum.BattleNormalAttack)
        {
            CountAttack(target);
        }
        // A skill for another side is no attack and calls for no such answer.
        if (skill.Side == SkillCampType.ENEMY)
            AnswerOf(target, SkillTriggerCondition.BE_ATTACK);

        if (type == SkillTypeEnum.BattleActiveSkill)
        {
            target.TriggerTalent(SkillTriggerCondition.BE_INITIATIVE_SKILL, this);
            SwitchFor(target, target, BuffType.StrokesReduceHarm, isOn: true);
        }
        else if (type == SkillTypeEnum.BattleNormalAttack)
        {
            // The attacker's model decides. A melee blow is answered by the target's talent and
            // passive skill, a remote one by its talent alone.
            var heroType = Battle.Tables.HeroTypeOf(GetModelId());
            if (heroType is HeroType.Warrior or HeroType.Assassin)
                AnswerOf(target, SkillTriggerCondition.BE_MELEE_ATTACK);
            else if (heroType is HeroType.Shooter or HeroType.Mages)
                target.TriggerTalent(SkillTriggerCondition.BE_REMOTE_ATTACK, this);
        }
        SwitchAround(target, isOn: true);
    }

    /// <summary>
    /// Whatever BeforeDamage switches on for the cast has to be switched off here, or it would
    /// outlast the cast.
    /// </summary>
    private void AfterDamage(SkillTypeEnum type, PvpPlayerBase target)
    {
        SwitchAround(target, isOn: false);
        if (type == SkillTypeEnum.BattleActiveSkill)
            SwitchFor(target, target, BuffType.StrokesReduceHarm, isOn: false);
        // A wait that is already open keeps its length, such as the one that a lord opens for
        // itself in HpChange.
        if (target.IsDead() && !target.DeadWait.IsOpen)
            target.DeadWait.Open(Battle.Tables.Clips.Length(target.GetModelId(), "Die"));
    }

    private void AnswerOf(PvpPlayerBase target, SkillTriggerCondition condition)
    {
        target.TriggerTalent(condition, this);
        target.IsTriggerEnemyPassiveBuff(this, condition);
    }

    /// <summary>A talent with a chance draws for every target, even when another event fires it.</summary>
    private void CountAttack(PvpPlayerBase target)
    {
        if (talent is null || talent.TriggerConditionValues.Count < 2)
            return;
        var value = talent.TriggerConditionValues[1];
        switch ((TriggerConditionType)(int)talent.TriggerConditionValues[0])
        {
            // The chance is drawn for this kind only. With a value of 0.3, a draw of 0.3 or less
            // fires.
            case TriggerConditionType.PERCENT when value >= Battle.NextChance():
                TriggerTalent(SkillTriggerCondition.NORMAL_ATTACK, target);
                break;
            // With a value of 3, the first three targets raise the count from 0 to 3 and the
            // fourth fires. The count then restarts at 1, so the seventh fires next. A value of 0
            // fires for every target.
            case TriggerConditionType.REAL when (int)value == 0 || attacksCounted >= (int)value:
                TriggerTalent(SkillTriggerCondition.NORMAL_ATTACK, target);
                attacksCounted = 1;
                break;
            case TriggerConditionType.REAL:
                attacksCounted++;
                break;
        }
    }

    private void SwitchAround(PvpPlayerBase target, bool isOn)
    {
        SwitchFor(target, target, BuffType.AttackIgnoreDefense, isOn);
        // The caster holds this buff, but its effect is applied to the target.
        SwitchFor(target, this, BuffType.HpUnderAddDamageBonus, isOn, on: target);
    }

    /// <summary>Buffs that act for the length of a cast are switched by its target. A lord switches none, not even the caster's.</summary>
    private static void SwitchFor(PvpPlayerBase target, PvpPlayerBase holder, BuffType type, bool isOn, PvpPlayerBase? on = null)
    {
        if (target is PvpLogicPlayer)
            Switch(holder, on ?? holder, type, isOn);
    }

    private static void Switch(PvpPlayerBase holder, PvpPlayerBase on, BuffType type, bool isOn)
    {
        // A unit without a list has nothing to switch, as comparing with null ends the loop at
        // once. The count is read anew at each step because an effect may change the list.
        for (var i = 0; i < holder.Buffs?.Count; i++)
        {
            if (holder.Buffs[i].BuffType != type)
                continue;
            if (isOn)
                holder.Buffs[i].TriggerEffect(on);
            else
                holder.Buffs[i].InvalidEffect(on);
        }
    }
}
