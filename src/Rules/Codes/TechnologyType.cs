namespace Sixways.Rules;

/// <summary>A page of the guild's research.</summary>
public enum TechnologyType
{
    assats = 1,
    tower = 2,
    battle = 3,
    main = 4,
    society = 5,
}
