namespace Sixways.Game.Hero;

// What is advised to whoever has lost a battle or a star.
public sealed partial class HeroInfo
{
    /// <summary>All that can be done for the hero at once and counts in a battle.</summary>
    /// <param name="isStruck">Somebody strikes him there. Otherwise only what he does to others counts.</param>
    public IEnumerable<StepAtHand> StepsAtHand(bool isStruck)
    {
        if (HeroUpgrade())
        {
            Heroes.GetHeroLevelConfigByMaxLevel(level, out var highest);
            yield return Step(HeroPages.Attributes, "hero_step_level", PowerAt(highest) - battleSword, $"{highest}");
        }
        if (isRedStar())
            yield return Step(
                HeroPages.Stars, "hero_step_star", IsStarNext ? PowerTo(starLevel + 1) : PowerTo(starLevel, starStep + StepsAtOnce));
        if (CanSetRunes && (isStruck || HasHarmfulRunes()))
            yield return Step(HeroPages.Grade, "hero_step_runes", GainOf(new GradeClimb(this)));
        if (NextTalent is { IsRed: true } talent && (isStruck || talent.HelpsOnTheRoad))
            yield return Step(HeroPages.Grade, "hero_step_talent", what: LanguageTool.GetText(talent.Described.Name));
        if (BetterGear is { Count: > 0 } gear && (isStruck || gear.Exists(static piece => RoadUse.Helps(piece.GetAttr()))))
            yield return Step(
                HeroPages.Equipment, "hero_step_gear", (GearAtHand?.Power ?? PowerWith(gear, isStrengthened: true)) - battleSword);
        else if (isStruck && isRedEquip())
            yield return Step(HeroPages.Equipment, "hero_step_forge");
        if (isStruck && IsRedFate())
            yield return Step(HeroPages.Fates, "hero_step_any");
    }

    private StepAtHand Step(int page, string key, int gain = 0, string what = "") =>
        new(this, page, LanguageTool.GetText(key, LanguageTool.GetText(config.Name), what), gain);

    /// <summary>A full step raises the attack, as some runes do.</summary>
    private bool HasHarmfulRunes()
    {
        var inlays = GetInlays();
        return heraldrys.Count + inlays.Count >= HeroGrowth.RuneSlots
            || inlays.Exists(static inlay => RoadUse.Helps(inlay.Rune.AddBattleProp));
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
