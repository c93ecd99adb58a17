/*
 * Applies hits and buff results to an agent. BeAttacked and BeBuff are the ways in: both turn away
 * what cannot touch the agent, change its state, and then tell the controller whether it is dead.
 * Losses meet in Hurt, which hits reach through SetHp and buffs through SetHarm, where shields and
 * the injury factor count. Movement flags are worked out from the buffs still running, so that the
 * end of one does not free an agent that another holds.
 */
namespace Sixways.Game.Battle;

// How hits and the results of buffs change an agent.
public abstract partial class Agents
{
    /// <summary>
    /// Sleep is left out, because it stops the walk without making the agent motionless.
    /// </summary>
    private static readonly BuffType[] Holds =
        [BuffType.Dizziness, BuffType.MotionLess, BuffType.Frozen, BuffType.Bind, BuffType.Immobilized];

    /// <summary>Who hit or buffed it last.</summary>
    public string attackGpId { get; private set; } = "";

    /// <summary>
    /// Looked up when SetAttackGpid runs and not again, so it may point to an agent that has since
    /// left the field.
    /// </summary>
    public Agents? attackAgent { get; private set; }

    public bool Invincible { get; set; }

    /// <summary>It walks its road backwards.</summary>
    public bool isReverse { get; private set; }

    /// <summary>
    /// True whenever isActionMotionless is, and for sleep as well.
    /// </summary>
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
        // For MIAN_HERO an open shield stops the whole hit here; others go on to SetHp.
        if (!IsOnField || Invincible || (agentType == AgentType.MIAN_HERO && isOpenShield))
            return;
        // Has to come before BeCombat, so that IsDie speaks of the state after this hit.
        SetHp(hit);
        agentController?.BeCombat(hit.skillEntity, IsDie(), enemyList);
    }

    public void BeBuff(BuffResult result)
    {
        if (!IsOnField || Invincible)
            return;
        // Comes before the result is applied, because Hurt credits the harm to attackAgent.
        SetAttackGpid(result.attackGpid);
        SetBuffResult(result);
        // The default list has a count of 0, which marks this as no hit.
        agentController?.BeCombat(null, IsDie(), default);
    }

    /// <summary>Takes hit points away and shows the number.</summary>
    /// <param name="sceneHarm">Nobody dealt it.</param>
    public void Hurt(float value, bool crit = false, PvpSkillActionType look = PvpSkillActionType.None, bool sceneHarm = false)
    {
        if (value <= 0)
            return;
        DeductHp(value);
        if (agentType == AgentType.MONSTER)
            SetHeroHurtValue(value, sceneHarm);
        ShowNumber(value, crit, look);
    }

    public void SetHarm(float value)
    {
        if (value == 0)
            return;
        // Under a shield harm is 1 whatever its value, and for MIAN_HERO 0, which Hurt drops
        // without showing a number.
        var shielded = agentType == AgentType.MIAN_HERO ? 0 : 1;
        var look = isOpenShield ? PvpSkillActionType.DamageReduce : PvpSkillActionType.None;
        // MathF.Round takes halves to the even neighbour: 2.5 becomes 2, and 0.5 becomes 0, which
        // Hurt ignores.
        Hurt(isOpenShield ? shielded : MathF.Round(value * Battle.InjuryFactor), look: look);
    }

    public void SetCure(float value)
    {
        if (value <= 0)
            return;
        // Capped at the maximum as buffs have it now, while the number shown is the full cure: at
        // 950 of 1000, a cure of 100 ends at 1000 and shows 100.
        curHp = MathF.Min(curHp + value, GetMaxHp());
        ShowNumber(value, crit: false, PvpSkillActionType.CureHp);
    }

    /// <summary>A release counts only when nothing else holds the agent.</summary>
    public void SetMoveState(bool stop, BuffType buffType)
    {
        // If Bind ends while Frozen runs, stop is false but both flags stay true. The ended buff
        // must already be gone from the buffer manager, or it would go on holding the agent
        // itself.
        isActionMotionless = (stop && buffType != BuffType.Sleep) || Array.Exists(Holds, HasBuff);
        isStopMove = stop || isActionMotionless || HasBuff(BuffType.Sleep);
    }

    public void Reverse(bool reverse)
    {
        reverse = reverse || HasBuff(BuffType.Reverse) || HasBuff(BuffType.Fear);
        // Without a change the path index must stay as it is, and only a monster's controller has
        // one to set.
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

    protected void ShowNumber(float value, bool crit, PvpSkillActionType look) =>
        HarmWndManager.Instance.AddHarm(new(value, crit, look, Position, offset));

    private void SetBuffResult(BuffResult result)
    {
        switch (result.type)
        {
            case BuffType.Harm or BuffType.Burn or BuffType.Toxicosis or BuffType.Bleed or BuffType.Lightning or BuffType.Ignite
                or BuffType.ThunderGlobeSelfRotate:
                SetHarm(result.Value);
                break;
            case BuffType.Cure:
                SetCure(result.Value);
                break;
            case BuffType.Reverse or BuffType.Fear:
                Reverse(result.On);
                break;
            case BuffType.Shield:
                // The end of one shield leaves it open while another runs.
                isOpenShield = result.On || HasBuff(BuffType.Shield);
                break;
            case var hold when hold == BuffType.Sleep || Array.IndexOf(Holds, hold) >= 0:
                SetMoveState(result.On, hold);
                break;
        }
    }

    private void SetHeroHurtValue(float value, bool sceneHarm)
    {
        // Where the rules have a world boss, only harm to the boss counts.
        if (Battle.Rules.HasWorldBoss && !isWorldBoss)
            return;
        if (!sceneHarm && attackAgent is AgentHero hero)
            hero.AddHeroHurtValue(value);
        // Reported for scene harm too, which no hero is credited with.
        if (isWorldBoss)
            WQMsgDispatcher.FireMsg(SceneEvent.ON_SEND_HARM_VALUE, value);
    }
}
