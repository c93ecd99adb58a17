/*
 * Draws one mine of a page from its MineInfo record. Init keeps that record and fills the
 * occupant's part only while the mine is running; a click hands the same record to
 * MineInfoPanelCtrl.
 */
namespace Sixways.Game.Mines;

/// <summary>A seam on the map, and whoever digs there.</summary>
public sealed class MinePointItemCtrl : Component
{
    private Sprite minePic = null!;
    private SceneObject occupant = null!;
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, societyLab = null!, swordLab = null!;
    private MineInfo mineInfo = null!;

    public void Init(MineInfo info)
    {
        mineInfo = info;
        minePic.SpriteName = $"{info.Entity.Level}";
        occupant.Active = info.IsRunning;
        // The labels below may keep a former occupant's text, which stays hidden with the occupant
        // object.
        if (!info.IsRunning)
            return;
        var player = info.Player!;
        head.Init(player.Icon, player.Frame, player.Level);
        (nameLab.Text, nameLab.Colour) = (Label.Plain(player.Name), info.IsOwn ? Palette.Good : Palette.Sky);
        societyLab.Text = player.SocietyText;
        swordLab.Text = player.SwordText;
    }

    private void OnShowInfo() => MineInfoPanelCtrl.Create(mineInfo);
}
