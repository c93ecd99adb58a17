namespace Sixways.Game.Battle;

// A boss of the road shows what it can do before it falls, however many skills have been kept for it.
public partial class AgentMonsterController
{
    /// <summary>
    /// With this share of its health, or half of what a rush has left it, it holds out until a trick has been seen. No skill waits
    /// until less is left. Whoever is struck down so far in no time shows one before.
    /// </summary>
    private const float LastStand = 0.3f, FirstStand = 0.6f;

    private const float SecondsToSee = 1.8f;

    /// <summary>Whoever has needed so much of its road to hurt it must not lose by its stands.</summary>
    private const float HadItsTime = 0.5f, HadSomeTime = 0.25f;

    private readonly HashSet<int> named = [], seen = [];
    private float stand = LastStand;
    private int tricksToShow = 1;
    private bool isRushed, isShowingTrick, owesTrick, isSpoilt, hasSpoilt;

    /// <summary>The health that a blow can take.</summary>
    public float MostToLose => isBoss && !mAgent.isWorldBoss && tricksToShow > 0 && skillTriggerList.Exists(IsTrick)
        && WayDone < HadItsTime
        ? MathF.Max(0, mAgent.curHp - stand * mAgent.GetMaxHp())
        : float.MaxValue;

    /// <summary>
    /// The share of its health at which its shield comes, however few hits that takes: 1 when it comes now, 0 when only hits count.
    /// </summary>
    public float ShieldComesAt =>
        NextTrick is not TriggerBeAttck { GivesShield: true } ? 0
        : owesTrick ? 1
        : seen.Count > 0 || MostToLose == float.MaxValue ? 0
        : !isRushed && WayDone < HadSomeTime ? FirstStand
        : skillTriggerList.OfType<TriggerUnderBlood>().Any(other => other.ComesBefore(stand)) ? 0
        : stand;

    /// <summary>What it does when it has to show something: what nobody has seen, or what it can repeat.</summary>
    private TriggerBase? NextTrick =>
        skillTriggerList.Find(trigger => IsTrick(trigger) && !seen.Contains(trigger.skillEntity.SkillId)
            && trigger is not TriggerBeAttck { IsShielding: true })
        ?? skillTriggerList.Find(static trigger => trigger is TriggerIntervalTime);

    /// <summary>Its trick lasts for as long as a stand.</summary>
    private bool ShieldsItself => skillTriggerList.Exists(static trigger => trigger is TriggerBeAttck { GivesShield: true });

    private static bool IsTrick(TriggerBase trigger) => trigger.skillEntity.Trigger != SkillTriggerCondition.DEATH;

    /// <summary>
    /// What it does for the first time is named. While something holds it, little comes of it: the first trick is done again then.
    /// </summary>
    private void ShowTrick(SkillLevelEntity skill)
    {
        if (!isBoss || mAgent.isWorldBoss || isDie)
            return;
        if (named.Add(skill.SkillId))
            BossAttackTip.NameTrick(mAgent, skill);
        if (mAgent.DebuffState())
        {
            owesTrick |= seen.Count == 0;
            return;
        }
        seen.Add(skill.SkillId);
        if (!isShowingTrick)
            Show(skill.SkillReleaseTime);
    }

    /// <summary>A boss who would lose too much now is shielded until a trick has been seen.</summary>
    private void HoldOut()
    {
        var share = mAgent.curHp / mAgent.GetMaxHp();
        if (!isRushed && seen.Count == 0 && share <= FirstStand && WayDone < HadSomeTime && MostToLose < float.MaxValue)
        {
            isRushed = owesTrick = true;
            tricksToShow += ShieldsItself ? 0 : 1;
        }
        if (MostToLose >= 1)
            return;
        owesTrick |= !isShowingTrick;
        mAgent.isOpenShield = true;
    }

    /// <summary>
    /// It uses a skill at once, if there is one that nobody has seen or that it can repeat, but not while something holds it. A shield that
    /// is up is seen already: another one would only take as many blows anew.
    /// </summary>
    private void PayTrick()
    {
        isSpoilt |= isShowingTrick && !hasSpoilt && mAgent.DebuffState();
        if (!owesTrick || isShowingTrick || mAgent.DebuffState())
            return;
        owesTrick = false;
        if (NextTrick is { } trick)
            trick.Strike();
        else
            Show(0);
    }

    private void Show(float windUp)
    {
        isShowingTrick = true;
        After(windUp + SecondsToSee, EndStand);
    }

    private void EndStand()
    {
        isShowingTrick = false;
        if (isSpoilt)
        {
            // Whoever was held meanwhile shows it again, but only once.
            (isSpoilt, hasSpoilt, owesTrick) = (false, true, true);
            seen.Clear();
        }
        else
        {
            tricksToShow--;
        }
        stand = MathF.Min(LastStand, mAgent.curHp / mAgent.GetMaxHp() / 2);
        mAgent.isOpenShield = Battle.bufferManager.HaveSameTypeBuff(mAgent.gpid, BuffType.Shield);
    }
}
