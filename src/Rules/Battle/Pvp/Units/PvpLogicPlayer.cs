using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>A hero of the computation: what it does in each frame, and how it casts. Its talents are in the other half.</summary>
public sealed partial class PvpLogicPlayer : PvpPlayer
{
    /// <summary>In a field's list of starts, after that of special teams.</summary>
    private const int FirstPlace = 1;

    private readonly SkillLevelEntity? talent;
    private readonly float rageAnimation;
    private float sinceAttack;
    private float sinceRageSkill;
    private long bookedDamage;

    internal PvpLogicPlayer(PvpBattleManager battle, PvpCampHeroInfo hero, PvpCampType camp, bool isSpecialRoad, int teamIndex)
        : base(battle, hero, camp, teamIndex)
    {
        var place = isSpecialRoad ? 0 : Index % PvpBattleCampPlayerInfo.SlotsOnARoad + FirstPlace;
        PathIndex = DefaultPathIndex = battle.Field.GetRoadIndex(RoadIndex, place);
        CurPos = StartPos = battle.Field.GetRoadIndexPos(camp, RoadIndex, PathIndex);
        // From -1 on one side of the road to 1 on the other, with neighbours far apart, so that no hero is shown in another.
        var aside = Index * 2 % PvpBattleCampPlayerInfo.SlotsOnARoad / 2f - 1;
        DeviationDis = aside * battle.Tables.Settings.pvpStanceRange / 10f;

        foreach (var (id, level) in hero.SkillMap)
        {
            if (battle.Tables.Skills.Skill(id) is not { } skill || battle.Tables.Skills.Level(id, level) is not { } row)
                continue;
            switch (skill.Type)
            {
                case SkillTypeEnum.BattleNormalAttack:
                    (NormalSkillLevelEntity, AttackRange) = (row, row.AttackRange);
                    ResetAttackIntervalTime();
                    break;
                case SkillTypeEnum.BattlePassiveSkill:
                    PassiveSkillLevelEntity = row;
                    break;
                case SkillTypeEnum.BattleActiveSkill:
                    StrokesSkillLevelEntity = row;
                    rageAnimation = AnimationOf(skill);
                    break;
                case SkillTypeEnum.BattleTalentSkill:
                    talent = row;
                    break;
            }
        }
        var rate = hero.GetAttrValue(AttributeType.SkillRate);
        SkillRate = rate / (rate + battle.Tables.Settings.skillTrigger);
        Rest();
        TriggerTalent(SkillTriggerCondition.ENTER_ARENA, enemy: null);
    }

    /// <summary>The damage of all casts since the hero came.</summary>
    public long TotalDamage { get; private set; }

    /// <summary>What has been added to it since the last time this was asked; a hero may fight several rounds.</summary>
    internal long TakeUnbookedDamage()
    {
        var unbooked = TotalDamage - bookedDamage;
        bookedDamage = TotalDamage;
        return unbooked;
    }

    public override void ResetAttackIntervalTime() =>
        SkillAttackIntervalTime = PvpMath.Round(1 / (AttackSpeed.Value / Battle.Tables.Settings.attackSpeedRatio), 2);

    /// <summary>Back to the start for another round. Wounds, attributes and talents stay as they are.</summary>
    internal void ResetInitialState()
    {
        CurPos = StartPos;
        PathIndex = DefaultPathIndex;
        Rest();
    }

    internal override int GetSkillLevel(int skillId) => CampHeroInfo.GetSkillLevel(skillId);

    internal override void OnUpdate(float seconds)
    {
        sinceAttack += seconds;
        sinceRageSkill += seconds;
        DeadWait.Pass(seconds);
        SkillWait.Pass(seconds);
        PassTalentTime(seconds);
    }

    internal override SkillLevelEntity? GetCurFrameSkillLevelEntity()
    {
        if (sinceAttack < SkillAttackIntervalTime)
            return null;
        if (StrokesSkillLevelEntity is { } rageSkill && TotalAngerRecover >= rageSkill.AngerConsume)
        {
            sinceRageSkill = sinceAttack = 0;
            TotalAngerRecover -= rageSkill.AngerConsume;
            TotalAngerRecover += rageSkill.AngerRecover;
            return rageSkill;
        }
        // The attack stays ready, and comes as soon as the rage skill's animation is over.
        if (sinceRageSkill < rageAnimation)
            return null;
        sinceAttack = 0;
        var chosen = IsPassiveDue() ? PassiveSkillLevelEntity : NormalSkillLevelEntity;
        TotalAngerRecover += chosen?.AngerRecover ?? 0;
        return chosen;
    }

    internal override PvpBattleFrame GetSkillSkillFrame(SkillLevelEntity skill, PvpPlayerBase enemy, List<PvpPlayerBase> enemyList)
    {
        Battle.Trace?.Cast(this, skill, enemy, enemyList);
        var row = Battle.Tables.Skills.Skill(skill.SkillId)!;
        if (!IsHaveNotActionBuff())
        {
            for (var i = 0; i < enemyList.Count; i++)
                BeforeDamage(row.Type, skill, enemyList[i]);
        }
        var frame = new PvpSkillFrame(skill, this, enemy, enemyList, row.Type switch
        {
            SkillTypeEnum.BattleActiveSkill => PvpActionType.StrokesSkill,
            SkillTypeEnum.BattlePassiveSkill => PvpActionType.PassiveSkill,
            _ => PvpActionType.NormalSkill,
        });
        foreach (var target in enemyList)
            AfterDamage(row.Type, target);

        SkillWait.Open(AnimationOf(row));
        TotalDamage += frame.DamagePlayerInfoList.Sum(result => result.DamageValues.Sum());
        return frame;
    }

    /// <summary>Rage from the hero's rank among all, and every clock full, so that it may act at once.</summary>
    private void Rest()
    {
        TotalAngerRecover = StrokesSkillLevelEntity is { } rageSkill
            ? (int)MathF.Ceiling(Battle.Anger.GetAngerRate(CampType, ID) * rageSkill.AngerConsume)
            : 0;
        sinceRageSkill = rageAnimation;
        sinceAttack = SkillAttackIntervalTime;
    }

    private bool IsPassiveDue()
    {
        if (PassiveSkillLevelEntity is not { } passive)
            return false;
        var values = passive.TriggerConditionValues;
        return passive.Trigger switch
        {
            // The interval of the second never holds it back: its clock begins full and nothing empties it.
            SkillTriggerCondition.PROBABILITY or SkillTriggerCondition.PROBABILITY_INTERVAL_LIMIT => SkillRate >= Battle.NextChance(),
            SkillTriggerCondition.UNDER_BLOOD when values.Count >= 2 => (TriggerConditionType)(int)values[0] switch
            {
                TriggerConditionType.REAL => CurHp <= values[1],
                TriggerConditionType.PERCENT => CurHp <= (int)(values[1] * MaxHp),
                _ => false,
            },
            _ => false,
        };
    }

    private float AnimationOf(SkillEntity skill) => Battle.Tables.Clips.Length(GetModelId(), skill.ActionName);
}
