/*
 * Lists the difficulties of one storey and, once one is picked, ends the page and sends the
 * challenge with that row's storey and level.
 */
namespace Sixways.Game.Trials;

/// <summary>Asks how hard the next storey shall be: more stars, and stronger opponents.</summary>
public sealed class MagicTowerDifficutyCtrl : UIComponent
{
    private readonly List<MTLevelItemCtrl> levels = [];
    private DialogFrame title = null!;
    private Label bossEff = null!;
    private int mission;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    public static void Create(int mission) => Create<MagicTowerDifficutyCtrl>("MagicTowerDifficulty").mission = mission;

    protected override void DrawState()
    {
        // The storey must be in the table, because the first row supplies the text about its
        // monsters.
        var rows = Tower.GetMagicTowerConfigList(mission);
        (title.Text, bossEff.Text) = (LanguageTool.GetText("storey_mission", mission), LanguageTool.GetText(rows[0].MonsterEfDesc));
        // Take keeps the index within the rows when there are fewer of them than places.
        foreach (var (place, item) in levels.Take(rows.Count).Index())
            item.SetData(rows[place], Challenge);
    }

    private void Challenge(MagicTowerEntity row) => EndThen(() => Tower.MagicTowerChallenge(row.Storey, row.Level));
}
