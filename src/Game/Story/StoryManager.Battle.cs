/*
 * Turns a wave into the BattlePlan that its battle runs on. EnterBattle hands PlanOf's result to
 * BattleManager, and the plan's Again and Next come back through EnterIfPossible, which checks
 * attempts and cost anew before each further fight.
 */
namespace Sixways.Game.Story;

// What a battle needs to know of the story.
public sealed partial class StoryManager
{
    /// <summary>The first lessons end here, or at this level at the latest.</summary>
    private const int BattleAfterLessons = 110301, LastLevelOfLessons = 9;

    /// <summary>What the next fight takes; nothing while it is free.</summary>
    public IReadOnlyList<BaseEntity.Types.CostInfo> PriceOf(StoryChapterWaveEntity wave) => IsCost(wave) ? wave.CostInfo : [];

    private static void AnnounceProgress(JsonValue result) => WQMsgDispatcher.FireMsg(SceneEvent.REFRESH_STORY_SCHEDULE);

    /// <summary>
    /// Title, costs and barred heroes are settled when the plan is made. Next relies on the waves
    /// of a level being numbered in steps of one: after wave 2 it looks for wave 3, and it is null
    /// when there is none.
    /// </summary>
    private BattlePlan PlanOf(StoryChapterWaveEntity wave) => BattlePlan.Story(wave) with
    {
        Title = wave.GetWaveTitle(),
        Costs = PriceOf(wave),
        Stock = KnapsackType.Power,
        Names = [("id", wave.Id), ("parentId", wave.ParentId)],
        BarredHeroes = [.. Rows.Levels[wave.ParentId].RequireCamps.SelectMany(HeroManager.Instance.GetCampHeroKeysByCamp)],
        NewMonsterId = IsPassId(wave.Key) ? 0 : wave.NewMonsterId,
        Again = () => EnterIfPossible(wave),
        IsLesson = IsLesson(wave),
        Next = Rows.Wave(wave.ParentId, wave.Id + 1) is { } next ? () => EnterIfPossible(next) : null,
        Settled = AnnounceProgress,
        Page = new((int)WndType.Copy, wave.GetDifficult(), wave.GetChapterId(), wave.GetLevelId()),
    };

    /// <summary>
    /// All conditions must hold, so reaching level 10 or opening wave 110301 ends the lessons, even
    /// while the guide is on.
    /// </summary>
    private bool IsLesson(StoryChapterWaveEntity wave) => GuideManager.Instance.IsGuide()
        && PlayerInfo.Instance.Level <= LastLevelOfLessons && !IsOpen(BattleAfterLessons)
        && StoryKey.Difficulty(wave.ParentId) == StoryKey.Normal;

    private void EnterIfPossible(StoryChapterWaveEntity wave)
    {
        // The count can fall below 0. Attempts come before cost, and a free wave skips the
        // knapsack check together with its tip.
        if (GetElitesStoryCount(wave) < 1)
            WeakTipCtrl.Refuse(Refused.NoAttemptsLeft);
        else if (!IsCost(wave) || KnapsackManager.Instance.IsItemEnoughWithTip(wave.CostInfo))
            EnterBattle(wave);
    }
}
