namespace Sixways.Game.Hero;

// What is advised to whoever has lost a battle or a star.
public sealed partial class HeroInfo
{
    /// <summary>The page on which something can be done for the hero at once that counts in a battle; null when there is none.</summary>
    /// <param name="isStruck">Somebody strikes him there. Otherwise only what he does to others counts.</param>
    public int? PageToRaise(bool isStruck) =>
        HeroUpgrade() ? HeroPages.Attributes
        : isRedStar() ? HeroPages.Stars
        : isStruck ? HeroPages.All.Find(page => page.IsRed(this))?.Number
        : HasHarmfulGrade() ? HeroPages.Grade
        : BetterGear.Exists(static piece => RoadUse.Helps(piece.GetAttr())) ? HeroPages.Equipment
        : null;

    /// <inheritdoc cref="PageToRaise"/>
    public StepAtHand? StepToRaise(bool isStruck) => PageToRaise(isStruck) is not { } page ? null : page switch
    {
        HeroPages.Attributes when Heroes.GetHeroLevelConfigByMaxLevel(level, out var highest).Count > 0 =>
            Step(page, "hero_step_level", PowerAt(highest), $"{highest}"),
        HeroPages.Stars => Step(page, "hero_step_star", PowerAtStep(starStep + StepsAtOnce)),
        HeroPages.Grade when CanSetRunes => Step(page, "hero_step_runes", battleSword + GainOf(new GradeClimb(this))),
        HeroPages.Grade when NextTalent is { } talent =>
            Step(page, "hero_step_talent", battleSword, LanguageTool.GetText(talent.Described.Name)),
        HeroPages.Equipment when BetterGear is { Count: > 0 } gear => Step(page, "hero_step_gear", PowerWith(gear, isStrengthened: true)),
        HeroPages.Equipment => Step(page, "hero_step_forge", battleSword),
        _ => Step(page, "hero_step_any", battleSword),
    };

    private int PowerAtStep(int step) => AttributesAt(starLevel, step).HeroPower(GlobalConfig.Instance);

    private StepAtHand Step(int page, string key, int power, string what = "") =>
        new(this, page, LanguageTool.GetText(key, LanguageTool.GetText(config.Name), what), power - battleSword);

    /// <summary>A full step raises the attack, as some runes and talents do.</summary>
    private bool HasHarmfulGrade()
    {
        if (!IsRedGrade())
            return false;
        var inlays = GetInlays();
        return heraldrys.Count + inlays.Count >= HeroGrowth.RuneSlots
            || inlays.Exists(static inlay => RoadUse.Helps(inlay.Rune.AddBattleProp))
            || OpenTalents.Any(static talent => talent.IsRed && talent.HelpsOnTheRoad);
    }
}

/// <summary>Something that can be done for a hero at once.</summary>
/// <param name="Page">Of the hero window.</param>
/// <param name="Gain">In power; 0 where the power doesn't know it.</param>
public sealed record StepAtHand(HeroInfo Hero, int Page, string Text, int Gain)
{
    /// <summary>Leads to where it is done.</summary>
    public GotoPageInfo Way => new((int)WndType.Hero, Hero.heroId, Page);

    public string Advice => Gain > 0 ? LanguageTool.GetText("hero_step_gain", Text, $"{Gain:N0}") : Text;
}
