/*
 * Fills one row of a comment list from a comment and its place, and keeps that comment so that a
 * click on the like button can hand it to the HeroCommentCtr above this row.
 */
namespace Sixways.Game.Hero;

/// <summary>A comment among others. The first few have medals; a line tells where the latest begin.</summary>
public sealed class HeroCommentItem : Component
{
    private Sprite sortIcon = null!;
    private SceneObject moreObj = null!;
    private Label playerName = null!, msg = null!, timeLab = null!;
    private Button likeBtn = null!;
    private HeroCommentInfo comment = null!;

    public void SetInfo(HeroCommentInfo info, int index)
    {
        comment = info;
        // With a top count of 3, indexes 0 to 2 get LMZ_home_1 to LMZ_home_3 and index 3 shows
        // moreObj. HeroCommentInfo.InOrder splits by the same setting, so the index must be a
        // place in that order.
        var isTop = index < GlobalConfig.Instance.heroCommentTopCount;
        sortIcon.Object.Active = isTop;
        moreObj.Active = index == GlobalConfig.Instance.heroCommentTopCount;
        sortIcon.SpriteName = isTop ? $"LMZ_home_{index + 1}" : GameUtil.NoSprite;
        (playerName.Text, msg.Text) = (Label.Plain(info.name), Label.Plain(info.content));
        timeLab.Text = TimeUtility.GetDateText(info.time);
        likeBtn.Text = GameUtil.GetAmountText(info.likeCount);
        likeBtn.Kind = HeroManager.Instance.IsCommentLike(info.uuid) ? ButtonKind.Claim : ButtonKind.Plain;
    }

    private void OnLike() => Object.Above<HeroCommentCtr>()!.Like(comment);
}
