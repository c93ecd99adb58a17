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
    private int tempLevel;

    private static StoryManager Story => StoryManager.Instance;

    /// <summary>Opens the map on a difficulty, or on the first while that one is closed, and says why.</summary>
    public static StoryMapController Create(int level)
    {
        TellWhyClosed(level);
        var map = Create<StoryMapController>(GUI_PATH);
        map.Init(Story.IsOpenLevel(level) ? level : StoryKey.Normal);
        return map;
    }

    /// <summary>Opens the map and the waves of one level. The values are difficulty, chapter, level and wave, or the first ones.</summary>
    public static StoryMapController Create(IReadOnlyList<int> functionValue)
    {
        var map = Create(Value(0, StoryKey.Normal));
        map.OpenChapter(Value(1, 1), Value(2, 1), Value(3, StoryWaveChooseController.FurthestWave));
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
            (tab.Locked, tab.Red) = (!Story.IsOpenLevel(index + 1), Story.CanGetRewardForLv(index + 1));
        shceduleDescLab.Text = Story.curMaxStoryChapterWaveConfig is { } next
            ? LanguageTool.GetText(LanguageConstant.PROCESS) + StoryNames.Battle(next.Key)
            : "";
        chaosStoryBtn.Locked = !Story.IsPassId(GlobalConfig.Instance.chaosStoryOpenCondition)
            || !GotoFucManager.Instance.IsLevelFull(WndType.ChaosStory);
        storyTargetRewardCtrl.UpdateState();
        bossCtrl.Show(tempLevel, pageCtrl.CurChapterID);
        pageCtrl.Refresh();
    }

    private void OnPageTurned(int chapterId)
    {
        SetTitle(Story.GetChapterConfig(chapterId, tempLevel, 1) is { } first ? LanguageTool.GetText(first.RoadKey) : "");
        bossCtrl.Show(tempLevel, chapterId);
    }

    private void OpenChapter(int chapterId, int id, int waveId)
    {
        if (Story.GetChapterConfig(chapterId, tempLevel, id) is not { } level || !Story.IsOpen(level.GetParentId(), 1))
        {
            WeakTipCtrl.CreateTip(LanguageConstant.STORY_NOT_OPEN);
            return;
        }
        pageCtrl.GotoChapter(chapterId);
        StoryWaveChooseController.Create(level, waveId);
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
