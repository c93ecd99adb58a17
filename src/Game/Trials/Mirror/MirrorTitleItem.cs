/*
 * Fills one row of the title list with badge, name, score range, gains and rewards, and marks the
 * row that the player's score has reached.
 */
namespace Sixways.Game.Trials;

/// <summary>One title of the mirror trial.</summary>
public sealed class MirrorTitleItem : Component
{
    private Card bg = null!;
    private Sprite occupIcon = null!;
    private Label occupLab = null!, score = null!, attributes = null!;
    private RewardRow grid = null!;

    public void SetInfo(MirrorTrialTitleEntity title)
    {
        // Without a title yet the right side is null, so no row is marked.
        bg.Chosen = title == MirrorManager.Instance.GetCurrTrialTitleInfo();
        occupIcon.SpriteName = MirrorManager.BadgeOf(title);
        (occupLab.Text, score.Text) = (LanguageTool.GetText(title.Name), $"{title.Score}-{title.MaxScore}");
        attributes.Text = string.Join("   ", title.ExtraProps.Select(prop =>
            $"{GameUtil.GetAttributeText(prop.Attr)} +{GameUtil.GetAttributeAmount(prop.Attr, prop.Value)}"));
        grid.Show(title.RewardInfo);
    }
}
