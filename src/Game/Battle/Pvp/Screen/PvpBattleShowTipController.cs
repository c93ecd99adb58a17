/*
 * Draws winner and loser through PvpTeamFace and words the announcement by the winner's kills.
 */
namespace Sixways.Game.Battle;

/// <summary>Between two rounds: who has beaten whom, and for the how manieth time.</summary>
public sealed class PvpBattleShowTipController : Component
{
    private static readonly string[] KillKeys = ["kill_one", "kill_two", "kill_three", "kill_four", "kill_five"];

    private PlayerHeadCtrl killerIcon = null!, killedIcon = null!;
    private Label killNumLab = null!, killLab = null!;

    public void Init(PvpShowTipInfo winner, PvpShowTipInfo loser)
    {
        PvpTeamFace.Of(winner.Team).Draw(killerIcon);
        PvpTeamFace.Of(loser.Team).Draw(killedIcon);
        // KillNum counts from one, the keys from zero: 1 takes kill_one, 5 takes kill_five, and 6
        // finds no key and falls back to kill_over_five.
        killNumLab.Text = LanguageTool.GetText(KillKeys.At(winner.KillNum - 1) ?? "kill_over_five");
        killLab.Text = $"{Label.Plain(winner.Name)}  >  {Label.Plain(loser.Name)}";
    }
}
