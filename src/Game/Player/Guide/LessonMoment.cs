namespace Sixways.Game.Player;

/// <summary>
/// When a lesson about a skill that is ready may begin. It takes every press, so it waits for a player who is busy with other skills, and
/// until the skill reaches somebody. If he has cast this one meanwhile it is left out, or waits for the next time if any hero would do.
/// Whoever lets his heroes cast by themselves is taught nothing.
/// </summary>
public static class LessonMoment
{
    /// <summary>In seconds of battle. Whoever lets others stand ready for so long isn't about to press them.</summary>
    private const float Idle = 2.5f;

    /// <summary>So long a lesson waits for more than a single stray, unless the player has been quicker before.</summary>
    private const float Patience = 2;

    private const float Glance = 0.1f;

    private static AgentManager Field => BattleManager.Instance.agentManager;

    /// <summary>All who can cast just now.</summary>
    public static IEnumerable<Agents> Ready => Casters.Where(agent => agent.agentController is AgentCasterController { CanAim: true });

    public static IEnumerable<Agents> Casters => Field.agentHeroList.Concat(Field.assistTowerHeroList);

    private static bool IsCasting =>
        JoystickBase.Current is not null || Casters.Any(agent => agent.agentController is AgentHeroController { onUseSpecialSkill: true });

    public static IEnumerator<Wait> Await(GuideTaskEntity lesson, BattleCastGuideInfo ready, Action begin)
    {
        // Since when the player has left all skills alone, and for how much longer a single stray is too few.
        var (idle, patience) = (0f, Patience);
        while (true)
        {
            yield return Wait.Seconds(Glance, TimeKind.Game);
            var hasCast = !GuideViewSkillDrag.CanCast(lesson, ready);
            var isForAnyHero = lesson.BattlePlayerId == 0;
            if (BaseGuideDataManager.Instance.IsEnd(lesson.Id) || (hasCast && !isForAnyHero))
                yield break;
            if (hasCast)
                patience = 0;
            var isBusy = hasCast || IsCasting || BattleManager.Instance.selfmotionBattle;
            idle = isBusy ? 0 : idle + Glance;
            var mayPressOthers = idle < Idle && Ready.Count() > 1;
            // Its words would stand on those of the boss.
            if (isBusy || mayPressOthers || BossAttackTip.IsShown || GuideViewSkillDrag.FindAim(lesson, ready) is not { } aim)
                continue;
            if (patience <= 0 || aim.IsGoodAim())
                break;
            patience -= Glance;
        }
        begin();
    }

    /// <summary>Whoever has pulled a skill onto somebody by himself needs no lesson in it, even if he fights this battle again.</summary>
    public static void OnLearnt(Agents caster)
    {
        var guides = BaseGuideDataManager.Instance;
        if (!guides.IsNetFetch())
            return;
        var battle = StoryManager.Instance.battleStoryChapterWaveEntity?.Key;
        foreach (var lesson in guides.GetTaskDic().Values.Where(guide => guide.BattleCastType == GuideBattleType.SkillCanCast))
        {
            // Who has something to say in a later battle says it there. The lesson that plays reports itself.
            var isLearnt = lesson.BattlePlayerId == 0 || (lesson.BattlePlayerId == caster.id && lesson.BattleStoryId == battle);
            if (isLearnt && lesson != guides.GetTaskData())
                guides.SendGuideTaskFinish(lesson);
        }
    }
}
