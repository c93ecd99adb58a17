/*
 * Drives one stray from its first node until its object is handed back. OnUpdate checks for the
 * end of the road, sets off timed skills, then moves and bleeds it; BeCombat shows the outcome of
 * damage that the agent has already taken, and picks between flinching, falling and the world
 * boss's rise. Falling and arriving both end in Die, which stops the stray at once but leaves its
 * removal to DoDes after a delay. The isDie flag holds these paths together: while it is set,
 * OnUpdate and BeCombat do nothing.
 */
namespace Sixways.Game.Battle;

/// <summary>A stray on the map: how it is hit, uses its skills, and leaves.</summary>
public partial class AgentMonsterController : AgentBaseController
{
    private const string BleedEffect = "Effect/other/jinbishilian_shouji_effect";
    private const string InvincibleEffect = "Effect/guaiwu/prefab/1200_wudi_effect", UpgradeEffect = "Effect/guaiwu/prefab/1200_sj_effect";
    /// <summary>
    /// AgentManager calls a road free only once the list of monsters is empty, so these delays
    /// before DoDes also hold back the end of such a battle.
    /// </summary>
    private const float VanishSeconds = 0.6f, BossFallSeconds = 2;
    private const float ArrivalShakeDecay = 0.7f, ArrivalShake = 10;

    /// <summary>Sizes and colours of strays that follow one another.</summary>
    private static readonly (float Size, Colour Tint)[] Looks =
    [
        (1, Colour.White), (0.93f, new(0.8f, 0.86f, 1)), (1.05f, new(1, 0.88f, 0.74f)), (0.96f, new(0.86f, 1, 0.84f)),
        (1.02f, new(0.82f, 0.8f, 0.84f)),
    ];

    private static int looksGiven;

    private float openTime, bleedTime;

    public AgentMonster Monster => (AgentMonster)mAgent;

    /// <summary>It has fallen or arrived; the world boss also while it rises a level.</summary>
    public bool isDie { get; private set; }

    /// <summary>The buffs of its last skill are running.</summary>
    public bool isUseSkill { get; private set; }

    /// <summary>It stands, while it winds up a skill or is being thrown.</summary>
    public bool useSkillStopMove { get; set; }

    protected override string Kind => TagType.TAG_TYPE_MONSTER;

    public override void InitData(Agents agent)
    {
        base.InitData(agent);
        // LookDifferent and Enter both read this, so it has to be set before them.
        isBoss = Monster.IsBoss;
        LookDifferent();
        InitHpBar();
        Enter();
    }

    public override void OnUpdate(float deltaTime)
    {
        if (isDie || deltaTime <= 0)
            return;
        // IsEnd also picks the next node when one is reached, so it must run in each frame before
        // OnMove heads for pathIndex.
        if (IsEnd())
        {
            if (Battle.plan.IsPreview)
                SetOut(fromNode: 0);
            else
                Arrive();
            return;
        }
        OpenInvincible(deltaTime);
        // Skills come before the step: one that starts a wind-up here sets useSkillStopMove, and
        // the stray stands from this very frame.
        SkillStrike(SkillTriggerCondition.INTERVAL_DISTANCE, deltaTime);
        SkillStrike(SkillTriggerCondition.INTERVAL_TIME, deltaTime);
        // OnStrikeFly is asked first because it moves the flight on; a stray that is held would
        // otherwise hang in the air.
        if (!OnStrikeFly(deltaTime) && !StopMove() && !useSkillStopMove)
            OnMove(deltaTime);
        Bleed(deltaTime);
    }

    public override void BeCombat(SkillLevelEntity? skill, bool hasFallen, EnemyList enemyList)
    {
        // Later hits on a stray that has already fallen stop here, so it gives its anger and
        // counts as a kill only once.
        if (isDie)
            return;
        UpdateHpBar();
        CreatBeAttackEffect(skill, enemyList);
        if (hasFallen && mAgent.isWorldBoss)
            WorldBossUpgrade();
        else if (hasFallen)
            Fall(enemyList);
        else
            Flinch(skill, enemyList);
    }

