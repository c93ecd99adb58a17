namespace Sixways.Game.Player;

/// <summary>The one rule by which guides are chosen, and the one by which their steps follow each other.</summary>
public static class GuideChoice
{
    /// <summary>One that speaks for a new level comes before all others; else the lowest id does.</summary>
    public static GuideTaskEntity? Next(IEnumerable<GuideTaskEntity> guides, GuideMoment now)
    {
        var known = guides.ToList();
        return known.Where(guide => MayPlay(guide, now) && IsItsTurn(guide, now, known) && IsItsMoment(guide, now))
            .OrderBy(guide => guide.Type != TaskType.Gupgrade).ThenBy(guide => guide.Id).FirstOrDefault();
    }

    /// <summary>
    /// The number of the step that follows, or null at the guide's end. Steps that make no sense here are passed over.
    /// </summary>
    /// <param name="counter">The step before, or what a choice has set in its place; -1 before the first.</param>
    /// <param name="lastReported">The guide that was reported last since the login, or -1.</param>
    public static int? NextStep(
        IReadOnlyDictionary<int, GuideStepEntity> steps, GuideStepEntity? done, int counter, bool inBattle, int lastReported)
    {
        // A guide whose steps lead in a circle must end, too.
        for (var passed = 0; passed <= steps.Count; passed++)
        {
            counter = done?.GetGameIntByKey("skipToStep") is > 0 and var jump ? jump : counter + 1;
            if (!steps.TryGetValue(counter, out var step))
                return null;
            if (!IsPassedOver(step, inBattle, lastReported))
                return counter;
            done = step;
        }
        return null;
    }

    private static bool IsPassedOver(GuideStepEntity step, bool inBattle, int lastReported) =>
        (step.Action != 0 && step.Action == lastReported) || step.Start switch
        {
            GuideStart.GbattlePass => inBattle,
            GuideStart.GscenePass => !inBattle,
            GuideStart.GnotReLogin => lastReported != -1,
            _ => false,
        };

    private static bool MayPlay(GuideTaskEntity guide, GuideMoment now) =>
        (!now.Ended.Contains(guide.Id) || GuideManager.IsLoopType(guide.Type))
        && !now.Played.Contains(guide.Id)
        && (guide.Type != TaskType.GstoryLimit || !now.IsWon(guide.BattleStoryId));

    /// <summary>What the guide asks of the player, wherever he is.</summary>
    private static bool IsItsTurn(GuideTaskEntity guide, GuideMoment now, List<GuideTaskEntity> known) =>
        guide.IsLevel(now.Level)
        && (guide.StoryId < 1 || now.IsOpen(guide.StoryId))
        && guide.IsMainLineId(now.MainQuest)
        && guide.BagItemInfo.All(item => now.Holds(guide, item))
        && (guide.PreGuideId < 1 || now.Ended.Contains(guide.PreGuideId) || !known.Exists(other => other.Id == guide.PreGuideId));

    private static bool IsItsMoment(GuideTaskEntity guide, GuideMoment now)
    {
        if (guide.Type == TaskType.Gupgrade)
            return now.IsLevelShown && guide.Level == now.Level;
        if (!GuideManager.IsBattleType(guide.Type))
            return now.InTown && now.IsQuiet;
        if (now.InTown)
            return guide.BattleCastType == GuideBattleType.FinishBattle && guide.Page == GuideMoment.TownPage && Answers(guide, now);
        return now.Event is not null && IsInBattle(guide, now) && Answers(guide, now);
    }

    private static bool IsInBattle(GuideTaskEntity guide, GuideMoment now)
    {
        if (guide.BattleType == 0)
            return true;
        if (guide.BattleType != (int)now.Battle)
            return false;
        if (now.Battle != BattleType.PveInstance)
            return true;
        // What helps to win a battle is not told after it has been won.
        var isUseful = guide.BattleCastType == GuideBattleType.FinishBattle || (guide.BattleStoryId > 0 && !now.IsWon(guide.BattleStoryId));
        return isUseful && IsFought(guide.StoryId) && IsFought(guide.BattleStoryId);

        bool IsFought(int wave) => wave < 1 || wave == now.Wave;
    }

    private static bool Answers(GuideTaskEntity guide, GuideMoment now)
    {
        if (now.Event is not { } happened)
            return now.InTown && (guide.BattleStoryId < 1 || now.IsWon(guide.BattleStoryId));
        return (guide.BattleCastType == GuideBattleType.DefaultType || guide.BattleCastType == happened.CastType)
            && (guide.BattleResult == 0 || guide.BattleResult == happened.BattleResult)
            && (guide.BattleSkillId == 0
                || (guide.BattleSkillId == happened.SkillId && now.Casters.GetValueOrDefault(guide.Id) != happened.InstanceId))
            && (happened.CastType != GuideBattleType.PlayerDeath || guide.BattlePlayerId == 0 || guide.BattlePlayerId == happened.PlayerId);
    }
}
