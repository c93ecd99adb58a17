/*
 * Groups the star, grade and equipment tables by hero once, at construction, so that the methods
 * only look up the results; a hero without rows there throws instead of giving 0.
 */
namespace Sixways.LocalServer;

/// <summary>How far each hero can be raised, looked up once: opponents are made by the dozen.</summary>
public sealed class HeroLimits(TableSource tables)
{
    private const int SlotsOfGear = 6;

    private readonly Dictionary<int, int> stars = tables.Load<GameConfigHeroStar>().Root.CountBy(row => row.HeroId).ToDictionary();

    /// <summary>
    /// Steps holds the number of rows for each grade: three rows of grade 2 give 2 → 3.
    /// </summary>
    private readonly Dictionary<int, (int Most, Dictionary<int, int> Steps)> grades = tables.Load<GameConfigGrade>().Root
        .GroupBy(row => row.HeroId)
        .ToDictionary(rows => rows.Key, rows => (rows.Max(row => row.Grade), rows.CountBy(row => row.Grade).ToDictionary()));

    /// <summary>
    /// Every hero has an entry for slots 1 to 6, with an empty list where nothing fits.
    /// </summary>
    private readonly Dictionary<(int Hero, int Slot), List<EquipEntity>> gear = (
        from hero in tables.Load<GameConfigHero>().Root
        from slot in Enumerable.Range(1, SlotsOfGear)
        let pieces = tables.Load<GameConfigEquip>().Root.Where(piece => piece.Type == slot && GearGrowth.Fits(piece, hero))
        select KeyValuePair.Create((hero.Id, slot), pieces.OrderByDescending(piece => piece.Quality).ToList())).ToDictionary();

    /// <summary>
    /// One less than the hero's rows: six rows give 5.
    /// </summary>
    public int MostStars(int hero) => stars[hero] - 1;

    public int MostGrade(int hero) => grades[hero].Most;

    /// <summary>
    /// 0 for a grade without rows.
    /// </summary>
    public int StepsOf(int hero, int grade) => grades[hero].Steps.GetValueOrDefault(grade);

    /// <summary>What the hero can wear there, the best first.</summary>
    public IReadOnlyList<EquipEntity> GearOf(int hero, int slot) => gear[(hero, slot)];
}
