namespace Sixways.Rules;

/// <summary>Whether a buff is good or bad for its bearer, and whether it can be taken off.</summary>
public enum BuffSpeciesType
{
    BUFF = 1,
    DEBUFF = 2,
    RESTRAIN = 3,
    CANNOT_REMOVE_BUFF = 4,
    CANNOT_REMOVE_DEBUFF = 5,
}
