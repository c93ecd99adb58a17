using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// What a hero does on the road beyond what his power tells. Whoever strikes what is near misses most strays that go by; few get away from
/// those who are quick.
/// </summary>
public static class RoadWorth
{
    /// <summary>
    /// The root of the damage for each point of power, as scripts/balance heroes measures it: with all of it, a line-up would be of one
    /// kind.
    /// </summary>
    public static double Of(HeroEntity hero) => hero.Type switch
    {
        HeroType.Warrior => 0.87,
        HeroType.Assassin => 1.12,
        HeroType.Mages => 1.02,
        _ => 1,
    };
}
