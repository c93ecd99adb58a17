namespace Sixways.Game.Battle;

/// <summary>The lord at the road's end. He does not attack; when his hit points are gone, the battle is lost.</summary>
public sealed class AgentMainHero : Agents
{
    private readonly float hpRatio;

    public AgentMainHero(BattlePlan plan) : base(AgentType.MIAN_HERO)
    {
        var lord = plan.IsPractice ? LordRecord.Lent(plan.PracticeLevel) : LordRecord.OfPlayer();
        (id, name, isBattle, hpRatio) = (lord.Row.Id, lord.Row.Name, true, plan.LordHpRatio);
        (birthPos, birthDir) = plan.LordAt;
        SetModel(lord.Row.ModelId);
        SetStature(MapManger.PeopleSize);
        baseBattleProp.Init(lord.Attributes);
        baseBattleProp.SetTowerHp(lord.TowerHp);
        preHp = curHp = GetMaxHp();
        skills = [.. lord.Talents.Where(skill => skill.Talent is TalentType.TOWER_PVE or TalentType.PVP_PVE_COMMON)];
    }

    protected override float BaseMaxHp => baseBattleProp.TowerHp;

    public override float GetMaxHp() => hpRatio == 1 ? base.GetMaxHp() : MathF.Floor(base.GetMaxHp() * hpRatio);

    /// <summary>Adds the server's list of "skillId" and "level".</summary>
    public void AddTalentSkillInfo(JsonValue powerSkills)
    {
        var rows = powerSkills.Select(power => SkillManager.Instance.GetSkillLevelConfig(power.GetInt("skillId"), power.GetInt("level")));
        skills.AddRange(rows.OfType<SkillLevelEntity>());
        agentController?.UpdateSkills();
    }

    /// <summary>A change of his maximum fills him up.</summary>
    protected override void SetMaxHp()
    {
        if (IsDie())
            return;
        curHp = GetMaxHp();
        agentController?.UpdateHpBar();
    }

    protected override void SetHp(AttackHit hit)
    {
        SetAttackGpid(hit.attackGpId);
        Hurt(hit.hurtValue, hit.crit);
    }

    protected override void DeductHp(float value) => curHp = MathF.Max(0, curHp - value);
}
