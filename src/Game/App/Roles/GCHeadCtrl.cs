namespace Sixways.Game.App;

/// <summary>A lord's portrait to choose: in colour when chosen, else grey.</summary>
public sealed class GCHeadCtrl : Widget
{
    private const int FrameQuality = 4;

    private Card card = null!;
    private ItemPicture icon = null!;
    private Label firstNameLab = null!;

    public PlayerMainHeroEntity Lord { get; private set; } = new();

    public void SetData(PlayerMainHeroEntity lord, Action<PlayerMainHeroEntity> callback)
    {
        Lord = lord;
        icon.Show($"lz_{lord.Icon}", FrameQuality);
        firstNameLab.Text = LanguageTool.GetText(lord.Name).Split(' ')[0];
        card.SetClick(() => callback(lord));
    }

    public void SetSelected(bool isSelected) => (card.Chosen, icon.Grey) = (isSelected, !isSelected);
}
