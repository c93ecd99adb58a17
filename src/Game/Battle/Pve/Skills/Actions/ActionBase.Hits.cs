using static BaseEntity.Types;

namespace Sixways.Game.Battle;

// Whom an action strikes, how hard, and which buffs go with the blow.
public abstract partial class ActionBase
{
    private const int Percent = 100;
    private const float PerMille = 1000;

    private readonly List<string> swept = [];
    private readonly Dictionary<int, List<string>> buffed = [];
    private int damageHurtIncreaseIndex = -1;
    private bool isCrit, isDamageBouns;

    /// <summary>The size of the skill's circle, or the length of its area.</summary>
    protected float Radius => skillData.DamageRange[0];

    /// <summary>The same for an area that begins at the caster.</summary>
    protected float OwnReach => CalculateManager.OwnReach(skillData, attackAgent);

    /// <summary>How near something that travels must come to strike.</summary>
    protected float SweepRadius => skillData.DamageRange[1];

    /// <summary>The buffs go first, so that they count for the blow that brings them.</summary>
    protected void Hit(List<string> targets)
    {
        SetBuff(targets);
        FireEvent(targets);
    }

    /// <summary>Strikes the one target and, with the row's second power, those around it.</summary>
    protected void HitTarget()
    {
        List<string> target = [Target.gpid];
        var splash = SetAppendEnemyList(Target);
        SetBuff(splash is null ? target : [.. target, .. splash]);
        FireEvent(target);
        if (splash is { Count: > 0 })
            FireEvent(splash, isAppended: true);
    }

    protected List<string> Circle(Vector3 centre) => Circle(centre, Radius);

    protected List<string> Circle(Vector3 centre, float radius) => CalculateManager.CalculateRoundessEnemy(skillTargetType, centre, radius);

    /// <summary>Strikes those near a point whom this traveller has not struck yet; true when there was somebody.</summary>
    protected bool Sweep(Vector3 point, List<string> struck) => Sweep(point, struck, skillTargetType, SweepRadius);

    protected bool Sweep(Vector3 point, List<string> struck, AgentType type, float radius)
    {
        if (CalculateManager.CalculateRoundessEnemy(type, point, radius, struck, swept).Count == 0)
            return false;
        struck.AddRange(swept);
        Hit(swept);
        return true;
    }

    /// <summary>Those whom a blow on the target splashes; null for a row without a splash.</summary>
    protected List<string>? SetAppendEnemyList(Agents target) => skillData.AppendAttack is [var radius, _, ..] && target.IsOnField
        ? [.. Physics.Sphere(target.Position, radius, CalculateManager.GetTagByAgentType(target.agentType))
            .Select(box => box.Object.Name).Where(gpid => gpid != target.gpid)]
        : null;

    protected void FireEvent(List<string> targets, bool isAppended = false)
    {
        var hurt = GetHurtValue(isAppended);
        new AttackHit(targets, hurt, skillData, attackAgent.gpid, isCrit, isDamageBouns).Fire();
    }

    /// <summary>Rolls a pending talent's buffs and the skill's own. Those whom the hit before gave a buff do not get it again.</summary>
    /// <returns>Whether all rolls for the skill's own were won.</returns>
    protected bool SetBuff(List<string> targets)
    {
        SendTalent(targets);
        return GiveBuffs(skillData, targets);
    }

    /// <summary>Who gets a buff when these are struck.</summary>
    protected List<string> GetBufferGpidList(BuffEntity buff, List<string> targets) => buff.Receivers switch
    {
        BuffTargetType.ENEMY => targets,
        BuffTargetType.SELF => [attackAgent.gpid],
        BuffTargetType.SELF_ENTIRE => CalculateManager.GetAllEnemyGpid(attackAgent),
        _ => [],
    };

    protected void AddBuff(string gpid, int buffId) =>
        BattleManager.Instance.bufferManager.AddBuff(gpid, attackAgent.gpid, buffId, skillData);