    public override void SkillTick(SkillLevelEntity skill)
    {
        PlayAnimator(ActionOf(skill));
        // The fallen have no time for a wind-up.
        if (skill.SkillReleaseTime <= 0 || isDie)
        {
            SendBuff(skill);
            return;
        }
        CreatPrepareEffect(skill, isPassiveSkill: true);
        useSkillStopMove = true;
        // The stray may fall during the wind-up. It is then released all the same, but its buffs
        // are no longer given.
        After(skill.SkillReleaseTime, () =>
        {
            useSkillStopMove = false;
            if (!isDie)
                SendBuff(skill);
        });
    }

    public override void SetUseSkillState(bool isOn, string actionName)
    {
        isUseSkill = isOn;
        if (!isOn && !isDie)
            agentAnimator.Play(actionName, restart: false);
    }

    internal override void OnBattleEnd()
    {
        base.OnBattleEnd();
        if (!isDie)
            agentAnimator.Play(Animator.Rest, restart: false);
    }

    protected virtual void Enter()
    {
        UpdateSkills();
        SetOut(fromNode: 0);
        PlayAnimator(Walk);
        if (isBoss)
            BossAttackTip.Create();
    }

    /// <summary>Where a transfer skill sends it.</summary>
    protected virtual void ResetPosition() => SetOut(fromNode: 1);

    /// <summary>Of a crowd nobody is quite like whoever walks before or behind him.</summary>
    private void LookDifferent()
    {
        if (Object.Below<Model>() is not { } model)
            return;
        // The counter is shared by all strays and is not reset, so the sixth ordinary one looks
        // like the first again. A boss does not use up a look.
        var (size, tint) = isBoss ? (1, Colour.White) : Looks[looksGiven++ % Looks.Length];
        model.Transform.LocalScale *= size;
        model.Tint = tint;
    }

    private void SendBuff(SkillLevelEntity skill)
    {
        isUseSkill = true;
        // Sides are seen from the stray: its enemies are the player's heroes. For other targets
        // the list is empty.
        GiveBuffs(skill, receivers => receivers switch
        {
            BuffTargetType.SELF => [mAgent],
            BuffTargetType.ENEMY_ALL => Battle.agentManager.agentHeroList,
            _ => [],
        });
    }

    private void Flinch(SkillLevelEntity? skill, EnemyList enemyList)
    {
        if (skill is { SendsBack: true })
            ResetPosition();
        if (enemyList.PlaysSound)
            BattleAudioManager.Instance.PlaySound(Object, BattleSoundType.BeAttackSound, skill);
        if (enemyList.IsHit)
            Flash.Begin();
        SkillStrike(SkillTriggerCondition.UNDER_BLOOD, 0);
        // Loss of health without a skill, as from Bleed, can set off the health triggers above but
        // is not counted as an attack.
        if (skill is not null)
            SkillStrike(SkillTriggerCondition.BE_ATTACK_COUNT, 0);
    }

    private void Fall(EnemyList enemyList)
    {
        // Comes before Die, while the stray still has its size and place for the energy to start
        // from.
        SendAnger(enemyList);
        // One that a burn has felled has no hit to thin out, and shows its end too.
        if (enemyList.ShowsEffect || !enemyList.IsHit)
        {
            BattleAudioManager.Instance.PlayDieSound(Object, mAgent.modelEntity);
            if (Battle.Rules.HasStandingBoss)
                CreatEffect(CommonEffects.Death, EffectOffsetType.MIDDLE, BossFallSeconds);
            else
                StrayGoodbye.Send(mAgent, toTheLeft: Battle.KillCount % 2 == 0, isBoss);
        }
        // Die must come before the death skills: SkillTick sees isDie and gives their buffs at
        // once instead of waiting for a wind-up.
        Die(Battle.Rules.HasStandingBoss ? BossFallSeconds : VanishSeconds);
        SkillStrike(SkillTriggerCondition.DEATH, 0);
        Battle.KillCount++;
        if (Monster.heroTrialIntegral > 0)
            ShowGoldManager.Instance.CalculateHeroTrialIntegral(Monster.heroTrialIntegral, mAgent.Position);
    }

    /// <summary>
    /// Goes to Die without Fall, so an arrival brings no anger, sets off no death skill and leaves
    /// KillCount as it is.
    /// </summary>
    private void Arrive()
    {
        if (Battle.agentManager.mainHeroAgent is { } lord)
        {
            new AttackHit([lord.gpid], mAgent.GetAttack(), null, mAgent.gpid).Fire();
            CameraShake.Main?.Execute(ArrivalShakeDecay, ArrivalShake, isRotate: true, hpShake: false);
        }
        Die(secondsToLeave: 0);
    }

