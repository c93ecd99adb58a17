/*
 * Init maps a member's record onto a RankRow: place, name, head, a note of duty and power, and the
 * damage as value.
 */
namespace Sixways.Game.Guild;

/// <summary>A member's place by damage, with office and power.</summary>
public sealed class SocietyStoryWarehouseRankMenberItem : Component
{
    private RankRow row = null!;

    /// <summary>
    /// A member without damage gets place 0 whatever rank the server told; the player's own row is
    /// found by gpId.
    /// </summary>
    public void Init(SocietyStoryWarehouseRankConfig member)
    {
        (row.Rank, row.Text, row.Own) =
            (member.totalDamage > 0 ? member.rank : 0, Label.Plain(member.name), member.gpId == PlayerInfo.Instance.GpId);
        var (icon, frame, level) = member.Head;
        (row.Head, row.Frame, row.Level) = (GameUtil.GetIconString(icon), GameUtil.GetHeroIconFrame(frame), level);
        row.Note = $"{LanguageTool.GetTextOf("society_duty_{0}", (int)member.Duty)}, "
            + $"{LanguageTool.GetText("team_invitation_sword")} {member.BattleSword:N0}";
        row.Value = $"{member.totalDamage:N0}";
    }
}
