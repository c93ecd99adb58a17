namespace Sixways.Game.Battle;

// A boss of the road shows what it can do before it falls, however many skills have been kept for it.
public partial class AgentMonsterController
{
    /// <summary>
    /// With this share of its health it holds out until a trick has been seen. No skill waits until less is left. Whoever is struck down so
    /// far in no time does so twice.
    /// </summary>
    private const float LastStand = 0.3f, FirstStand = 0.6f;

    private const float SecondsToSee = 1.5f;

    /// <summary>Whoever has needed so much of its road to hurt it must not lose by its stands.</summary>
    private const float HadItsTime = 0.5f, HadSomeTime = 0.25f;

    private readonly HashSet<int> tricks = [];
    private int tricksToShow = 1;
    private bool isShowingTrick;

    /// <summary>The health that a blow can take.</summary>
    public float MostToLose => isBoss && !mAgent.isWorldBoss && tricksToShow > 0 && skillTriggerList.Exists(IsTrick)
        && WayDone < HadItsTime
        ? MathF.Max(0, mAgent.curHp - (IsRushed ? FirstStand : LastStand) * mAgent.GetMaxHp())
        : float.MaxValue;

    /// <summary>It has hardly left its gate, and shown nothing.</summary>
    private bool IsRushed => tricks.Count == 0 && WayDone < HadSomeTime;

    private static bool IsTrick(TriggerBase trigger) => trigger.skillEntity.Trigger != SkillTriggerCondition.DEATH;

    /// <summary>What it does for the first time is named.</summary>
    private void ShowTrick(SkillLevelEntity skill)
    {
        if (!isBoss || mAgent.isWorldBoss || isDie)
            return;
        if (tricks.Add(skill.SkillId))
            BossAttackTip.NameTrick(mAgent, skill);
        if (!isShowingTrick)
            Show(skill.SkillReleaseTime);
    }

    /// <summary>
    /// A boss who would lose too much now uses a skill at once, if there is one that it hasn't shown. Until that has been seen, it is
    /// shielded.
    /// </summary>
    private void HoldOut()
    {
        if (MostToLose >= 1)
            return;
        if (IsRushed)
            tricksToShow++;
        if (!isShowingTrick)
        {
            if (skillTriggerList.Find(trigger => IsTrick(trigger) && !tricks.Contains(trigger.skillEntity.SkillId)) is { } trick)
                trick.Strike();
            else
                Show(0);
        }
        mAgent.isOpenShield = true;
    }

    private void Show(float windUp)
    {
        isShowingTrick = true;
        After(windUp + SecondsToSee, EndStand);
    }

    private void EndStand()
    {
        (isShowingTrick, tricksToShow) = (false, tricksToShow - 1);
        mAgent.isOpenShield = Battle.bufferManager.HaveSameTypeBuff(mAgent.gpid, BuffType.Shield);
    }
}
