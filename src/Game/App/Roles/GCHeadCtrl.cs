/*
 * Shows one lord and reports a click on it through the callback given to SetData. It does not mark
 * itself as chosen: the owner calls SetSelected on all its heads.
 */
namespace Sixways.Game.App;

/// <summary>A lord's portrait to choose: framed, large and in colour when chosen, else grey.</summary>
public sealed class GCHeadCtrl : Widget
{
    private const int ChosenFrame = 4, PlainFrame = 1;
    private const float PlainSize = 0.86f;

    private Card card = null!;
    private ItemPicture icon = null!;
    private Label firstNameLab = null!;

    public PlayerMainHeroEntity Lord { get; private set; } = new();

    public void SetData(PlayerMainHeroEntity lord, Action<PlayerMainHeroEntity> callback)
    {
        Lord = lord;
        icon.Show($"lz_{lord.Icon}", PlainFrame);
        // Only the part before the first space is shown, so "Anna Maria" becomes "Anna"; a name
        // without a space stays whole.
        firstNameLab.Text = LanguageTool.GetText(lord.Name).Split(' ')[0];
        card.SetClick(() => callback(lord));
    }

    public void SetSelected(bool isSelected)
    {
        (card.Chosen, icon.Quality, icon.Grey) = (isSelected, isSelected ? ChosenFrame : PlainFrame, !isSelected);
        icon.Transform.LocalScale = new(isSelected ? 1 : PlainSize);
    }
}
