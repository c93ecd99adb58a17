/*
 * Lists the friends held in ArenaManager.StarApplicants, or shows a notice while there are none.
 * OnCreated asks for the list; DrawState only draws what the manager holds.
 */
namespace Sixways.Game.Modes;

/// <summary>The friends who want to share the player's star. One of them can.</summary>
public sealed class ArenaStarsShareCtrl : UIComponent
{
    private UIEndlessList friendGrid = null!;
    private SceneObject noneObj = null!;

    private static ArenaManager Arena => ArenaManager.Instance;

    /// <summary>
    /// A panel that is already open is returned as it is, without another request.
    /// </summary>
    public static ArenaStarsShareCtrl Create() => UIManager.Find<ArenaStarsShareCtrl>() ?? Create<ArenaStarsShareCtrl>("ArenaStarsSharePanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        Arena.LoadStarApplicants();
    }

    protected override void DrawState()
    {
        noneObj.Active = Arena.StarApplicants.Count == 0;
        friendGrid.Show(Arena.StarApplicants, (ArenaStarsShareItem row, ArenaRankData friend) => row.SetInfo(friend));
    }
}
