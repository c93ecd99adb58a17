using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A stray or a boss: its road, its hit points, and what it takes off a hit.</summary>
public sealed class AgentMonster : Agents
{
    /// <summary>One fights nobody else there, and the boss stands furthest away.</summary>
    private const float StandingSize = 1.7f;

    /// <summary>On a road it walks among heroes, and one must see at once who leads.</summary>
    private const float WalkingSize = 1.4f;

    private readonly Dictionary<int, float> buffDamageDic = [];
    private double tempPhysicalNeut, tempMagicNeut;

    /// <param name="nodes">The lane to walk, where it is not the path's own.</param>
    public AgentMonster(MonsterEntity row, int pathId, PathType lane, float hpRatio, List<Vector3>? nodes = null) : base(AgentType.MONSTER)
    {
        (monsterEntity, this.pathId, pathType) = (row, pathId, lane);
        (id, name, moveSpeed, isBattle) = (row.Id, row.Name, row.MoveSpeed, true);
        pathNodes = nodes ?? MonsterManager.Instance.GetLane(pathId, lane);
        specialPaths = MonsterManager.Instance.GetMapPathConfigById(pathId)?.SpecialPath ?? [];
        birthPos = pathNodes.FirstOrDefault();
        skills = FirstLevels(row.SkillIds);
        SetModel(row.ModelId);
        if (IsBoss)
            SetStature(WalkingSize);
        baseBattleProp.Init(row.BaseBattleProp);
        SetFullHp(Battle.plan.MaxHpOf(row, baseBattleProp.MaxHp, hpRatio));
    }

    /// <param name="pathId">0 for a boss that stands.</param>
    public AgentMonster(BossPlan boss, int pathId) : this(boss.Monster, pathId, PathType.Middle, hpRatio: 1)
    {
        isWorldBoss = Battle.Rules.HasWorldBoss;
        if (pathId == 0)
        {
            (birthPos, birthDir) = boss.At;
            SetStature(StandingSize);
        }
        baseBattleProp.SetAttack(boss.Attack);
        SetFullHp(boss.MaxHp);
        curHp = boss.Hp ?? curHp;
    }

    public MonsterEntity monsterEntity { get; }

    public bool IsBoss => isWorldBoss || id == Battle.curStoryBossId;

    public int pathId { get; }

    public PathType pathType { get; }

    /// <summary>Shared with all who walk this lane: not to be changed.</summary>
    public List<Vector3> pathNodes { get; }

    public IReadOnlyList<JumpPoints> specialPaths { get; }

    /// <summary>What its killer gains.</summary>
    public int angerValue => monsterEntity.AngerValue;

    /// <summary>The points that it is worth in the hero trial.</summary>
    public int heroTrialIntegral { get; set; }

    public AgentMonsterController Controller => (AgentMonsterController)agentController!;

    /// <summary>Null without a row, or without a road to walk.</summary>
    public static AgentMonster? Of(int monsterId, int pathId, PathType lane, float hpRatio) =>
        MonsterManager.Instance.GetMonsterConfigById(monsterId) is { } row && MonsterManager.Instance.GetLane(pathId, lane).Count > 1
            ? new(row, pathId, lane, hpRatio)
            : null;

    public void SetFullHp(float hp)
    {
        baseBattleProp.SetPveInstanceMaxHp(MathF.Max(1, hp));
        preHp = curHp = GetMaxHp();
    }

    public float GetPhysicalNeut() => monsterEntity.PhysicalNeutValue + (float)tempPhysicalNeut;

    public float GetMagicNeut() => monsterEntity.MagicNeutValue + (float)tempMagicNeut;

    public void IncPhysicalNeut(float v) => tempPhysicalNeut += v;

    public void DecPhysicalNeut(float v) => tempPhysicalNeut -= v;

    public void IncMagicNeut(float v) => tempMagicNeut += v;

    public void DecMagicNeut(float v) => tempMagicNeut -= v;

    /// <summary>While it is on, skills that carry this buff hit harder by this share.</summary>
    public void SetDamageBonusByBuffType(bool on, float value, int buffId)
    {
        if (on)
            buffDamageDic.TryAdd(buffId, 1 + value);
        else
            buffDamageDic.Remove(buffId);
    }

    public override void ResetBuff()
    {
        base.ResetBuff();
        tempPhysicalNeut = tempMagicNeut = 0;
        buffDamageDic.Clear();
    }

    /// <summary>What is left of a hit by its last attacker, in whole points. An attacker who has left does no damage.</summary>
    public float GetHurtValue(float value, SkillLevelEntity? skill)
    {
        if (isOpenShield)
            return 1;
        if (attackAgent is null)
            return 0;
        var hurt = value * (1 - GetNeutValue(skill)) * (1 - GetDamageReduce()) * GetSameTargetHurtIncreaseCoef() * BonusFor(skill);
        if (curHp <= attackAgent.GetHpUnderRatio() * GetMaxHp())
            hurt *= attackAgent.GetHpUnderAddDamageBonus();
        return MathF.Ceiling(hurt);
    }

    protected override void SetHp(AttackHit hit)
    {
        if (hit.hurtValue <= 0)
            return;
        SetAttackGpid(hit.attackGpId);
        var hurt = GetHurtValue(hit.hurtValue, hit.skillEntity) * Battle.InjuryFactor;
        if (hurt <= 0)
            return;
        if (hit.skillEntity is { } skill && SkillManager.Instance.IsRageSkill(skill))
            FightWnd.Instance?.TotalDamageTip(skill.SkillId, (int)hurt);
        Hurt(hurt, hit.crit, GetDamageShowType(hit));
    }

    protected override void DeductHp(float value)
    {
        if (Battle.plan.IsPreview)
            return;
        base.DeductHp(value);
        ShowGoldManager.Instance.CalculateTrialHurtGold(MathF.Min(value, preHp), Position);
    }

    private float GetNeutValue(SkillLevelEntity? skill) => skill?.AttackEffectType switch
    {
        AttackEffectType.Physical => GetPhysicalNeut(),
        AttackEffectType.Magic => GetMagicNeut(),
        _ => 0,
    };

    private float BonusFor(SkillLevelEntity? skill)
    {
        for (var i = 0; buffDamageDic.Count > 0 && i < skill?.BuffId.Count; i++)
        {
            if (buffDamageDic.TryGetValue(skill.BuffId[i], out var factor))
                return factor;
        }
        return 1;
    }

    private PvpSkillActionType GetDamageShowType(AttackHit hit)
    {
        var neutralised = GetNeutValue(hit.skillEntity);
        if (GetDamageReduce() > 0 || neutralised > 0 || isOpenShield)
        {
            return GetPhysicalNeut() > 0 ? PvpSkillActionType.physicalDamageReduce
                : GetMagicNeut() > 0 ? PvpSkillActionType.magicDamageReduce
                : PvpSkillActionType.DamageReduce;
        }
        if (neutralised >= 0 && !hit.damageBouns)
            return PvpSkillActionType.None;
        return GetPhysicalNeut() < 0 ? PvpSkillActionType.physicalDamageBouns
            : GetMagicNeut() < 0 ? PvpSkillActionType.magicDamageBouns
            : PvpSkillActionType.DamageBouns;
    }
}
