namespace Sixways.Rules;

/// <summary>What an amulet does to an artifact's strengthening: a set level, a random one, or no loss.</summary>
public enum ArtifactAmuletType
{
    StrengthLev = 1,
    StrengthRand = 2,
    StrengthMin = 3,
}
