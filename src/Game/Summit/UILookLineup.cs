namespace Sixways.Game.Summit;

/// <summary>Both teams of an opponent in the score match, of which one may be hidden.</summary>
public sealed class UILookLineup : SummitScreen
{
    private OutGameLineUpTeamItem[] mHeroList = [];

    public static void Create(SummitLineUp lineUp, int hideIndex)
    {
        var screen = Create<UILookLineup>("LookLineupPanel");
        foreach (var (team, row) in screen.mHeroList.Index())
            row.SetTeamInfo(team, lineUp, isHidden: team == hideIndex);
    }
}
