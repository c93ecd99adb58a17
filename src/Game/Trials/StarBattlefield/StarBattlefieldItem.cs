/*
 * Shows one chapter as passed, ahead or being fought, judged by StarBattlefieldMgr at the time of
 * Init. The row is kept for the click on the chest, which either takes the reward or shows what it
 * holds.
 */
namespace Sixways.Game.Trials;

/// <summary>A chapter in the list. A chest is shown where one waits, and at the end of the chapter that is fought.</summary>
public sealed class StarBattlefieldItem : Component
{
    private Card card = null!;
    private Label nameLab = null!, stateLab = null!;
    private ItemPicture rewardObj = null!;
    private StarChapterEntity row = null!;

    private static StarBattlefieldMgr Stars => StarBattlefieldMgr.Instance;

    public void Init(StarChapterEntity chapter)
    {
        row = chapter;
        var (id, isPassed) = (chapter.ChapterId, Stars.IsPassed(chapter.ChapterId));
        var (isAhead, hasChest) = (id > Stars.currChapterId, Stars.CanReceiveReward(id));
        card.Chosen = id == Stars.currChapterId;
        nameLab.Text = LanguageTool.GetText("chapter_name_format", id);
        nameLab.Colour = isAhead ? Palette.Mist : Palette.Ivory;
        // What is neither passed nor ahead is being fought: with 10 battles and 4 won, it tells of
        // 6 left.
        stateLab.Text = isPassed ? LanguageTool.GetText("chapter_passed")
            : isAhead ? LanguageTool.GetText("skill_tips_not_stady")
            : LanguageTool.GetText("left_chapter_wave_format", Stars.LeftWaves(id));
        stateLab.Colour = isPassed ? Palette.Good : Palette.Mist;
        (rewardObj.Object.Active, rewardObj.Red) = (hasChest || !(isPassed || isAhead), hasChest);
    }

    private void OnGetReward()
    {
        // Asked anew at the click, because the chest may have been taken since Init; then the
        // contents are merely shown.
        if (Stars.CanReceiveReward(row.ChapterId))
            rewardObj.Object.SendOnce(() => Stars.TakeChest(row.ChapterId));
        else
            ShowRewardCtrl.Create([.. row.ChapterReward], LanguageTool.GetText("chapter_passed_box"), showBtn: 1);
    }
}
