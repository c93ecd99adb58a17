namespace Sixways.Game.Guild;

/// <summary>A place of the map: its name on a ribbon, and the badge and name of whoever holds it.</summary>
public sealed class SocietyWarPointItem : Component
{
    /// <summary>Set by the map's template.</summary>
    public int pointId;

    private SceneObject pointInfoObj = null!, myPointObj = null!;
    private SocietyIconCtrl societyIcon = null!;
    private Label pointNameLab = null!, societyNameLab = null!, battleValueLab = null!;

    private static GuildWarManager War => GuildWarManager.Instance;

    internal void Draw()
    {
        Object.Active = War.GetWarPoint(pointId) != null;
        pointNameLab.Text = War.GetWarPointName(pointId);
        myPointObj.Active = War.currentSocietyPointId == pointId;
        var state = War.StateOf(pointId);
        pointInfoObj.Active = state is { SocietyId: not "" };
        if (state == null)
            return;
        (societyIcon.Badge, societyNameLab.Text) = (state.Badge, Label.Plain(state.Society));
        battleValueLab.Text = GameUtil.GetAmountText(state.defendBattleSword);
        societyNameLab.Colour = state.IsOwn ? Palette.Good : Palette.Bad;
    }

    private void OnClick()
    {
        if (War.IsOpenWar(tip: true) && War.StateOf(pointId) != null)
            WarPointPanelCtrl.Create(pointId);
    }
}
