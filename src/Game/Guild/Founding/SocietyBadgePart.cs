using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>A sign, a shield or a colour that a badge can have.</summary>
public sealed class SocietyBadgePart : Component
{
    private Card card = null!;
    private Sprite picture = null!;
    private Action? choose;

    public void Show(SocietyLogoEntity row, bool isChosen, Action chosen)
    {
        choose = chosen;
        card.Chosen = isChosen;
        var isColour = row.Type is SocietyLogoType.SocietyBadgeIconColor or SocietyLogoType.SocietyBadgeBgColor;
        picture.SpriteName = isColour ? "circle" : row.Resource;
        picture.Colour = isColour ? Colour.Parse(row.Resource) : Palette.Ivory;
    }

    private void OnChoose() => choose?.Invoke();
}
