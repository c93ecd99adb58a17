using Sixways.Engine.Portraits;
using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A hero that stands on a milestone, with the anger that arms its two big skills.</summary>
public sealed class AgentHero : Agents
{
    private const float EnergyEffectSeconds = 0.8f, AboveBase = 0.1f;

    /// <summary>Whom he could have struck and didn't; and whether that would have been with his greatest skill.</summary>
    private readonly Dictionary<Agents, bool> letBy = [];

    /// <summary>A skill lay ready at his last blow.</summary>
    private bool canCast;

    /// <summary>The skill of each of his casts at strays, and how many it has struck.</summary>
    private readonly List<(int Skill, int Struck)> casts = [];

    private int readyChances, fullChances;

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

    /// <summary>How often, when he was about to strike, somebody was in reach of his skills for whom they are meant.</summary>
    public int Chances { get; private set; }

    /// <summary>How often his greatest lay ready then, as nothing is gained by waiting longer; or any, if he has never cast.</summary>
    public int ChancesMissed => HasCast ? fullChances : readyChances;

    /// <summary>Of a skill that has struck several strays at once: how many casts have struck one or none.</summary>
    public (int Skill, int Lone, int Casts) Wasted => casts.GroupBy(static cast => cast.Skill)
        .Where(static skill => skill.Any(static cast => cast.Struck > 2))
        .Select(static skill => (skill.Key, Lone: skill.Count(static cast => cast.Struck < 2), skill.Count()))
        .OrderByDescending(static skill => skill.Lone).FirstOrDefault();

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

    /// <summary>
    /// Gives the hero its base, and in the cloister the anger that waits there. Where no strays bring any, his first skill is ready from
    /// the start. The model is made afterwards.
    /// </summary>
    public AgentHero TakeBase(int bottomId)
    {
        isBattle = true;
        SetTowerId(HeroFacing, bottomId);
        SetStature(GameMgr.Instance!.towerBottomDic[bottomId].SizeOf(this));
        if (Battle.Rules.IsEndless)
            SetStartBattleAnger(bottomId, Battle.plan.BeginsAngry, GameMgr.Instance!.towerBottomDic[bottomId].pveEndlessAnger);
        else if (Battle.Rules.HasStandingBoss && skillAnger != Never)
            InitAnger(skillAnger);
        return this;
    }

    /// <summary>How many skills he has cast at strays.</summary>
    public int Casts => casts.Count;

    /// <summary>Also one that only helps friends.</summary>
    public bool HasCast { get; private set; }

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

    public bool HasGreatest => CanUseSpecialSkill() && CurAnger >= GreatestAnger;

    /// <summary>The stray has walked by while a skill lay ready for it. Whoever casts at all may wait for his greatest.</summary>
    public bool HasLetBy(Agents stray) => letBy.TryGetValue(stray, out var wasGreatest) && (wasGreatest || !HasCast);

    /// <summary>One of his skills strikes a stray for the first time.</summary>
    public void CountStruck(Agents stray)
    {
        letBy.Remove(stray);
        if (casts is [.., var (skill, struck)])
            casts[^1] = (skill, struck + 1);
    }

    /// <param name="inReach">They haven't walked by yet, whether this skill strikes them or not.</param>
    public void CountCast(SkillLevelEntity skill, List<AgentMonster> inReach)
    {
        (HasCast, canCast) = (true, false);
        inReach.ForEach(stray => letBy.Remove(stray));
        if (skill.Side is SkillCampType.NORMAL or SkillCampType.ENEMY)
            casts.Add((skill.SkillId, 0));
    }

    public void CountChance(List<AgentMonster> inReach)
    {
        // Nobody can cast in the very moment in which a skill is ready.
        (var couldCast, canCast) = (canCast, CanUseSpecialSkill());
        if (couldCast && canCast)
            inReach.ForEach(stray => letBy[stray] = HasGreatest || letBy.GetValueOrDefault(stray));
        Chances++;
        readyChances += CanUseSpecialSkill() ? 1 : 0;
        fullChances += HasGreatest ? 1 : 0;
    }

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
