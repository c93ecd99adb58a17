/*
 * Draws one half of a match and passes clicks on. SetInfo fills the whole item from the side's
 * data and keeps only its id, which OnPlayer needs later. The handlers go to the open UILineup, so
 * that screen must exist whenever one of them runs.
 */
namespace Sixways.Game.Summit;

/// <summary>One side of a match, with both teams and the hero whom this side has banned.</summary>
public sealed class OutGamePlayerItem : Component
{
    private PlayerHeadCtrl playerHead = null!;
    private Label playerNameLab = null!, noBan = null!;
    private Fact sword = null!;
    private Badge win = null!;
    private OutGameLineUpTeamItem[] myTeam = [];
    private HeroItemCtrl banHero = null!;
    private Button banHeroButton = null!, cutObj = null!;
    private string gpId = "";

    /// <param name="banned">The hero whom the other side has banned.</param>
    /// <param name="hasWon">Null before the match.</param>
    public void SetInfo(OutGameMatchInfo side, int banned, bool? hasWon, bool mayBan)
    {
        gpId = side.gpId;
        playerHead.Init(side.icon, side.iconFrame, side.level);
        (playerNameLab.Text, sword.Value) = (Label.Plain(side.name), $"{side.battleSword:N0}");
        // Null leaves the badge empty, true gives the win text in Jade, false the loss text in
        // Ruby. Null takes Ruby too, but there is no text to show it.
        win.Text = hasWon is { } won ? LanguageTool.GetText(won ? LanguageConstant.WIN_LAB : LanguageConstant.LOSE_LAB) : "";
        win.Hue = hasWon == true ? Hue.Jade : Hue.Ruby;
        foreach (var (team, row) in myTeam.Index())
            row.SetTeamInfo(team, side.LineUp, banned: banned);
        var hasBanned = side.banHeroId > 0;
        (banHero.Object.Active, noBan.Object.Active) = (hasBanned, !hasBanned);
        // The portrait is filled only for a real ban, when the id is above 0. By the same test at
        // most one of the two buttons shows: to ban while nobody is banned, to lift the ban
        // afterwards.
        if (hasBanned)
            banHero.SetInfo(side.banHeroId, level: 0, grade: 1, starLevel: 0);
        (banHeroButton.Object.Active, cutObj.Object.Active) = (mayBan && !hasBanned, mayBan && hasBanned);
    }

    private void OnPlayer() => UIManager.Find<UILineup>()!.ShowPlayer(gpId);

    private void OnBan() => UIManager.Find<UILineup>()!.Ban();

    private void OnLift() => UIManager.Find<UILineup>()!.LiftBan();
}
