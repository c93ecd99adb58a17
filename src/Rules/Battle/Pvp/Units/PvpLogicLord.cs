using System.Numerics;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// A lord of the computation: stands behind the heroes, strikes the nearest enemy in reach, and casts the player's talents.
/// </summary>
public sealed class PvpLogicLord : PvpPlayerBase
{
    /// <summary>From the moment at which the last blow lands until the round may end, in seconds.</summary>
    private const float Fall = 2.3f;
    private const float BulletSpeed = 15;

    private readonly PvpCampMainHeroInfo lord;
    private readonly int normalSkillId;
    private float sinceAttack;
    private float lastBlow;
    private bool hasBegun;

    internal PvpLogicLord(PvpBattleManager battle, PvpCampMainHeroInfo lord, PvpCampType camp, int teamIndex)
        : base(battle, lord, lord.ID, camp, teamIndex)
    {
        this.lord = lord;
        CurPos = StartPos = battle.Field.GetLordPos(camp);
        foreach (var (id, level) in lord.SkillMap)
        {
            if (battle.Tables.Talent(id, level) is { } talent
                && battle.Tables.Skills.Skill(talent.SkillId)?.Type == SkillTypeEnum.BattleNormalAttack)
                normalSkillId = id;
        }
        if (normalSkillId == 0)
            return;
        ResetAttackIntervalTime();
        // The talent's own number names the row, not its skill's.
        NormalSkillLevelEntity = battle.Tables.Skills.Level(normalSkillId, GetSkillLevel(normalSkillId));
        AttackRange = NormalSkillLevelEntity?.AttackRange ?? 0;
    }

    /// <summary>Unlike a hero's, not rounded.</summary>
    public override void ResetAttackIntervalTime() =>
        SkillAttackIntervalTime = 1 / (AttackSpeed.Value / Battle.Tables.Settings.attackSpeedRatio);

    /// <summary>A blow that kills the lord takes this long to land.</summary>
    internal void DieAddSkillTime(SkillLevelEntity skill, Vector3 from)
    {
        var travel = 0f;
        if (skill.SkillEffect.Count > 0)
        {
            var speed = Battle.Tables.BulletSpeedOf(skill.SkillEffect[0]) ?? BulletSpeed;
            travel = speed <= 0 ? 0 : PvpMath.Distance(CurPos, from) / speed;
        }
        lastBlow = travel + skill.SkillReleaseTime;
    }

    internal override int GetSkillLevel(int skillId) => lord.GetSkillLevel(skillId);

    internal override void OnUpdate(float seconds)
    {
        sinceAttack += seconds;
        if (!hasBegun)
        {
            hasBegun = true;
            CastTalents(SkillTriggerCondition.ENTER_ARENA);
        }
        DeadWait.Pass(seconds);
    }

    internal override SkillLevelEntity? GetCurFrameSkillLevelEntity()
    {
        if (sinceAttack < SkillAttackIntervalTime)
            return null;
        sinceAttack = 0;
        return NormalSkillLevelEntity;
    }

    /// <summary>Fires nobody's talents and counts for nobody's damage.</summary>
    internal override PvpBattleFrame GetSkillSkillFrame(SkillLevelEntity skill, PvpPlayerBase enemy, List<PvpPlayerBase> enemyList)
    {
        if (Battle.Tables.Skills.Skill(skill.SkillId)?.Type != SkillTypeEnum.BattleNormalAttack)
            return PvpNoneFrame.Instance;
        Battle.Trace?.Cast(this, skill, enemy, enemyList);
        return new PvpSkillFrame(skill, this, enemy, enemyList, PvpActionType.NormalSkill);
    }

    /// <summary>Talents for the wounded are cast anew by every further wound, the deadly one too.</summary>
    protected override void HpChange()
    {
        if (CurHp <= 0 && !DeadWait.IsOpen)
        {
            DeadWait.Open(lastBlow + Fall);
            lastBlow = 0;
        }
        CastTalents(SkillTriggerCondition.UNDER_BLOOD);
    }

    private void CastTalents(SkillTriggerCondition condition)
    {
        foreach (var (id, level) in lord.SkillMap)
        {
            var row = Battle.Tables.Skills.Level(Battle.Tables.Talent(id, level)?.SkillId ?? id, level);
            if (row?.Trigger != condition || row.Talent is not (TalentType.TOWER_PVP or TalentType.PVP_PVE_COMMON))
                continue;
            if (condition == SkillTriggerCondition.UNDER_BLOOD
                && (row.TriggerConditionValues.Count < 2 || CurHp > row.TriggerConditionValues[1] * MaxHp))
                continue;
            foreach (var buff in row.BuffId)
                Battle.Buffs.CreateBuff(buff, this, null, Battle.Tables.Skills.Buff(buff)?.BuffProbability ?? 0, row.SkillId);
        }
    }
}
