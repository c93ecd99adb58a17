/*
 * Extends the general player card with what matters in one knockout match. Create first requests
 * the player and builds the card in the answer, setting group, match and id before Init. DrawState
 * lets the base draw, then takes both sides from OutGameManager and adds teams, ban and bet
 * button. The card closes when the season's state changes.
 */
namespace Sixways.Game.Summit;

/// <summary>
/// The pass of somebody who fights in the knockout: with both teams, the hero whom they have banned, and a way to back them.
/// </summary>
public sealed class UIOutGamePlayerInfo : PlayerInfoPanelController
{
    private OutGameLineUpTeamItem[] myTeam = [];
    private HeroItemCtrl mBanHeroIcon = null!;
    private Label noBan = null!;
    private Button mBetBtn = null!;
    private string groupName = "", gpId = "";
    private OutGameMatch match = null!;

    /// <summary>They meet in earnest soon enough.</summary>
    protected override bool MaySpar => false;

    public static void Create(string groupName, OutGameMatch match, string gpId) => RequestData(gpId, player =>
    {
        // Replaces the power in the answer by the one recorded for this match, if the sides are
        // known.
        if (OutGameManager.Instance.Sides(groupName, match.teamId) is var (attack, defend, _))
            player.BattleSword = (attack.gpId == gpId ? attack : defend).battleSword;
        var card = Create<UIOutGamePlayerInfo>("OutGamePlayerInfoPanel");
        (card.groupName, card.match, card.gpId) = (groupName, match, gpId);
        card.Init(player);
    });

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.PEAK_GAME_STATE, _ => End());
    }

    protected override void DrawState()
    {
        base.DrawState();
        if (OutGameManager.Instance.Sides(groupName, match.teamId) is not var (attack, defend, _))
            return;
        // The player may stand on either side. Their teams are marked with the opponent's ban,
        // while the icon below shows their own.
        var (own, other) = attack.gpId == gpId ? (attack, defend) : (defend, attack);
        foreach (var (team, row) in myTeam.Index())
            row.SetTeamInfo(team, own.LineUp, banned: other.banHeroId);
        var hasBanned = own.banHeroId > 0;
        (mBanHeroIcon.Object.Active, noBan.Object.Active) = (hasBanned, !hasBanned);
        if (hasBanned)
            mBanHeroIcon.SetInfo(own.banHeroId, level: 0, grade: 1, starLevel: 0);
        mBetBtn.Object.Active = UILineup.IsTonight(match);
    }

    private void OnBet() => UIBet.Create(groupName, match.teamId, gpId);
}