    private void SendAnger(EnemyList enemyList)
    {
        if (!enemyList.IsHit)
            return;
        var gift = new AngerGift(mAgent.attackGpId, Monster.angerValue);
        if (enemyList.ShowsEffect && mAgent.attackAgent is AgentHero killer)
            EnergyEffect.Send(Transform.Position, killer, gift);
        else
            gift.Fire();
        Battle.bufferManager.SendBuff(mAgent.gpid, BuffType.DieAddAnger);
    }

    private void Die(float secondsToLeave)
    {
        isDie = true;
        // A stray that has arrived still has hit points at this moment.
        mAgent.curHp = 0;
        Box.Enabled = false;
        ReleaseHpBar();
        Flash.End();
        // A buff that leaves it motionless has set the speed to 0, and the clip of its death would
        // stand still.
        agentAnimator.Speed = 1;
        if (Battle.Rules.HasStandingBoss)
            PlayAnimator("Die");
        else
            Transform.LocalScale = Vector3.Zero;
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_DEAD_EVENT, mAgent.id);
        if (Battle.Rules.IsEndless)
            FightWnd.Instance?.endlessBuffCardPanel.FireBuffCard(mAgent.Position);
        GameMgr.Instance?.CalculateMonsterCount(isAdd: false);
        After(secondsToLeave, DoDes);
    }

    private void DoDes()
    {
        // The agent leaves the manager's lists first, and the object is handed back last, after
        // Dismiss.
        Battle.agentManager.RemoveAgent(AgentType.MONSTER, mAgent.gpid);
        Dismiss();
        EntityMgr.ReclaimObject(mAgent.templateName, Object, mAgent.id);
    }

    /// <summary>After so many seconds of walking nothing stops the world boss any more.</summary>
    private void OpenInvincible(float deltaTime)
    {
        // The time is added only when the first two checks let it through, and a rise in level
        // pauses it without resetting it.
        if (!mAgent.isWorldBoss || mAgent.Invincible || (openTime += deltaTime) < GlobalConfig.Instance.worldBossOpenInvincibleTime)
            return;
        mAgent.ResetBuff();
        mAgent.Invincible = true;
        mAgent.Wear(InvincibleEffect, EffectOffsetType.MIDDLE)?.Lasts(float.MaxValue);
    }

    private void WorldBossUpgrade()
    {
        const string Rising = "Prepare_2";
        var boss = Battle.plan.Boss!;
        var seconds = ModelAnimatorManager.Instance.GetAnimatorLength(mAgent.modelEntity.Id, Rising);
        // Borrowed as a pause: until the callback clears it, the boss neither walks nor reacts to
        // hits. It stays in the manager's list, and KillCount does not change.
        isDie = true;
        boss.Level++;
        mAgent.ResetBuff();
        agentAnimator.Speed = 1;
        PlayAnimator(Rising);
        mAgent.Wear(UpgradeEffect, EffectOffsetType.DOWN)?.Lasts(seconds);
        After(seconds, () =>
        {
            mAgent.ResetBuff();
            Monster.SetFullHp(boss.MaxHp);
            InitHpBar();
            isDie = false;
        });
    }

    private void Bleed(float deltaTime)
    {
        if (Battle.plan.BloodLoss is not [var mode, var amount, var seconds, ..] || (bleedTime += deltaTime) < seconds)
            return;
        // The remainder is kept, so the rhythm does not drift: with 1 second between losses, 1.05
        // leaves 0.05. A long frame still costs one loss only.
        bleedTime -= seconds;
        // In mode 1 the amount is in points, otherwise a share of full health rounded up: 0.05 of
        // 250 is 12.5 and takes 13.
        mAgent.Hurt(mode == 1 ? amount : MathF.Ceiling(mAgent.GetMaxHp() * amount), sceneHarm: true);
        BeCombat(null, mAgent.IsDie(), default);
        // Asked again because BeCombat may just have felled it.
        if (!isDie)
            CreatEffect(BleedEffect, EffectOffsetType.MIDDLE, 1);
    }
}
