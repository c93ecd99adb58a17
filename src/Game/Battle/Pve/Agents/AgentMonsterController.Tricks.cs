namespace Sixways.Game.Battle;

// A boss of the road shows what it can do before it falls, however many skills have been kept for it.
public partial class AgentMonsterController
{
    /// <summary>
    /// With this share of its health it holds out until its first trick has been seen. No skill waits until less is left.
    /// </summary>
    private const float LastStand = 0.3f;

    private const float SecondsToSee = 1.5f;

    /// <summary>Whoever has needed so much of its road to hurt it must not lose by its last stand.</summary>
    private const float HadItsTime = 0.5f;

    private readonly HashSet<int> tricks = [];
    private bool hasShownTrick;

    /// <summary>The health that a blow can take.</summary>
    public float MostToLose => isBoss && !mAgent.isWorldBoss && !hasShownTrick && skillTriggerList.Exists(IsTrick)
        && WayDone < HadItsTime
        ? MathF.Max(0, mAgent.curHp - LastStand * mAgent.GetMaxHp())
        : float.MaxValue;

    private static bool IsTrick(TriggerBase trigger) => trigger.skillEntity.Trigger != SkillTriggerCondition.DEATH;

    /// <summary>What it does for the first time is named.</summary>
    private void ShowTrick(SkillLevelEntity skill)
    {
        if (!isBoss || mAgent.isWorldBoss || isDie || !tricks.Add(skill.SkillId))
            return;
        BossAttackTip.NameTrick(mAgent, skill);
        if (tricks.Count == 1)
            After(skill.SkillReleaseTime + SecondsToSee, EndLastStand);
    }

    /// <summary>A boss who would fall now uses its first skill at once. Until that has been seen, it is shielded.</summary>
    private void HoldOut()
    {
        if (MostToLose >= 1)
            return;
        if (tricks.Count == 0)
            skillTriggerList.Find(IsTrick)!.Strike();
        mAgent.isOpenShield = true;
    }

    private void EndLastStand()
    {
        hasShownTrick = true;
        mAgent.isOpenShield = Battle.bufferManager.HaveSameTypeBuff(mAgent.gpid, BuffType.Shield);
    }
}
