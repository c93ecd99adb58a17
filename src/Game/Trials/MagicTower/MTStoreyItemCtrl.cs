/*
 * Draws one storey from MagicTowerManager's state and its table rows, and opens a list of its
 * rewards when the box is pressed. SetData must run first, as OnBox looks the rewards up by the
 * storey stored there.
 */
namespace Sixways.Game.Trials;

/// <summary>A storey's sign on the tower.</summary>
public sealed class MTStoreyItemCtrl : Component
{
    private Card ground = null!;
    private Label storeyLab = null!;
    private Stars starGridGo = null!;
    private RewardBoxCtrl boxObj = null!;
    private SceneObject selectObj = null!;
    private int storey;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    public void SetData(int number)
    {
        storey = number;
        // The first row stands for the whole storey, so the number must be one that the table has.
        var (won, row) = (Tower.StarsOf(storey), Tower.GetMagicTowerConfigList(storey)[0]);
        storeyLab.Text = LanguageTool.GetText("storey_format_1", storey);
        starGridGo.Lit = won ?? 0;
        // Either kind of reward is enough to show the box, because OnBox lists both.
        boxObj.Object.Active = row.BoxRewardInfo.Count + row.FirstRewardInfo.Count > 0;
        boxObj.SetBoxState(Tower.IsBoxTaken(storey), isAnim: false);
        // Once all storeys are passed, curStorey lies above the last one and no sign is chosen.
        ground.Chosen = selectObj.Active = storey == Tower.curStorey;
    }

    private void OnBox()
    {
        var row = Tower.GetMagicTowerConfigList(storey)[0];
        ShowRewardCtrl_1.Create(
            [.. row.BoxRewardInfo], [.. row.FirstRewardInfo], LanguageTool.GetText("box_show"),
            LanguageTool.GetText("mirror_battle_reward"), LanguageTool.GetText("mirror_first_over_reward"),
            LanguageTool.GetText("mirror_reward_desc"), showBtn: 0, confirmFun: null);
    }
}
