/*
 * Fills one member's row from a log entry; SetInfo sets icon, name, time and rewards together, so
 * a second call leaves nothing of the earlier entry.
 */
namespace Sixways.Game.Bosses;

/// <summary>Somebody's share of an envelope.</summary>
public sealed class WorldRedBagMemberItem : Component
{
    private PlayerHeadCtrl playerIcon = null!;
    private Label gpName = null!, getTime = null!;
    private RewardRow rewardGrid = null!;

    public void SetInfo(WorldBossLookRedBagInfoLog entry)
    {
        playerIcon.Head = GameUtil.GetIconString(entry.icon);
        (gpName.Text, getTime.Text) = (Label.Plain(entry.gpName), entry.GetTime());
        rewardGrid.Show(entry.rewardList);
    }
}
