/*
 * Offers the difficulties of one storey, each drawn by an MTLevelItemCtrl that calls Challenge
 * with its row. Create sets the storey on the new panel, and DrawState looks up the rows by it.
 */
namespace Sixways.Game.Modes;

/// <summary>Asks how hard the next storey shall be: more stars, and stronger opponents.</summary>
public sealed class MagicTowerDifficutyCtrl : UIComponent
{
    private readonly List<MTLevelItemCtrl> levels = [];
    private DialogFrame title = null!;
    private Label bossEff = null!;
    private int mission;

    public static void Create(int mission) => Create<MagicTowerDifficutyCtrl>("MagicTowerDifficulty").mission = mission;

    protected override void DrawState()
    {
        // The storey needs at least one row, as the first supplies the effect text for all levels.
        var rows = MagicTowerManager.Instance.GetMagicTowerConfigList(mission);
        (title.Text, bossEff.Text) = (LanguageTool.GetText("storey_mission", mission), LanguageTool.GetText(rows[0].MonsterEfDesc));
        foreach (var (item, row) in levels.Zip(rows))
            item.SetData(row, Challenge);
    }

    private void Challenge(MagicTowerEntity row) => EndThen(() => MagicTowerManager.Instance.MagicTowerChallenge(row.Storey, row.Level));
}
