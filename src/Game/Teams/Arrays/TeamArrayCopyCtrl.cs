/*
 * Feeds TeamArrayBaseCtrl a plan in which the heroes of all members stand together, and a hero
 * limit that depends on the play, the team's size and captaincy.
 */
namespace Sixways.Game.Teams;

/// <summary>Before a team chapter: all members share the places of one camp.</summary>
public sealed class TeamArrayCopyCtrl : TeamArrayBaseCtrl
{
    private const int MostWithoutRow = 5;

    protected override IEnumerable<TeamArrayHeroInfo> OnPlan => Arrays.SelectMany(member => member.heroInfos);

    /// <summary>
    /// Room must be set by now. Without a row, captain and members alike get 5.
    /// </summary>
    protected override int MostHeroes =>
        TeamChapterManager.Instance.GetTeamEmbattle(Room!.PlayId, Room.GetMemberSortList().Count) is not { } size ? MostWithoutRow
        : TeamChapterManager.Instance.isTeamCaptain() ? size.CaptainHeroCount
        : size.MemberHeroCount;

    protected override bool OrderCounts => false;

    /// <summary>One at most.</summary>
    public static TeamArrayCopyCtrl Create() => UIManager.Find<TeamArrayCopyCtrl>() ?? Create<TeamArrayCopyCtrl>("TeamCopyArrayPanel");
}
