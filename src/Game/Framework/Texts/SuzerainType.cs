namespace Sixways.Game.Framework;

/// <summary>The two lords that a player chooses between, by their ids.</summary>
public enum SuzerainType
{
    BoySuzerain = 1000,
    GirlSuzerain = 2000,
}
