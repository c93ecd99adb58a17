/*
 * Draws one hero's row; the caller passes the same maximum to each row of both camps.
 */
namespace Sixways.Game.Battle;

/// <summary>What one hero has dealt, saved and taken, on the scale of the whole battle.</summary>
public sealed class PvpStatisticsItem : Component
{
    private HeroItemCtrl hero = null!;
    private Badge fell = null!;
    private Progress dealt = null!, saved = null!, taken = null!;
    private Label dealtLab = null!, savedLab = null!, takenLab = null!;

    public void Init(PvpDeeds deeds, long most)
    {
        var sheet = deeds.Hero.CampHeroInfo;
        hero.SetInfo(sheet.HeroId, sheet.Level, sheet.Grade, sheet.StarLevel);
        hero.SetIconState(deeds.FellAfter is null);
        fell.Text = deeds.FellAfter is { } seconds ? $"{PvpDeeds.Told(seconds)} s" : "";
        Show(dealt, dealtLab, deeds.Dealt);
        Show(saved, savedLab, deeds.Saved);
        Show(taken, takenLab, deeds.Taken);

        // 300 of 1,200 gives 0.25; without the cast, whole-number division would give 0. The floor
        // of 1 keeps 0 / 0 from becoming NaN when nobody did anything.
        void Show(Progress bar, Label number, long value) =>
            (bar.Value, number.Text) = ((float)value / Math.Max(1, most), $"{value:N0}");
    }
}
