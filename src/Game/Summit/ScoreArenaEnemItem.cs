/*
 * Shows one opponent and keeps the record for the two buttons. OnChallenge gives it to the open
 * ScoreArenaCtrl, which decides whether a fight may start; OnFull shows the line-up together with
 * the index of the hidden team. Both need Init to have run, as the record is null before.
 */
namespace Sixways.Game.Summit;

/// <summary>An opponent in the score match, with the team that they show.</summary>
public sealed class ScoreArenaEnemItem : Component
{
    private Label playerName = null!, playerLev = null!, myBattleSwordVal = null!;
    private Badge myScoreVal = null!;
    private PlayerIconCtr[] heroes = [];
    private PlayerFigure figure = null!;
    private ScoreArenaEnemyInfo? enemy;

    public void Init(ScoreArenaEnemyInfo info)
    {
        enemy = info;
        (playerName.Text, playerLev.Text, myBattleSwordVal.Text) =
            (Label.Plain(info.PlayerName), ArenaRankData.LevelText(info.Level), $"{info.BattleSword:N0}");
        myScoreVal.Text = $"{ScoreArenaManager.Instance.DivisionOf(info.Score)} {info.Score:N0}";
        // The first team, unless it is the hidden one.
        var shown = info.LineUp.Team(info.hideIndex == 0 ? 1 : 0).ToList();
        // The icons may outnumber the heroes. A place without one gets all-zero icon data, which
        // replaces what an earlier opponent left there.
        foreach (var (place, icon) in heroes.Index())
            icon.RefreshIconData(shown.ElementAtOrDefault(place)?.Icon ?? new(0, 0, 0, 0));
        figure.Show(info.Icon);
    }

    private void OnChallenge() => UIManager.Find<ScoreArenaCtrl>()!.Challenge(enemy!);

    private void OnFull() => UILookLineup.Create(enemy!.LineUp, enemy.hideIndex);
}
