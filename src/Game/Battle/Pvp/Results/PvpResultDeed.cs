/*
 * Fills one place of a result with a hero, a title and a number, or hides itself.
 */
namespace Sixways.Game.Battle;

/// <summary>A hero whom the battle owes something, with what it was.</summary>
public sealed class PvpResultDeed : Component
{
    private HeroItemCtrl hero = null!;
    private Label titleLab = null!, nameLab = null!, valueLab = null!;

    public void Show(string title, PvpDeeds? deeds, long value)
    {
        // A value of 0 hides it like missing deeds do, so nobody is praised for nothing.
        Object.Active = deeds is not null && value > 0;
        if (deeds?.Hero.CampHeroInfo is not { } sheet)
            return;
        hero.SetInfo(sheet.HeroId, sheet.Level, sheet.Grade, sheet.StarLevel);
        (titleLab.Text, nameLab.Text, valueLab.Text) = (title, GameUtil.GetHeroName(sheet.HeroId), $"{value:N0}");
    }
}
