using Sixways.Engine.Portraits;
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A hero that stands on a milestone, with the anger that arms its two big skills.</summary>
public sealed class AgentHero : Agents
{
    private const float EnergyEffectSeconds = 0.8f, AboveBase = 0.1f;

    public AgentHero(HeroEntity row, bool isAssist) : base(AgentType.HERO)
    {
        (heroEntity, this.isAssist) = (row, isAssist);
        (id, name, renewalAnger, birthDir) = (row.Id, row.Name, row.RenewalAnger, HeroFacing);
        angerBaseRecSpeed = row.AngerRecoverSpeed > 0 ? row.AngerRecoverSpeed : 1;
        SetModel(row.ModelId);
        baseBattleProp.Init(row.BaseBattleProp);
        if (!isAssist)
            baseBattleProp.InitHeroProp(id);
        if (Battle.plan.Favoured.Lands.Contains(row.Camp))
            baseBattleProp.Add(Battle.plan.Favoured.Bonus);
        Refill();
        skills = isAssist && !Battle.Rules.IsHeroTrial
            ? FirstLevels(row.SkillIds)
            : [.. row.SkillIds.Select(LevelOf).OfType<SkillLevelEntity>()];
        skillAnger = SkillOf(SkillTypeEnum.TowerSmallSkill)?.AngerConsume ?? Never;
        superSkillAnger = SkillOf(SkillTypeEnum.TowerBigSkill)?.AngerConsume ?? Never;
    }

    /// <summary>The anger that a skill needs which the hero does not have.</summary>
    public static int Never => int.MaxValue;

    public HeroEntity heroEntity { get; }

    public int skillAnger { get; }

    public int superSkillAnger { get; }

    /// <summary>What his greatest skill takes; 0 without any.</summary>
    public int GreatestAnger => superSkillAnger != Never ? superSkillAnger : skillAnger != Never ? skillAnger : 0;

    /// <summary>The special skill is armed.</summary>
    public bool useSpecialSkill { get; private set; }

    /// <summary>The super skill is armed, which only happens after the special one.</summary>
    public bool useSuperSkill { get; private set; }

    /// <summary>From his feet to the top of his hat, where nobody stands close behind him.</summary>
    public float PaintedHeight =>
        (PortraitKind.HeightOnField(modelEntity.Name) ?? modelEntity.ColliderSize[1]) * modelScale * StatureOf(modelEntity, agentType);

    public AgentHeroController Controller => (AgentHeroController)agentController!;

    /// <summary>A hero that is not the player's, with the first level of every skill; null without a row.</summary>
    public static AgentHero? Lend(int heroId) =>
        HeroManager.Instance.GetHeroConfigById(heroId) is { } row ? new(row, isAssist: true) : null;

    /// <summary>How far he shoots or strikes, before anything that happens in the fight.</summary>
    public float Reach => SkillOf(SkillTypeEnum.TowerNormalAttack)?.AttackRange ?? 0;

    public SkillLevelEntity? SkillOf(SkillTypeEnum type) =>
        skills.FindLast(skill => SkillManager.Instance.GetSkillConfigById(skill.SkillId)?.Type == type);

    /// <summary>Full hit points; at least one, since the dead take no buffs.</summary>
    public void Refill() => preHp = curHp = MathF.Max(1, GetMaxHp());

    public void SetTowerId(Vector3 dir, int bottomId)
    {
        birthPos = GameMgr.Instance!.towerBottomDic[bottomId].Transform.Position + new Vector3(0, AboveBase, 0);
        (birthDir, towerBottomId) = (dir, bottomId);
    }

    /// <summary>Gives the hero its base, and in the cloister the anger that waits there. The model is made afterwards.</summary>
    public AgentHero TakeBase(int bottomId)
    {
        isBattle = true;
        SetTowerId(HeroFacing, bottomId);
        SetStature(GameMgr.Instance!.towerBottomDic[bottomId].SizeOf(this));
        if (Battle.Rules.IsEndless)
            SetStartBattleAnger(bottomId, Battle.plan.BeginsAngry, GameMgr.Instance!.towerBottomDic[bottomId].pveEndlessAnger);
        return this;
    }

    public void InitAnger(float anger) => CurAnger = anger;

    public void SetStartBattleAnger(int bottomId, bool endlessTadayFirstOpen, int anger)
    {
        if (endlessTadayFirstOpen)
            anger = GreatestAnger;
        CurAnger = anger;
        GameMgr.Instance!.towerBottomDic[bottomId].SetPveEndlessAnger(anger);
    }

    /// <summary>Anger has no upper bound. Each gain arms at most one skill.</summary>
    public override void SetAnger(float value, bool killEnemy)
    {
        CurAnger += value;
        if (killEnemy && IsOnField)
        {
            Controller.KillEnemy();
            ShowAnger(value);
        }
        var isArmed = CanUseSkill();
        if (!IsOnField)
            return;
        Controller.SetAngerBar();
        if (isArmed)
            Controller.CalculateAnge();
    }

    /// <summary>Gives him the anger for his greatest skill. Each gain arms one.</summary>
    public void ArmAll()
    {
        foreach (var needed in (int[])[skillAnger, superSkillAnger])
        {
            if (needed != Never)
                SetAnger(MathF.Max(0, needed - CurAnger), killEnemy: false);
        }
    }

    /// <summary>Shows anger that somebody has given, be it a felled stray or a friend.</summary>
    public void ShowAnger(float value)
    {
        ShowNumber(value, crit: false, PvpSkillActionType.AddAnger);
        Wear(CommonEffects.Energy, EffectOffsetType.MIDDLE)?.Lasts(EnergyEffectSeconds);
    }

    public bool CanUseSpecialSkill() => CurAnger >= skillAnger;

    public bool CanUseSuperSkill() => CurAnger >= superSkillAnger;

    public void DeductAnger(float value)
    {
        useSpecialSkill = useSuperSkill = false;
        CurAnger -= value;
        agentController?.SetAngerBar();
    }

    public override void ClearAnger() => DeductAnger(CurAnger);

    public void AddHeroHurtValue(float value)
    {
        if (Battle.Rules.HasStandingBoss)
            Battle.SetSocietyBossHeroHurtValue(id, value);
        else
            heroHurtVaule += (long)MathF.Round(value);
    }

    private bool CanUseSkill()
    {
        if (!useSpecialSkill)
            return useSpecialSkill = CanUseSpecialSkill();
        return !useSuperSkill && (useSuperSkill = CanUseSuperSkill());
    }

    private SkillLevelEntity? LevelOf(int skillId) => Battle.Rules.IsHeroTrial
        ? SkillManager.Instance.GetSkillLevelConfig(skillId, SkillManager.Instance.GetSkillLevelConfigById(skillId)?.Count ?? 0)
        : SkillManager.Instance.GetSkill(id, skillId, true);
}
