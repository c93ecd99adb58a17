using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>Paints a badge: its sign and shield are picked from pictures, their colours from a row of paints.</summary>
public sealed class SocietyBadgeChoose : Component
{
    private UIEndlessList signs = null!, shields = null!, signColours = null!, shieldColours = null!;
    private SocietyIconCtrl painted = null!;

    private static GuildRows Rows => SocietyManager.Instance.Rows;

    /// <summary>Shows the choices for this badge, and changes it at each.</summary>
    public void Show(SocietyIconCtrl badge)
    {
        painted = badge;
        Draw();
    }

    private void Draw()
    {
        var badge = painted.Badge;
        Fill(signs, SocietyLogoType.SocietyBadgeIcon, badge.Icon, place => badge with { Icon = place });
        Fill(signColours, SocietyLogoType.SocietyBadgeIconColor, badge.IconBg,
            place => badge with { IconBg = place }, taken: badge.FrameBg);
        Fill(shields, SocietyLogoType.SocietyBadgeBg, badge.Frame, place => badge with { Frame = place });
        Fill(shieldColours, SocietyLogoType.SocietyBadgeBgColor, badge.FrameBg,
            place => badge with { FrameBg = place }, taken: badge.IconBg);
    }

    /// <param name="taken">The colour of the other half: in the same one nobody would see the sign.</param>
    private void Fill(UIEndlessList list, SocietyLogoType type, int chosen, Func<int, SocietyBadge> with, int taken = 0) =>
        list.Show([.. Rows.Logos(type).Index()], (SocietyBadgePart cell, (int Index, SocietyLogoEntity Row) part) =>
            cell.Show(part.Row, part.Index + 1 == chosen, part.Index + 1 == taken ? null : () => Paint(with(part.Index + 1))));

    private void Paint(SocietyBadge badge)
    {
        painted.Badge = badge;
        Draw();
    }
}
