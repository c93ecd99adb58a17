namespace Sixways.Rules;

/// <summary>The side of a battle between camps.</summary>
public enum PvpCampType
{
    None,
    Attack,
    Defend,
}
