using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>A sign, a shield or a colour that a badge can have.</summary>
public sealed class SocietyBadgePart : Component
{
    private const float Faint = .25f;

    private Card card = null!;
    private Sprite picture = null!;
    private Action? choose;

    /// <param name="chosen">Null for a part that can't be had now.</param>
    public void Show(SocietyLogoEntity row, bool isChosen, Action? chosen)
    {
        choose = chosen;
        card.Chosen = isChosen;
        var isColour = row.Type is SocietyLogoType.SocietyBadgeIconColor or SocietyLogoType.SocietyBadgeBgColor;
        picture.SpriteName = isColour ? "circle" : row.Resource;
        picture.Colour = isColour ? Colour.Parse(row.Resource) : Palette.Ivory;
        picture.Alpha = chosen == null ? Faint : 1;
    }

    private void OnChoose() => choose?.Invoke();
}
