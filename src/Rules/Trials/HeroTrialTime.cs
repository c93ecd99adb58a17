namespace Sixways.Rules;

/// <summary>The seconds of battle time that an activation in the hero trial gives.</summary>
public static class HeroTrialTime
{
    public static int Of(GameSettings settings, int level, int starLevel, int grade) =>
        settings.trialHeroActiveParams is [not 0 and var levelsPerStep, var perStep, var least, ..]
            ? least + perStep * (starLevel + grade + level / levelsPerStep)
            : 0;
}
