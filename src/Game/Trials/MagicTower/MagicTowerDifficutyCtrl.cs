namespace Sixways.Game.Trials;

/// <summary>Asks how hard the next storey shall be: more stars, and stronger opponents.</summary>
public sealed class MagicTowerDifficutyCtrl : UIComponent
{
    private readonly List<MTLevelItemCtrl> levels = [];
    private DialogFrame title = null!;
    private Label bossEff = null!;
    private Fact ownPower = null!;
    private UIEndlessList hosts = null!;
    private int mission;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    public static void Create(int mission) => Create<MagicTowerDifficutyCtrl>("MagicTowerDifficulty").mission = mission;

    protected override void DrawState()
    {
        var rows = Tower.GetMagicTowerConfigList(mission);
        (title.Text, bossEff.Text) = (LanguageTool.GetText("storey_mission", mission), LanguageTool.GetText(rows[0].MonsterEfDesc));
        hosts.Show([.. Tower.HostTeam.Values], static (PlayerIconCtr icon, IconData hero) => icon.RefreshIconData(hero));
        var power = Tower.OwnPower();
        (ownPower.Value, ownPower.Object.Active) = ($"{power:N0}", power > 0);
        // The most stars that can be had without luck.
        var advised = Tower.HostPowers.ToList()
            .FindLastIndex(host => LineUps.OddsOf(PvpPlayId.MagicTower, host, power) == Odds.Good);
        foreach (var (place, item) in levels.Take(rows.Count).Index())
            item.SetData(rows[place], power, isAdvised: place == advised, Challenge);
    }

    private void Challenge(MagicTowerEntity row) => EndThen(() => Tower.MagicTowerChallenge(row.Storey, row.Level));
}
