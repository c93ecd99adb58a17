namespace Sixways.Game.Player;

/// <summary>
/// When a lesson about a skill that is ready may begin. It takes every press, so it waits for a player who is busy with other skills, and
/// until the skill reaches somebody. It is left out if he has cast this one meanwhile.
/// </summary>
public static class LessonMoment
{
    /// <summary>In seconds of battle. Whoever lets others stand ready for so long isn't about to press them.</summary>
    private const float Idle = 2.5f;

    private const float Glance = 0.1f;

    private static AgentManager Field => BattleManager.Instance.agentManager;

    /// <summary>All who can cast just now.</summary>
    public static IEnumerable<Agents> Ready => Casters.Where(agent => agent.agentController is AgentCasterController { CanAim: true });

    private static IEnumerable<Agents> Casters => Field.agentHeroList.Concat(Field.assistTowerHeroList);

    private static bool IsCasting =>
        JoystickBase.Current is not null || Casters.Any(agent => agent.agentController is AgentHeroController { onUseSpecialSkill: true });

    public static IEnumerator<Wait> Await(GuideTaskEntity lesson, Action begin)
    {
        var idle = 0f;
        do
        {
            yield return Wait.Seconds(Glance, TimeKind.Game);
            if (!GuideViewSkillDrag.CanCast(lesson))
                yield break;
            idle = IsCasting ? 0 : idle + Glance;
        }
        while (idle == 0 || (idle < Idle && Ready.Count() > 1) || !GuideViewSkillDrag.HasTarget(lesson));
        begin();
    }

    /// <summary>Whoever has pulled a skill onto somebody by himself needs no lesson in it, in this battle or a later one.</summary>
    public static void OnLearnt(Agents caster)
    {
        if (GuideManager.Instance.IsGuiding() || !BaseGuideDataManager.Instance.IsNetFetch())
            return;
        foreach (var guide in BaseGuideDataManager.Instance.GetTaskDic().Values)
        {
            if (guide.BattleCastType == GuideBattleType.SkillCanCast && guide.BattlePlayerId == caster.id)
                BaseGuideDataManager.Instance.SendGuideTaskFinish(guide);
        }
    }
}
