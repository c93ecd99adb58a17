using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The runes that heroes lack and the bag doesn't hold: whoever opens a package of runes finds what he needs.</summary>
public sealed class MissingRunes
{
    /// <summary>
    /// One for each empty slot on the way through the grades. Those who go along the road come first, and whoever stands lowest: so a new
    /// one soon stands beside the others, and then all climb together.
    /// </summary>
    private readonly List<(int Hero, int Rune)> wanted;

    /// <param name="climbers">The strongest first.</param>
    /// <param name="held">How many of a rune the bag holds.</param>
    public MissingRunes(IEnumerable<RuneClimber> climbers, Func<int, long> held)
    {
        wanted = [.. climbers.GroupBy(climber => climber.GoesAlong).OrderByDescending(group => group.Key)
            .SelectMany(group => group.SelectMany(RunesOf).OrderBy(want => want.Stage)).Select(want => (want.Hero, want.Rune))];
        foreach (var rune in wanted.Select(want => want.Rune).ToHashSet())
            Find(rune, held(rune));
    }

    /// <summary>The entry that is wanted first, and by whom; null when nobody needs any.</summary>
    public (int Hero, DropInfo Drop)? FirstOf(IReadOnlyList<DropInfo> entries)
    {
        foreach (var (hero, rune) in wanted)
        {
            if (entries.FirstOrDefault(drop => drop.Type == rune) is { } drop)
                return (hero, drop);
        }
        return null;
    }

    public void Find(int rune, long count) => wanted.RemoveAll(want => want.Rune == rune && count-- > 0);

    private static IEnumerable<(int Stage, int Hero, int Rune)> RunesOf(RuneClimber climber) =>
        climber.Ladder.SkipWhile(step => (step.Grade, step.Step) != climber.Present).SelectMany((step, ahead) => step.HeraldryInfo
            .Where((_, slot) => ahead > 0 || climber.EmptySlots.Contains(slot + 1)).Select(rune => (step.Stage, climber.HeroId, rune)));
}

/// <summary>How far a hero has come on the ladder of his grades.</summary>
/// <param name="GoesAlong">He stands in the line-up of the road.</param>
/// <param name="EmptySlots">Those of the present step, counted from 1.</param>
public sealed record RuneClimber(
    int HeroId, bool GoesAlong, IReadOnlyList<HeroGradeEntity> Ladder, (int Grade, int Step) Present, IReadOnlyList<int> EmptySlots);
