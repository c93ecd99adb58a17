namespace Sixways.Game.Mines;

/// <summary>A seam on the map, and whoever digs there.</summary>
public sealed class MinePointItemCtrl : Component
{
    private Sprite minePic = null!;
    private SceneObject occupant = null!, call = null!;
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, societyLab = null!, swordLab = null!;
    private MineInfo mineInfo = null!;

    /// <param name="calls">The player digs nowhere, and could here.</param>
    public void Init(MineInfo info, bool calls)
    {
        (mineInfo, call.Active) = (info, calls);
        minePic.SpriteName = $"{info.Entity.Level}";
        occupant.Active = info.IsRunning;
        if (!info.IsRunning)
            return;
        var player = info.Player!;
        head.Init(player.Icon, player.Frame, player.Level);
        (nameLab.Text, nameLab.Colour) = (Label.Plain(player.Name), info.IsOwn ? Palette.Good : Palette.Sky);
        societyLab.Text = player.SocietyText;
        swordLab.Text = GameUtil.GetAmountText(player.BattleSword);
    }

    private void OnShowInfo() => MineInfoPanelCtrl.Create(mineInfo);
}
