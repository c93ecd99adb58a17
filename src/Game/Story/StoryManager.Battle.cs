namespace Sixways.Game.Story;

// What a battle needs to know of the story.
public sealed partial class StoryManager
{
    /// <summary>The first lessons end here, or at this level at the latest.</summary>
    private const int BattleAfterLessons = 110301, LastLevelOfLessons = 9;

    private bool endsRoad;

    /// <summary>Nothing is left to win in the level of the last battle.</summary>
    public bool IsLevelWon => battleStoryChapterWaveEntity is { } last
        && Rows.WavesOf(last.ParentId).All(wave => IsPassId(wave.Key));

    /// <summary>The last battle was one of the road on which everything is learnt.</summary>
    public bool IsOnFirstRoad =>
        battleStoryChapterWaveEntity is { } last && last.GetDifficult() == StoryKey.Normal && last.GetChapterId() == 1;

    /// <summary>The next battle of the road, unless it asks for a higher level, or for tickets that the player lacks.</summary>
    public StoryChapterWaveEntity? BattleAhead => IsToWin(DifficultyAhead) && !IsTooHigh(DifficultyAhead)
        && Standing.NextWave(DifficultyAhead) is { } next && IsInReach(next) ? next : null;

    /// <summary>The last battle was the end of a road, for the first time. The way on leads over the map.</summary>
    public bool HasWonRoad => endsRoad && battleStoryChapterWaveEntity is { } last && IsPassId(last.Key);

    private void OnSettled(JsonValue result)
    {
        WQMsgDispatcher.FireMsg(SceneEvent.REFRESH_STORY_SCHEDULE);
        if (HasWonRoad)
            GotoFucManager.Instance.EnqueueFunc(() => RoadWonCtrl.Create(Rows.Levels[battleStoryChapterWaveEntity!.ParentId]));
    }

    private BattlePlan PlanOf(StoryChapterWaveEntity wave)
    {
        var next = NextAfter(wave);
        endsRoad = Rows.IsEndOfRoad(wave) && !IsPassId(wave.Key);
        return BattlePlan.Story(wave) with
        {
            Title = wave.GetWaveTitle(),
            Advice = LanguageManager.GetInstance().FindText($"chapter_wave_{wave.Key}_advice") ?? "",
            Costs = PriceOf(wave),
            CostsAgain = wave.CostInfo,
            Stock = KnapsackType.Power,
            Names = [("id", wave.Id), ("parentId", wave.ParentId)],
            BarredHeroes = [.. Rows.Levels[wave.ParentId].RequireCamps.SelectMany(HeroManager.Instance.GetCampHeroKeysByCamp)],
            NewMonsterId = IsPassId(wave.Key) ? 0 : wave.NewMonsterId,
            Again = () => EnterIfPossible(wave),
            IsWonBefore = IsPassId(wave.Key),
            IsLesson = IsLesson(wave),
            HasMore = () => GetElitesStoryCount(wave) > 0,
            Next = () => (next ?? NextLevelAfter(wave)) is { } battle && IsInReach(battle)
                ? new(() => EnterIfPossible(battle)) { Costs = PriceOf(battle), CostsAgain = battle.CostInfo }
                : null,
            Settled = OnSettled,
            Page = endsRoad ? new((int)WndType.Copy, wave.GetDifficult())
                : new((int)WndType.Copy, wave.GetDifficult(), wave.GetChapterId(), wave.GetLevelId()),
            WayToRetry = (new((int)WndType.Copy, Rows.Levels[wave.ParentId].Level, wave.GetChapterId(), wave.GetLevelId(), wave.Id),
                StoryNames.Level(wave.ParentId)),
        };
    }

    /// <inheritdoc cref="StoryTables.NextToWin"/>
    private StoryChapterWaveEntity? NextAfter(StoryChapterWaveEntity wave) => StoryTables.NextToWin(
        wave, Rows.WavesOf(wave.ParentId).Where(later => later.Id > wave.Id), row => Standing.Stars(row.ParentId, row.Id),
        GetElitesStoryCount);

    /// <summary>
    /// Its first battle, if it is still to be won. The first lessons lead home, where more heroes wait, and a new road is seen first.
    /// </summary>
    private StoryChapterWaveEntity? NextLevelAfter(StoryChapterWaveEntity wave) =>
        !HasWonRoad && Rows.LevelAfter(wave.ParentId) is { } level && level.LevelLimit <= PlayerInfo.Instance.Level
        && Rows.Wave(level.GetParentId(), 1) is { Key: >= BattleAfterLessons } first && IsOpen(first.Key) && !IsPassId(first.Key)
            ? first : null;

    /// <summary>What the next fight takes; nothing while it is free.</summary>
    public IReadOnlyList<BaseEntity.Types.CostInfo> PriceOf(StoryChapterWaveEntity wave) => IsCost(wave) ? wave.CostInfo : [];

    /// <summary>A boss asks for no tickets until it is beaten.</summary>
    private bool IsInReach(StoryChapterWaveEntity wave) => !IsCost(wave) || KnapsackManager.Instance.IsInReach(wave.CostInfo);

    private bool IsLesson(StoryChapterWaveEntity wave) => GuideManager.Instance.IsGuide()
        && PlayerInfo.Instance.Level <= LastLevelOfLessons && !IsOpen(BattleAfterLessons)
        && StoryKey.Difficulty(wave.ParentId) == StoryKey.Normal;

    /// <summary>Straight to the line-up of the next battle, or to the page that says why not.</summary>
    public void GoOn()
    {
        if (BattleAhead is { } next)
            EnterIfPossible(next);
        else
            GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, StoryJumps.NextBattle);
    }

    public void EnterIfPossible(StoryChapterWaveEntity wave)
    {
        if (GetElitesStoryCount(wave) < 1)
            WeakTipCtrl.Refuse(Refused.NoAttemptsLeft);
        else if (!IsCost(wave) || KnapsackManager.Instance.IsItemEnoughWithTip(wave.CostInfo))
            EnterBattle(wave);
    }
}
