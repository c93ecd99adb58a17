namespace Sixways.Game.Hero;

// What is advised to whoever has lost a battle or a star.
public sealed partial class HeroInfo
{
    /// <summary>All that can be done for the hero at once.</summary>
    /// <param name="isStruck">Somebody strikes him there.</param>
    public IEnumerable<StepAtHand> StepsAtHand(bool isStruck)
    {
        if (HeroUpgrade())
        {
            Heroes.GetHeroLevelConfigByMaxLevel(level, out var highest);
            yield return Step(HeroPages.Attributes, "hero_step_level", $"{highest}");
        }
        if (isRedStar())
            yield return Step(HeroPages.Stars, "hero_step_star");
        if (IsStepFull || GetInlays().Count > 0)
            yield return Step(HeroPages.Grade, "hero_step_runes");
        if (CanWearBetter)
            yield return Step(HeroPages.Equipment, "hero_step_gear");
        if (isStruck && IsRedFate())
            yield return Step(HeroPages.Fates, "hero_step_any");
    }

    private StepAtHand Step(int page, string key, string what = "") =>
        new(this, page, LanguageTool.GetText(key, LanguageTool.GetText(config.Name), what));
}

/// <summary>Something that can be done for a hero at once.</summary>
/// <param name="Page">Of the hero window.</param>
public sealed record StepAtHand(HeroInfo Hero, int Page, string Text)
{
    /// <summary>Leads to where it is done.</summary>
    public GotoPageInfo Way => new((int)WndType.Hero, Hero.heroId, Page);

    public string Advice => Text;
}
