/*
 * Draws one wave as a row of the chooser's list and reports clicks on it. Init keeps the wave and
 * the callback and sets the row's look from StoryManager; OnClick later hands the kept wave to the
 * callback, unless it is locked.
 */
namespace Sixways.Game.Story;

/// <summary>One wave in the list of a level: its name, its stars, and its boss if it has one.</summary>
public sealed class StoryChapterWaveItem : Component
{
    private Card bg = null!;
    private Label number = null!, waveTitle = null!;
    private Stars stars = null!;
    private Sprite signIcon = null!;
    private ItemPicture bossIcon = null!;
    private KnapsackItemCtr rewardIcon = null!;
    private SceneObject bossObj = null!, rewardObj = null!, lockObj = null!;
    private StoryChapterWaveEntity config = null!;
    private Action<StoryChapterWaveEntity>? backFun;

    /// <summary>
    /// Asked anew at each use, so a click goes by the present state and not by that of the last
    /// drawing.
    /// </summary>
    private bool IsLock => !StoryManager.Instance.IsOpen(config.Key);

    public void Init(StoryChapterWaveEntity row, bool isSelect, Action<StoryChapterWaveEntity> chosen)
    {
        (config, backFun) = (row, chosen);
        bg.Chosen = isSelect;
        (number.Text, waveTitle.Text) = StoryNames.SplitTitle(row);
        waveTitle.Colour = IsLock ? Palette.Ash.Light : Palette.Ivory;
        stars.Lit = StoryManager.Instance.GetStartCountByParentIdAndId(row.ParentId, row.Id);
        (stars.Object.Active, lockObj.Active) = (!IsLock, IsLock);
        // An empty picture name marks a wave without a boss; the sign then stands in its place.
        bossObj.Active = row.BossPicture != "";
        (signIcon.Object.Active, signIcon.SpriteName) = (!bossObj.Active, stars.Lit > 0 ? "story_sign" : "story_sign_empty");
        (bossIcon.Picture, bossIcon.Grey) = (row.BossPicture, IsLock);
        // What all stars of the level earn stands at its last battle.
        var reward = StoryManager.Instance.GetStoryChapterEntity(row.ParentId)?.ChapterReward.FirstOrDefault();
        rewardObj.Active = reward != null && row.ImBoss() && row.GetDifficult() == StoryKey.Normal;
        // Leaves only after rewardObj is set, so a row that showed a reward before hides it.
        if (reward == null)
            return;
        rewardIcon.Init(reward.Type);
        rewardIcon.HideCollider();
    }

    private void OnClick()
    {
        if (!IsLock)
            backFun.Call(config);
    }
}
