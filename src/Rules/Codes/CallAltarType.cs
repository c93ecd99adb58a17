namespace Sixways.Rules;

/// <summary>The summoning altars, which are the ids of their rows.</summary>
public enum CallAltarType
{
    CoinCall = 1,
    DiamondCall = 2,
    CoinMake = 3,
    DiamondMake = 4,
    CoinArtifact = 5,
    DiamondArtifact = 6,
}
