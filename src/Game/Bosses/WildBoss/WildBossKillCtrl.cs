/*
 * Opens the panel of a settlement and fills it from the server's JSON in one go, so there is
 * nothing to draw later. The boss is looked up by configId for its name, and the rewards are
 * turned into a list first because both the row and the note for no chests depend on it.
 */
namespace Sixways.Game.Bosses;

/// <summary>A boss has been shared out: the player's rank, and his chests.</summary>
public sealed class WildBossKillCtrl : UIComponent
{
    private Label content = null!, myRank = null!;
    private RewardRow rewards = null!;
    private SceneObject noneLab = null!;

    public static WildBossKillCtrl Create(JsonValue settlement)
    {
        var panel = Create<WildBossKillCtrl>("WildBossKillPanel");
        var won = RewardTip.TransformToReward(settlement["rewardInfo"]);
        var boss = WildBossManager.Instance.GetWildBossEntityById(settlement.GetInt("configId"));
        // A configId without a row gives an empty name key, and the panel still opens.
        panel.content.Text = LanguageTool.GetText("wild_boss_be_killed_content", LanguageTool.GetText(boss?.Name ?? ""));
        panel.myRank.Text = LanguageTool.GetText("wild_boss_my_rank", settlement.GetInt("rank"));
        panel.rewards.Show(won);
        panel.noneLab.Active = won.Count == 0;
        return panel;
    }
}
