/*
 * Fills one entry of a camp's row: the player's index against the current battle's decides badge
 * and greying, PvpTeamFace gives head and name.
 */
namespace Sixways.Game.Battle;

/// <summary>A player in the row of a camp: fighting, next, waiting, or already beaten.</summary>
public sealed class PvpBattlePlayerItem : Component
{
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!;
    private Badge stateLab = null!;

    public void Init(PvpBattleCampPlayerInfo player, int curBattleIndex, bool showsVictories)
    {
        var face = PvpTeamFace.Of(player);
        face.Draw(head);
        nameLab.Text = face.Name;
        // Has to follow Draw, which puts the team's own level on the head.
        head.SetLevel(0);
        var isOver = player.Index < curBattleIndex;
        // With curBattleIndex 2, index 1 and KillNum 3 count as a win if showsVictories is set,
        // KillNum 0 as dead and grey.
        var hasWon = isOver && showsVictories && player.KillNum > 0;
        head.Grey = isOver && !hasWon;
        (stateLab.Text, stateLab.Hue) = (player.Index - curBattleIndex) switch
        {
            0 => (LanguageTool.GetText("in_battling"), Hue.Amber),
            < 0 when hasWon => (LanguageTool.GetText(LanguageConstant.BATTLE_END_WIN), Hue.Jade),
            < 0 => (LanguageTool.GetText("in_dead"), Hue.Ash),
            1 => (LanguageTool.GetText("prepare_for_war"), Hue.Azure),
            _ => ("", Hue.Ash),
        };
    }
}
