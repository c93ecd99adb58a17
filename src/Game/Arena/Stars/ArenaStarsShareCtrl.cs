namespace Sixways.Game.Arena;

/// <summary>The friends who want to share the player's star. One of them can.</summary>
public sealed class ArenaStarsShareCtrl : UIComponent
{
    private UIEndlessList friendGrid = null!;
    private EmptyState none = null!;

    private static ArenaManager Arena => ArenaManager.Instance;

    /// <summary>An open list is read anew.</summary>
    public static ArenaStarsShareCtrl Create()
    {
        var list = UIManager.Find<ArenaStarsShareCtrl>() ?? Create<ArenaStarsShareCtrl>("ArenaStarsSharePanel");
        Arena.LoadStarApplicants();
        return list;
    }

    protected override void DrawState()
    {
        none.Text = LanguageTool.GetText(Arena.IsStarsShare() ? LanguageConstant.STARS_TASK_SHARE_FINISH : "star_no_applicants");
        friendGrid.Show(Arena.StarApplicants, (ArenaStarsShareItem row, ArenaRankData friend) => row.SetInfo(friend));
    }
}
