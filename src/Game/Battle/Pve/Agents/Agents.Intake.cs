namespace Sixways.Game.Battle;

// How hits and the results of buffs change an agent.
public abstract partial class Agents
{
    private static readonly BuffType[] Holds =
        [BuffType.Dizziness, BuffType.MotionLess, BuffType.Frozen, BuffType.Bind, BuffType.Immobilized];

    /// <summary>
    /// The numbers of rage skills are larger than those of attacks, of which there are many. A burn or a bleeding comes each second, on a
    /// whole crowd.
    /// </summary>
    private const float GreatBlow = 1.25f, PlainBlow = 0.85f, Lingering = 0.65f;

    /// <summary>Who hit or buffed it last.</summary>
    public string attackGpId { get; private set; } = "";

    public Agents? attackAgent { get; private set; }

    public bool Invincible { get; set; }

    /// <summary>It walks its road backwards.</summary>
    public bool isReverse { get; private set; }

    public bool isStopMove { get; private set; }

    /// <summary>Stopped in the middle of its movement.</summary>
    public bool isActionMotionless { get; private set; }

    /// <summary>Set to throw it into the air for <see cref="strikeFlyTime"/> seconds.</summary>
    public bool isStrikeFly { get; set; }

    public float strikeFlyTime { get; set; } = 0.3f;

    /// <summary>Its normal attacks are all critical.</summary>
    public bool isCrit { get; set; }

    public bool isOpenShield { get; set; }

    /// <summary>It stands while it uses its skill.</summary>
    public bool UseStopSkill { get; set; }

    /// <summary>Its attacks are its passive skill.</summary>
    public bool TriggerPassiveSkill { get; set; }

    public bool DebuffState() => isReverse || isStopMove || isActionMotionless || isStrikeFly;

    public void SetAttackGpid(string attacker) => (attackGpId, attackAgent) = (attacker, Battle.agentManager.FindAgentById(attacker));

    public void BeAttacked(AttackHit hit, EnemyList enemyList)
    {
        if (!IsOnField || Invincible || (agentType == AgentType.MIAN_HERO && isOpenShield))
            return;
        SetHp(hit);
        agentController?.BeCombat(hit.skillEntity, IsDie(), enemyList);
    }

    public void BeBuff(BuffResult result)
    {
        if (!IsOnField || Invincible)
            return;
        SetAttackGpid(result.attackGpid);
        SetBuffResult(result);
        agentController?.BeCombat(null, IsDie(), default);
    }

    /// <summary>Takes hit points away and shows the number.</summary>
    /// <param name="sceneHarm">Nobody dealt it.</param>
    /// <param name="skill">That of the blow.</param>
    /// <param name="buff">What goes on hurting it, where there was no blow.</param>
    public void Hurt(
        float value, bool crit = false, PvpSkillActionType look = PvpSkillActionType.None, bool sceneHarm = false,
        SkillLevelEntity? skill = null, BuffType buff = default)
    {
        if (value <= 0)
            return;
        DeductHp(value);
        if (agentType == AgentType.MONSTER)
            SetHeroHurtValue(value, sceneHarm);
        ShowNumber(value, crit, look, skill, buff);
    }

    public void SetHarm(float value, BuffType buff)
    {
        if (value == 0)
            return;
        var shielded = agentType == AgentType.MIAN_HERO ? 0 : 1;
        var look = isOpenShield ? PvpSkillActionType.DamageReduce : PvpSkillActionType.None;
        Hurt(isOpenShield ? shielded : MathF.Round(value * Battle.InjuryFactor), look: look, buff: buff);
    }

    public void SetCure(float value)
    {
        if (value <= 0)
            return;
        var cured = MathF.Min(curHp + value, GetMaxHp());
        (Mended, curHp) = (Mended + cured - curHp, cured);
        ShowNumber(value, crit: false, PvpSkillActionType.CureHp);
    }

    /// <summary>A release counts only when nothing else holds the agent.</summary>
    public void SetMoveState(bool stop, BuffType buffType)
    {
        isActionMotionless = (stop && buffType != BuffType.Sleep) || Array.Exists(Holds, HasBuff);
        isStopMove = stop || isActionMotionless || HasBuff(BuffType.Sleep);
    }

    public void Reverse(bool reverse)
    {
        reverse = reverse || HasBuff(BuffType.Reverse) || HasBuff(BuffType.Fear);
        if (reverse == isReverse || agentController is not AgentMonsterController walker)
            return;
        isReverse = reverse;
        walker.SetPathIndex();
    }

    protected virtual void SetHp(AttackHit hit) => Hurt(hit.hurtValue);

    protected virtual void DeductHp(float value)
    {
        preHp = curHp;
        curHp -= value;
    }

    protected void ShowNumber(
        float value, bool crit, PvpSkillActionType look, SkillLevelEntity? skill = null, BuffType buff = default)
    {
        var size = buff != default ? Lingering : skill is null ? 1 : SkillManager.Instance.IsRageSkill(skill) ? GreatBlow : PlainBlow;
        // In a crowd each bar tells of the small blows, and more numbers would only hide who was struck.
        var isMinor = size <= PlainBlow && this is AgentMonster { IsInCrowd: true };
        // Skills and buffs have numbers of their own: below 0 it is a buff's.
        var cause = skill?.SkillId ?? -(int)buff;
        HarmWndManager.Instance.AddHarm(new(value, crit, look, Position, offset, size, new(gpid, attackGpId, cause), isMinor));
    }

    private void SetBuffResult(BuffResult result)
    {
        switch (result.type)
        {
            case BuffType.Harm or BuffType.Burn or BuffType.Toxicosis or BuffType.Bleed or BuffType.Lightning or BuffType.Ignite
                or BuffType.ThunderGlobeSelfRotate:
                SetHarm(result.Value, result.type);
                break;
            case BuffType.Cure:
                SetCure(result.Value);
                break;
            case BuffType.Reverse or BuffType.Fear:
                Reverse(result.On);
                break;
            case BuffType.Shield:
                isOpenShield = result.On || HasBuff(BuffType.Shield);
                break;
            case var hold when hold == BuffType.Sleep || Array.IndexOf(Holds, hold) >= 0:
                SetMoveState(result.On, hold);
                break;
        }
    }

    private void SetHeroHurtValue(float value, bool sceneHarm)
    {
        if (Battle.Rules.HasWorldBoss && !isWorldBoss)
            return;
        if (!sceneHarm && attackAgent is AgentHero hero)
            hero.AddHeroHurtValue(value);
        if (isWorldBoss)
            WQMsgDispatcher.FireMsg(SceneEvent.ON_SEND_HARM_VALUE, value);
    }
}