    /// <summary>The damage before the target's defences. Every call uses up one of the row's multipliers.</summary>
    private float GetHurtValue(bool isAppended)
    {
        var power = isAppended ? (int)skillData.AppendAttack[1] : skillData.SkillPower;
        var hurt = attackAgent switch
        {
            AgentHero => HurtOfHero(power),
            AgentAssistTower tower => HurtOfTower(tower, power),
            _ => 0,
        };
        if (damageHurtIncreaseIndex + 1 < skillData.DamageCountHurtIncrease.Count)
            hurt *= skillData.DamageCountHurtIncrease[++damageHurtIncreaseIndex];
        return hurt * (SocietyManager.Instance.GetTechnologyPropForBattleType(BattleManager.Instance.battleType) / Percent + 1);
    }

    private float HurtOfHero(int power)
    {
        var hurt = attackAgent.GetAttack() * power / Percent + skillData.BaseHurtValue;
        hurt *= attackAgent.GetDamageBonus();
        isDamageBouns = attackAgent.GetDamageBonus() > 1;
        hurt *= attackAgent.GetRandomMultiple();
        isCrit = IsCrit();
        if (isCrit)
            hurt *= attackAgent.baseBattleProp.CritDamage;
        return IsSuperSkill ? hurt * attackAgent.GetAngerSkillDamageBonus() : hurt;
    }

    /// <summary>In whole numbers, and never critical.</summary>
    private float HurtOfTower(AgentAssistTower tower, int power) =>
        power * (tower.attackBaseValue + tower.attackGrowUp * (PlayerInfo.Instance.Level - 1)) / Percent + skillData.BaseHurtValue;

    private bool IsCrit()
    {
        if (skillType == SkillTypeEnum.TowerNormalAttack && attackAgent.isCrit)
            return true;
        var crit = attackAgent.GetCrit();
        return Roll(crit / (crit + GlobalConfig.Instance.cirtRatioPve));
    }

    /// <summary>A chance of 0 still wins once in a hundred.</summary>
    private static bool Roll(float chance) => chance * Percent >= Chance.Int(0, Percent);

    private bool GiveBuffs(SkillLevelEntity source, List<string> targets)
    {
        var won = 0;
        for (var i = 0; i < source.BuffId.Count; i++)
        {
            var id = source.BuffId[i];
            if (HeroManager.Instance.GetBuffConfigById(id) is not { } buff || !Roll(buff.BuffProbability / PerMille))
                continue;
            won++;
            var receivers = GetBufferGpidList(buff, targets);
            if (!buffed.TryGetValue(id, out var before))
                buffed[id] = before = [];
            foreach (var gpid in receivers)
            {
                if (!before.Contains(gpid))
                    AddBuff(gpid, id);
            }
            before.Clear();
            before.AddRange(receivers);
        }
        return won == source.BuffId.Count;
    }

    /// <summary>An armed talent rides on every hit of the next fitting action, whose last hit disarms it.</summary>
    private void SendTalent(List<string> targets)
    {
        if (Hero is not { talentSkill: { } talent } hero || !hero.TalentIsTrigger() || !CanCarry(talent.Trigger))
            return;
        GiveBuffs(talent, targets);
        if (!HasHitsLeft)
            hero.SetTalentTrigger(false);
    }

    private bool CanCarry(SkillTriggerCondition talent) => talent switch
    {
        SkillTriggerCondition.ENTER_ARENA or SkillTriggerCondition.KILLER_ANYONE => IsNormalSkill || IsSuperSkill,
        SkillTriggerCondition.NORMAL_ATTACK => skillType == SkillTypeEnum.TowerNormalAttack,
        SkillTriggerCondition.PASSIVITY_SKILL => skillType == SkillTypeEnum.TowerPassiveSkill,
        SkillTriggerCondition.INITIATIVE_SKILL => IsSuperSkill,
        _ => false,
    };
}
