/*
 * Drives the carousel from two numbers: copySort, the chosen chapter, and currDifficultySort, the
 * chosen difficulty. Clicks, swipes and arrows all end in Turn, which moves the items and marks
 * the screen stale; DrawState then reads the rows anew through RowAt and currConfig. The buttons
 * for line-up, team list and room act on currConfig, and do nothing while it is null.
 */
namespace Sixways.Game.Teams;

/// <summary>The team chapters pass by as on a carousel; with the one in the middle the player opens a room, or looks for others'.</summary>
public sealed class TeamChapterController : UIComponent
{
    private const float LeastSwipe = 50;

    private TeamChapterItem[] TeamCopyItemList = [];
    private SceneObject bgClick = null!;
    private Label difficulty = null!, openTime = null!, battleCount = null!;
    private RewardRow rewardGrid = null!;
    private Button createBtn = null!;
    private int copySort, currDifficultySort;
    private bool isMoveItem;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    /// <summary>The easiest row of the chosen chapter.</summary>
    private TeamChapterEntity? Chapter => RowAt(0);

    /// <summary>The chosen chapter at the chosen difficulty.</summary>
    private TeamChapterEntity? currConfig => Chapter is { } chapter && Teams.GetDifficulty(chapter.Id) is { Count: > 0 } difficulties
        ? Teams.GetTeamChapterEntityByDifficulty(chapter.Id, difficulties[currDifficultySort % difficulties.Count])
        : null;

    [Function(WndType.TeamCopy), Function(WndType.TeamEmbattle), Function(WndType.TeamReady)]
    public static TeamChapterController Create() => Create<TeamChapterController>("TeamChapterPanel");

    /// <summary>
    /// Only the direction counts, so a click never turns by more than one place, and one on the
    /// middle chapter (offset 0) does nothing.
    /// </summary>
    internal void Choose(int offset)
    {
        if (offset != 0)
            Turn(Math.Sign(offset));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Teams.TeamCopyListSort();
        foreach (var (position, item) in TeamCopyItemList.Index())
            item.Place(position);
        // The chapters cover most of the zone, and a swipe may begin on one of them.
        foreach (var zone in TeamCopyItemList.Select(item => item.Object.Below<PictureCard>()!.Object).Append(bgClick))
            ClickListener.Of(zone).SetPress(OnPress);
        RedrawOn(Stale, SceneEvent.NEW_DAY_UPDATE);
    }

    protected override void DrawState()
    {
        foreach (var item in TeamCopyItemList)
        {
            if (RowAt(item.Offset) is { } row)
                item.SetInfo(row);
        }
        if (currConfig is not { } config)
            return;
        // Clamped, so that a count above the limit shows 0 left and not a negative number.
        var (isOpen, left) =
            (Teams.IsOpenTime(config), Math.Max(0, config.AwardCountLimit - Teams.GetTeamChapterAwardCountInfo(config.Id)));
        difficulty.Text = LanguageTool.GetText(
            "team_copy_open_level", LanguageTool.GetText($"team_copy_difficulty_{config.Difficulty}"), config.OpenLevel);
        difficulty.Colour = PlayerInfo.Instance.Level < config.OpenLevel
            ? Palette.Bad
            : GameUtil.GetQualityColor(config.Difficulty + 1).Readable();
        openTime.Text = $"{LanguageTool.GetText("team_copy_open_time_lab")} {GameUtil.SetOpenWeek(config.OpenTime)}";
        battleCount.Text = LanguageTool.GetText("team_copy_desc", $"{left}/{config.AwardCountLimit}");
        // While the chapter is closed, the rewards are those of its easiest row, whatever
        // difficulty is chosen. Chapter can't be null here, since currConfig would be null too.
        rewardGrid.Show((isOpen ? config : Chapter!).ShowReward);
        createBtn.Grey = !isOpen || PlayerInfo.Instance.Level < config.OpenLevel;
        createBtn.Text = LanguageTool.GetText(isOpen ? "team_copy_create_team" : "team_copy_un_open");
    }

    /// <summary>
    /// copySort is never wrapped and may go below zero, and % keeps the sign in C#, hence the
    /// second step. With 4 chapters, copySort 0 and offset -1: -1 % 4 = -1, + 4 = 3, the last
    /// chapter. Null only if there are no chapters or the lookup finds no row.
    /// </summary>
    private TeamChapterEntity? RowAt(int offset)
    {
        var chapters = Teams.GetTeamCopyList();
        return chapters.Count == 0 ? null
            : Teams.GetTeamChapterEntityByDifficulty(chapters[((copySort + offset) % chapters.Count + chapters.Count) % chapters.Count], 1);
    }

    /// <summary>One place at a time: until the chapters stand still, nothing turns them further.</summary>
    private void Turn(int step)
    {
        if (isMoveItem)
            return;
        // The lock lasts as long as an item's motion, so a second swipe can't start from halfway.
        isMoveItem = true;
        After(TeamChapterItem.TurnSeconds, () => isMoveItem = false);
        // The items move against this step, so each keeps its chapter on the way: the one at
        // offset 1 shows copySort + 1 before, and at offset 0 the same number after. Only an item
        // that wraps round gets another chapter.
        copySort += step;
        currDifficultySort = 0;
        foreach (var item in TeamCopyItemList)
            item.Turn(step);
        Stale();
    }

    private void OnPress(SceneObject zone, bool isDown)
    {
        // Judged on release. A drag to the left is negative and brings the next chapter: -80 gives
        // Turn(1), while 30 is too short and gives nothing.
        if (!isDown && MathF.Abs(Pointer.Total.X) > LeastSwipe)
            Turn(-MathF.Sign(Pointer.Total.X));
    }

    private void OnNextChapter() => Turn(1);

    private void OnLastChapter() => Turn(-1);

    private void OnHarder() => ChangeDifficulty(1);

    private void OnEasier() => ChangeDifficulty(-1);

    private void ChangeDifficulty(int step)
    {
        var count = Chapter is { } chapter ? Teams.GetDifficulty(chapter.Id)!.Count : 1;
        // Wraps both ways: with 3 difficulties, one step down from 0 gives (0 - 1 + 3) % 3 = 2.
        // Without a chapter the count is 1, and the index stays 0.
        currDifficultySort = (currDifficultySort + step + count) % count;
        Stale();
    }

    private void OnEmbattle()
    {
        if (currConfig is { } config)
            TeamEmbattleController.Create(config.PlayId);
    }

    private void OnTeamList()
    {
        if (currConfig is { } config)
            TeamListController.Create(config.PlayId);
    }

    private void OnCreate()
    {
        // A closed chapter is passed over silently, while a level that is too low gets a tip.
        if (currConfig is not { } config || !Teams.IsOpenTime(config))
            return;
        if (PlayerInfo.Instance.Level < config.OpenLevel)
            WeakTipCtrl.CreateTip("main_function_level_full", config.OpenLevel);
        else
            createBtn.SendOnce(() => Teams.CreateTeam(config.Id, config.Difficulty));
    }
}
