/*
 * Draws one plate beside the road and decides what a click on it does. Show clears the former
 * state, then lets ShowLeader or ShowPurgatory fill the plate, or hides it if neither applies.
 * Both store their action in clicked, which OnClick runs and which also tells Show whether there
 * is anybody to display. For the wash-house the end of the countdown leads back into
 * ShowPurgatory, using the row kept in shown.
 */
namespace Sixways.Game.Story;

/// <summary>
/// Who can be met beside the road of a chapter: on the second difficulty its leader, for whom there are other ways too, and on the third
/// whoever is in the wash-house.
/// </summary>
public sealed class StoryBossCtrl : Component
{
    private Card plate = null!;
    private ItemPicture icon = null!;
    private Label nameLab = null!, stateLab = null!;
    private Progress hpSlider = null!;
    private Countdown recoveryLab = null!;
    private PurgatoryMonsterEntity? shown;
    private Action? clicked;

    private static StoryManager Story => StoryManager.Instance;

    public static void TellWhoIsNext(PurgatoryMonsterEntity row) =>
        WeakTipCtrl.CreateTip("pass_pre_chapter_tip", StoryNames.Difficulty(StoryKey.Elite), row.EliteChapterId);

    public void Show(int difficulty, int chapterId)
    {
        (clicked, shown, recoveryLab.End) = (null, null, 0);
        if (difficulty == StoryKey.Elite && LeaderOf(chapterId) is { } wave)
            ShowLeader(wave);
        else if (difficulty == StoryKey.Purgatory && Story.GetPurgatoryList().FirstOrDefault(row => row.ChapterId == chapterId) is { } row)
            ShowPurgatory(row);
        // Relies on both drawing methods setting clicked; one that left it null would stay hidden.
        Object.Active = clicked is not null;
    }

    /// <summary>
    /// Drawing again reads the info and the clock anew. The row is there because ShowPurgatory,
    /// which alone sets an end other than 0, stores it in the same statement.
    /// </summary>
    protected override void OnStarted() => recoveryLab.Ended += () => ShowPurgatory(shown!);

    /// <summary>The last battle of the chapter that is open and has a boss.</summary>
    private static StoryChapterWaveEntity? LeaderOf(int chapterId) => Story.GetStoryChapterConfigList(chapterId, StoryKey.Elite)
        .SelectMany(level => Story.GetWaveConfigByParentId(level.GetParentId()))
        .LastOrDefault(wave => wave.IsBoss > 0 && Story.IsOpen(wave.Key));

    private void ShowLeader(StoryChapterWaveEntity wave)
    {
        // With 1 of 3 fights left the text ends in 1/3 and the icon keeps its colour; at 0 it
        // turns grey, but a click still opens the leader's window.
        var left = Story.GetElitesStoryCount(wave);
        (icon.Picture, icon.Count) = (wave.BossPicture, "");
        // IsBoss holds the monster's id, and LeaderOf takes a value above 0 as the sign that there
        // is a boss.
        nameLab.Text = LanguageTool.GetText(MonsterManager.Instance.GetMonsterConfigById(wave.IsBoss)?.Name ?? "");
        stateLab.Text = $"{LanguageTool.GetText("challenge_count_lab")} {left}/{wave.FightCount}";
        (plate.Red, icon.Grey, hpSlider.Object.Active) = (false, left < 1, false);
        clicked = () => ElitesStoryCtrl.Create(wave);
    }

    private void ShowPurgatory(PurgatoryMonsterEntity row)
    {
        var (leader, info) = (MonsterManager.Instance.GetMonsterConfigById(row.BossId)!, Story.GetPurgatoryInfo(row.Id));
        var isHere = info is not null && info.CdTime <= ServerClock.Now;
        (shown, recoveryLab.End) = (row, isHere ? 0 : info?.CdTime ?? 0);
        (icon.Picture, icon.Count, icon.Grey) = ($"monster_{leader.ModelId}", "??", !isHere);
        nameLab.Text = LanguageTool.GetText(leader.Name);
        stateLab.Text = info is null ? LanguageTool.GetText("purgatory_not_in") : "";
        hpSlider.Object.Active = isHere;
        // The fallback of 1 is not seen, as the bar is hidden without info.
        hpSlider.Value = info?.DirtLeft(leader) ?? 1;
        hpSlider.Text = $"{GameUtil.GetPercentLeft(hpSlider.Value, decimals: 2)}%";
        // The click judges by the info read at this draw. A leader who is recovering still opens
        // his panel; only one without info gives the tip.
        clicked = () =>
        {
            if (info is null)
                TellWhoIsNext(row);
            else
                GotoFucManager.Instance.GotoFunctionOfId(WndType.Purgatory, row.Id);
        };
    }

    private void OnClick() => clicked?.Invoke();
}
