using static BaseEntity.Types;

namespace Sixways.LocalServer;

/// <summary>The runes that heroes lack and the bag doesn't hold: whoever opens a package of runes finds what he needs.</summary>
public sealed class MissingRunes
{
    /// <summary>
    /// One for each empty slot on the way through the grades. Those who go along the road come first, and whoever stands lowest: so a new
    /// one soon stands beside the others, and then all climb together.
    /// </summary>
    private readonly List<int> wanted;

    public MissingRunes(Player player)
    {
        var growth = player.Tables.Lookup<HeroGrowth>();
        wanted = [.. player[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword"))
            .GroupBy(hero => StoryBattles.GoesAlong(player, hero)).OrderByDescending(heroes => heroes.Key)
            .SelectMany(heroes => heroes.SelectMany(hero => RunesOf(growth, hero)).OrderBy(want => want.Stage)).Select(want => want.Rune)];
        foreach (var rune in growth.Runes.Keys)
            Find(rune, player.Count(rune));
    }

    /// <summary>The entry that is wanted first; null when nobody needs any.</summary>
    public DropInfo? FirstOf(IReadOnlyList<DropInfo> entries) =>
        wanted.Select(rune => entries.FirstOrDefault(drop => drop.Type == rune)).FirstOrDefault(drop => drop != null);

    public void Find(int rune, long count) => wanted.RemoveAll(want => want == rune && count-- > 0);

    private static IEnumerable<(int Stage, int Rune)> RunesOf(HeroGrowth growth, JsonValue hero)
    {
        var present = (hero.GetInt("grade"), hero.GetInt("gradeStep"));
        return growth.Grades[hero.GetInt("heroId")].SkipWhile(step => (step.Grade, step.Step) != present)
            .SelectMany((step, ahead) => step.HeraldryInfo
                .Where((_, slot) => ahead > 0 || !hero["heraldrys"].HasKey($"{slot + 1}")).Select(rune => (step.Stage, rune)));
    }
}
