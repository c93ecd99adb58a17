/*
 * Shows the waves of one story level, with one of them chosen, together with the star boxes,
 * rewards and action buttons. Create opens the screen and calls Init, which sets level and wave;
 * the drawing and the buttons read these two. A click on a row changes the wave and marks the
 * screen stale, and DrawState then draws everything from StoryManager. The level is also written
 * to StoryManager as the current one. The static createTip has to be set before Create, since Init
 * uses it up.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Story;

/// <summary>The waves of one story level and its star boxes. The chosen wave can be fought or swept.</summary>
public sealed partial class StoryWaveChooseController : UIComponent
{
    /// <summary>In place of a wave's number: the furthest one that is open.</summary>
    public const int FurthestWave = -1;

    private const string GUI_PATH = "StoryWaveChoosePanel";

    private Scenery scenery = null!;
    private UIEndlessList waveList = null!;
    private StoryStarBoxes boxes = null!;
    private Label chapterTitle = null!, levelName = null!, levelLimitLab = null!, descLab = null!, battleTitle = null!,
        freeLab = null!;
    private StoryCampLimitCtrl campLimitCtrl = null!;
    private UIEndlessList strays = null!, rewards = null!;
    private RewardRow firstRewards = null!, drops = null!;
    private SceneObject dayGift = null!;
    private KnapsackItemCtr dayGiftIcon = null!;
    private Badge firstTaken = null!;
    private Fact countLab = null!;
    private PriceButton fightBtn = null!, sweepBtn = null!, allSweepBtn = null!;
    private Button getRewardBtn = null!;
    private StoryChapterEntity level = null!;
    private StoryChapterWaveEntity wave = null!;

    static StoryWaveChooseController() => RunState.OnReset(() => createTip = false);

    /// <summary>The next chooser points at the button that brings what the player has come for.</summary>
    public static bool createTip { get; set; }

    private static StoryManager Story => StoryManager.Instance;

    private IReadOnlyList<StoryChapterWaveEntity> Waves => Story.GetWaveConfigByParentId(level.GetParentId());

    private int FightsLeft => Story.GetElitesStoryCount(wave);

    /// <summary>Opens a level whose first wave is open, in place of a chooser that is open already.</summary>
    public static StoryWaveChooseController Create(StoryChapterEntity level, int waveId = FurthestWave)
    {
        // The former chooser is looked up before the new one exists, so that Find cannot return
        // the new one. It is ended only afterwards, so that its OnDestroyed can find the successor
        // and leave the shared state alone.
        var former = UIManager.Find<StoryWaveChooseController>();
        var chooser = Create<StoryWaveChooseController>(GUI_PATH);
        former?.End();
        chooser.Init(level, waveId);
        return chooser;
    }

    public override void OnResume()
    {
        base.OnResume();
        Story.curChapterLevel = level.Level;
        Stale();
    }

    public override void RecoveryUI() => Stale();

    protected override void DrawState()
    {
        var isTooLow = PlayerInfo.Instance.Level < level.LevelLimit;
        levelLimitLab.Text = isTooLow ? LanguageTool.GetText("story_chapter_level_limit", level.LevelLimit) : "";
        (battleTitle.Text, descLab.Text) = (wave.GetWaveTitle(), wave.GetWaveDesc());
        waveList.Show(Waves, (StoryChapterWaveItem item, StoryChapterWaveEntity row) => item.Init(row, row == wave, Select));
        strays.Show(MonsterInfoCtrl.KindsIn(wave.Waves),
            (ItemPicture picture, MonsterEntity stray) => picture.Picture = $"monster_{stray.ModelId}");
        boxes.Init(level);
        ShowRewards();
        ShowActions();
    }

    /// <summary>A new level that a sweep or a reward has brought is celebrated as soon as their own popups are closed.</summary>
    protected override void OnFrame()
    {
        if (IsOnTop && !SVSceneManager.GetInstance().IsLoadingScene())
            GotoFucManager.Instance.DequeueFunc();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // What was set for a chooser that has taken this one's place stays.
        if (UIManager.Find<StoryWaveChooseController>() != null)
            return;
        createTip = PlayerInfo.Instance.IsDelay = false;
        StorySweepResultController.EndSearch();
    }

    private void Init(StoryChapterEntity row, int waveId)
    {
        // Has to come first: it sets the wave that the prices and the pointer below are taken
        // from.
        Show(row, waveId);
        // A refreshed schedule drops the player's choice and goes to the furthest open wave; the
        // two events further down only redraw and keep the choice.
        RedrawOn(() => SelectOpen(FurthestWave), SceneEvent.REFRESH_STORY_SCHEDULE);
        // Only the prices after the first are added, taken from the wave that is chosen on
        // opening.
        AddCostInfo(wave.CostInfo.Skip(1));
        RedrawOn(Stale, SceneEvent.ON_UPDATE_POWER, SceneEvent.NEW_DAY_UPDATE);
        // A wave with all stars can be swept, so the pointer goes to that button, and otherwise to
        // the fight.
        if (createTip)
            PointAt((Story.HasAllStars(wave) ? sweepBtn : fightBtn).Object);
        createTip = false;
    }

    private void Show(StoryChapterEntity row, int waveId)
    {
        // The level must be set before SelectOpen, because Waves looks the waves up by it.
        Story.curStoryChapterConfig = level = row;
        Story.curChapterLevel = row.Level;
        scenery.Picture = $"map_{row.Icon}";
        SetTitle(LanguageTool.GetText(row.RoadKey));
        (chapterTitle.Text, levelName.Text) = (row.GetTitle(), row.GetChapterName());
        // The description gives way to the camp limits, which are shown under the opposite
        // condition.
        descLab.Object.Active = row.RequireCamps.Count == 0;
        campLimitCtrl.Init(row);
        SelectOpen(waveId);
    }

    private static void PointAt(SceneObject button) => WeakGuidePoint.Create(button, button).SetArrow(WeakGuidePoint.Glow);

    private void SelectOpen(int waveId)
    {
        // Stops at the first locked wave, so an open one behind it does not count: with 1, 2 and 4
        // open, the furthest is 2.
        var open = Waves.TakeWhile(row => Story.IsOpen(row.Key)).ToList();
        // A wave asked for by its id that is not among the open ones falls back to the first wave,
        // not to the furthest. The level needs at least one wave.
        Select((waveId == FurthestWave ? open.LastOrDefault() : open.Find(row => row.Id == waveId)) ?? Waves[0]);
        // Drawn at once instead of only marked stale, so that the list holds this level's rows
        // before it is moved.
        DrawNow();
        // Ids are taken to run from 1 without gaps, so wave 3 is row 2 of the list.
        waveList.RepositionNow(wave.Id - 1);
    }

    private void Select(StoryChapterWaveEntity row)
    {
        wave = row;
        Stale();
    }

    private void ShowRewards()
    {
        var isPassed = Story.IsPassId(wave.Key);
        firstTaken.Object.Active = isPassed;
        firstRewards.Show(wave.FirstRewardInfo);
        firstRewards.Grey = isPassed;
        rewards.Show(wave.RewardInfo, (KnapsackItemCtr icon, RewardInfo reward) => icon.Init(reward));
        // A drop that is not found gives an empty row.
        var possible = Story.GetDropEntityById(wave.RewardDropId)?.DropInfo ?? [];
        // Only the kinds are passed on, without amounts.
        drops.Show(possible.Select(drop => new RewardInfo { Type = drop.Type }));
    }

    private void ShowActions()
    {
        var hasFights = FightsLeft > 0;
        Func<int, long> owned = item => KnapsackManager.Instance.GetItemNum(item);
        // Without all stars there is no sweep to pay for, so the grey buttons are given an endless
        // supply and their price does not count as short.
        var forSweeps = Story.HasAllStars(wave) ? owned : _ => long.MaxValue;
        (fightBtn.Object.Active, fightBtn.Grey) = (hasFights, PlayerInfo.Instance.Level < level.LevelLimit);
        sweepBtn.Object.Active = allSweepBtn.Object.Active = hasFights;
        // Fighting and claiming take turns in the same screen: while fights are left the fight and
        // sweep buttons show, and after the last one only this button does.
        getRewardBtn.Object.Active = !hasFights;
        freeLab.Object.Active = !Story.IsCost(wave);
        sweepBtn.Grey = allSweepBtn.Grey = !Story.HasAllStars(wave);
        sweepBtn.Show(wave.CostInfo, 1, forSweeps);
        // At least 1, so that with no fights left the price is that of one sweep and not of none.
        allSweepBtn.Show(wave.CostInfo, Math.Max(FightsLeft, 1), forSweeps);
        fightBtn.ShowFight(Story.PriceOf(wave), wave.CostInfo);
        (getRewardBtn.Text, getRewardBtn.Kind) = Story.IsRevChapterReward(wave)
            ? (LanguageTool.GetText("reset_label"), ButtonKind.Main)
            : (LanguageTool.GetText("get_reward"), ButtonKind.Claim);
        // The button first claims the reward and, once that is taken, offers the reset. Only the
        // reset can be grey, when none is left.
        getRewardBtn.Grey = Story.IsRevChapterReward(wave) && Story.GetElitesResetCount(wave) < 1;
        dayGift.Active = !hasFights && !Story.IsRevChapterReward(wave);
        if (wave.MaxCountReward is [var gift, ..])
            dayGiftIcon.Init(gift);
        (countLab.Text, countLab.Value) = hasFights
            ? (LanguageTool.GetText("challenge_count_lab"), $"{FightsLeft}/{wave.FightCount}")
            : (LanguageTool.GetText("reset_count_lab"), $"{Math.Max(0, Story.GetElitesResetCount(wave))}/{Story.ResetsAllowed}");
    }
}
