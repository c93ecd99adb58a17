/*
 * Draws a badge from four numbers, each a place in one of the guild's logo tables. ComposeBody
 * lays the shield down first and the sign over it, looking up pictures through NameOf and paints
 * through ColourOf.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>A guild's badge: a sign on a shield, each in its own colour.</summary>
public sealed class SocietyIconCtrl : Pressable
{
    private const float SignShare = .58f;

    public SocietyIconCtrl() => Size = new(104);

    public SocietyBadge Badge { get; set => Set(ref field, value); } = SocietyBadge.First;

    /// <summary>Whether a click opens the painter.</summary>
    public bool CanClick { get; set => Set(ref field, value); }

    protected override bool TakesTouches => CanClick;

    protected override void ComposeBody()
    {
        Cover("shield", NameOf(SocietyLogoType.SocietyBadgeBg, Badge.Frame)).Colour = ColourOf(
            SocietyLogoType.SocietyBadgeBgColor, Badge.FrameBg);
        // Scaled by the height, so a badge of another size keeps its proportions: at 104 the sign
        // measures about 60, with an offset of about 4.
        var sign = DrawSquare("sign", NameOf(SocietyLogoType.SocietyBadgeIcon, Badge.Icon), 0, Height * .04f, Height * SignShare);
        sign.Colour = ColourOf(SocietyLogoType.SocietyBadgeIconColor, Badge.IconBg);
    }

    /// <summary>
    /// Places count from 1 and rows from 0, so place 3 reads row 2. Where no row is found, the
    /// picture falls back to NoSprite, and in ColourOf the paint to white.
    /// </summary>
    private static string NameOf(SocietyLogoType type, int place) =>
        SocietyManager.Instance.Rows.Logos(type).At(place - 1)?.Resource ?? GameUtil.NoSprite;

    private static Colour ColourOf(SocietyLogoType type, int place) =>
        SocietyManager.Instance.Rows.Logos(type).At(place - 1) is { } row ? Colour.Parse(row.Resource) : Colour.White;
}
