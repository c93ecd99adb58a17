namespace Sixways.Game.Story;

/// <summary>The map of the story: a road for each chapter, the tabs of the difficulties, and the way to the chaos story.</summary>
public sealed class StoryMapController : UIComponent
{
    private const string GUI_PATH = "StoryMapPanel";

    private SubTabs tabs = null!;
    private Label shceduleDescLab = null!;
    private MenuButton chaosStoryBtn = null!;
    private StoryPageCtrl pageCtrl = null!;
    private StoryTargetRewardCtrl storyTargetRewardCtrl = null!;
    private StoryBossCtrl bossCtrl = null!;
    private SceneObject wayHome = null!, wayOn = null!;
    private int tempLevel, goesOnAt;
    private bool isDoneHere;

    private static StoryManager Story => StoryManager.Instance;

    /// <summary>Opens the map on a difficulty, or on the first while that one is closed, and says why.</summary>
    public static StoryMapController Create(int level)
    {
        TellWhyClosed(level);
        var map = Create<StoryMapController>(GUI_PATH);
        map.Init(Story.IsOpenLevel(level) ? level : StoryKey.Normal);
        return map;
    }

    /// <summary>
    /// Opens the map and the waves of one level. The values are difficulty, chapter, level and wave, or the first ones. Zeros stand for the
    /// next battle: while that asks for a higher level, the map alone has others to offer, and a new road is seen first.
    /// </summary>
    public static StoryMapController Create(IReadOnlyList<int> functionValue)
    {
        var named = Value(0, StoryKey.Normal);
        var difficulty = named > 0 ? named : Story.DifficultyAhead;
        var map = Create(difficulty);
        if (named > 0 || !(Story.IsTooHigh(difficulty) || Story.IsAtNewRoad(difficulty)))
            map.OpenChapter(Value(1, 1), difficulty, Value(2, 1), Value(3, StoryWaveChooseController.FurthestWave));
        return map;

        int Value(int place, int fallback) => place < functionValue.Count ? functionValue[place] : fallback;
    }

    public override void OnResume()
    {
        base.OnResume();
        var hasMovedOn = Story.IsUnlockNewChapter;
        // A jump from a screen above may have led to another difficulty.
        Story.ChangeCurStoryChapterLevel(tempLevel);
        Story.SetLastDefaultChapter(Story.curMaxStoryChapterConfig);
        Redraw();
        if (hasMovedOn)
            pageCtrl.TurnTo(pageCtrl.OpenChapterId);
    }

    /// <summary>Whoever is met beside the road has fights for each day, and comes back after some hours.</summary>
    protected override void DrawState()
    {
        if (IsOnTop)
            bossCtrl.Show(tempLevel, pageCtrl.CurChapterID);
    }

    /// <summary>One hand points at a time, and a guide's comes first.</summary>
    protected override void OnLateFrame()
    {
        wayHome.Active = isDoneHere && !GuideManager.Instance.IsGuiding();
        wayOn.Active = goesOnAt > 0;
        if (goesOnAt > 0)
            wayOn.Transform.Position = wayOn.Transform.Position with { X = tabs.Tabs[goesOnAt - 1].Transform.Position.X };
    }

    private void Init(int level)
    {
        for (var difficulty = StoryKey.Normal; difficulty <= StoryKey.Hardest; difficulty++)
            tabs.Add(StoryNames.Difficulty(difficulty));
        chaosStoryBtn.Object.Active = GlobalConfig.Instance.chaosStorySwitch == 1;
        RedrawOn(OnProgress, SceneEvent.REFRESH_STORY_SCHEDULE);
        ShowDifficulty(level);
    }

    private void OnTab(int index) => ShowDifficulty(index + 1);

    private void ShowDifficulty(int level)
    {
        tempLevel = level;
        tabs.Index = level - 1;
        Story.ChangeCurStoryChapterLevel(level);
        Story.SetLastDefaultChapter(Story.curMaxStoryChapterConfig);
        pageCtrl.GotoChapter(pageCtrl.OpenChapterId);
        Redraw();
    }

    // While it is covered the map waits, so that the player sees the lord move on.
    private void OnProgress()
    {
        if (IsOnTop)
            Redraw();
    }

    private void Redraw()
    {
        foreach (var (index, tab) in tabs.Tabs.Index())
        {
            (tab.Locked, tab.Red) = (!Story.IsOpenLevel(index + 1), Story.CanGetRewardForLv(index + 1));
            if (index + 1 > StoryKey.Normal)
                tab.Object.GetOrAdd<HoverTip>().Text = LanguageTool.GetText("story_harder_pays");
        }
        shceduleDescLab.Text = Story.curMaxStoryChapterWaveConfig is { } next
            ? LanguageTool.GetText(LanguageConstant.PROCESS) + StoryNames.Battle(next.Key)
            : "";
        chaosStoryBtn.Locked = !Story.IsPassId(GlobalConfig.Instance.chaosStoryOpenCondition)
            || !GotoFucManager.Instance.IsLevelFull(WndType.ChaosStory);
        storyTargetRewardCtrl.UpdateState();
        bossCtrl.Show(tempLevel, pageCtrl.CurChapterID);
        // On the first road somebody at home always has the next thing to show.
        isDoneHere = TaskManager.Instance.CallsHome && Story.Standing.NextWave(StoryKey.Normal) is { } wave
            && wave.GetChapterId() == 1;
        // Whoever has won all of a difficulty is shown the first one that still waits for him.
        goesOnAt = Story.IsToWin(tempLevel) ? 0 : Story.DifficultyToWin;
        pageCtrl.Refresh();
    }

    private void OnPageTurned(int chapterId)
    {
        SetTitle(Story.GetChapterConfig(chapterId, tempLevel, 1) is { } first ? LanguageTool.GetText(first.RoadKey) : "");
        bossCtrl.Show(tempLevel, chapterId);
    }

    /// <summary>Who has not come so far, or not to that difficulty, is led to the level that he stands at.</summary>
    private void OpenChapter(int chapterId, int difficulty, int id, int waveId)
    {
        var level = Story.GetChapterConfig(chapterId, difficulty, id);
        if (!IsOpen(level))
            (level, waveId) = (Story.curMaxStoryChapterConfig, StoryWaveChooseController.FurthestWave);
        if (level is null || !IsOpen(level))
        {
            WeakTipCtrl.CreateTip(LanguageConstant.STORY_NOT_OPEN);
            return;
        }
        pageCtrl.GotoChapter(level.ChapterId);
        StoryWaveChooseController.Create(level, waveId);

        static bool IsOpen(StoryChapterEntity? row) => row is not null && Story.IsOpen(row.GetParentId(), 1);
    }

    private void OnClosedTab(int index) => TellWhyClosed(index + 1);

    private static void TellWhyClosed(int difficulty)
    {
        if (Story.IsOpenLevel(difficulty) || StoryStanding.ConditionOf(difficulty, GlobalConfig.Instance) is not var (wave, playerLevel))
            return;
        var level = StoryKey.LevelOf(wave);
        WeakTipCtrl.CreateTip(
            "pass_level_for_difficulty_tip", StoryNames.Level(level), StoryKey.Number(wave), playerLevel,
            StoryNames.Difficulty(StoryKey.Difficulty(level)));
    }

    private void OnChaosStory()
    {
        var condition = GlobalConfig.Instance.chaosStoryOpenCondition;
        if (Story.IsPassId(condition))
            GotoFucManager.Instance.GotoFunctionOfId(WndType.ChaosStory);
        else
            StoryMapChooseItem.TellToPass(StoryKey.LevelOf(condition));
    }
}
