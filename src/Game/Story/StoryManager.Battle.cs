namespace Sixways.Game.Story;

// What a battle needs to know of the story.
public sealed partial class StoryManager
{
    private static void AnnounceProgress(JsonValue result) => WQMsgDispatcher.FireMsg(SceneEvent.REFRESH_STORY_SCHEDULE);

    private BattlePlan PlanOf(StoryChapterWaveEntity wave) => BattlePlan.Story(wave) with
    {
        Title = wave.GetWaveTitle(),
        Costs = IsCost(wave) ? wave.CostInfo : [],
        Stock = KnapsackType.Power,
        Names = [("id", wave.Id), ("parentId", wave.ParentId)],
        BarredHeroes = [.. Rows.Levels[wave.ParentId].RequireCamps.SelectMany(HeroManager.Instance.GetCampHeroKeysByCamp)],
        NewMonsterId = IsPassId(wave.Key) ? 0 : wave.NewMonsterId,
        Again = () => EnterIfPossible(wave),
        HasMore = () => GetElitesStoryCount(wave) > 0,
        Next = Rows.Wave(wave.ParentId, wave.Id + 1) is { } next ? () => EnterIfPossible(next) : null,
        Settled = AnnounceProgress,
        Page = new((int)WndType.Copy, Rows.Levels[wave.ParentId].Level, wave.GetChapterId(), wave.GetLevelId()),
    };

    private void EnterIfPossible(StoryChapterWaveEntity wave)
    {
        if (GetElitesStoryCount(wave) < 1)
            WeakTipCtrl.Refuse(Refused.NoAttemptsLeft);
        else if (!IsCost(wave) || KnapsackManager.Instance.IsItemEnoughWithTip(wave.CostInfo))
            EnterBattle(wave);
    }
}
