namespace Sixways.Rules;

/// <summary>The side that a skill acts on.</summary>
public enum SkillCampType
{
    NORMAL = 0,
    ENEMY = 1,
    OUR = 2,
    SELF = 3,
}
