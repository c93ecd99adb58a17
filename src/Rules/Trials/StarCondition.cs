namespace Sixways.Rules;

/// <summary>
/// The star battlefield's rule for who may stand together: so many heroes of one kind at most or at least, or none, or so many lands.
/// </summary>
public sealed class StarCondition(StarChapterConditionEntity row, Func<int, HeroEntity?> heroOf)
{
    public int Number => row.Type == 3 ? 0 : row.ConditionPara.ElementAtOrDefault(0);

    /// <summary>The land, the kind of damage or the quality that the rule is about.</summary>
    public int Whom => row.ConditionPara.ElementAtOrDefault(row.Type == 3 ? 0 : 1);

    private bool IsLimit => row.Type is 1 or 3 or 4 or 6 or 8;

    private bool CountsLands => row.Type is 4 or 5;

    /// <summary>Whether the heroes who stand now may fight.</summary>
    public bool IsKept(IEnumerable<int> placed) => Missing(placed) == 0;

    /// <summary>How many of these heroes are too many, or how many more it takes.</summary>
    public int Missing(IEnumerable<int> placed) => Math.Max(0, IsLimit ? Count(placed) - Number : Number - Count(placed));

    /// <summary>Whether a hero may take the place of another, or a free one (0). What the line-up still lacks stops nobody.</summary>
    public bool MayStand(int hero, int replaced, IReadOnlyList<int> placed)
    {
        var after = Count(placed.Where(other => other != replaced).Append(hero));
        return !IsLimit || after <= Math.Max(Number, Count(placed));
    }

    /// <summary>Whether anybody with these heroes can fight at all under this rule.</summary>
    public bool CanBeKeptBy(IReadOnlyList<int> heroes) => IsLimit ? heroes.Any(hero => IsKept([hero])) : IsKept(heroes);

    private int Count(IEnumerable<int> placed)
    {
        var heroes = placed.Select(heroOf).OfType<HeroEntity>();
        return CountsLands ? heroes.DistinctBy(hero => hero.Camp).Count() : heroes.Count(Concerns);
    }

    private bool Concerns(HeroEntity hero) => row.Type switch
    {
        <= 3 => hero.Camp == Whom,
        <= 7 => hero.DamageType == Whom,
        _ => (int)hero.Quality < Whom,
    };
}
