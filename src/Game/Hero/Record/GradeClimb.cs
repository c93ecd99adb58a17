using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// All that one press does for a hero's grade: it fills the slots and passes each full step as far as the runes last, but no further than
/// the next grade. Runes that the bag lacks are made of their shards.
/// </summary>
public sealed class GradeClimb
{
    /// <param name="isStepGiven">As if the bag held the runes of the present step.</param>
    public GradeClimb(HeroInfo hero, bool isStepGiven = false)
    {
        Grade = hero.grade;
        var (slots, taken) = (hero.EmptySlots, new Dictionary<int, long>());
        var way = HeroManager.Instance.GetGradeLadder(hero.heroId)
            .SkipWhile(step => (step.Grade, step.Step) != (hero.grade, hero.gradeStep)).ToList();
        foreach (var (step, next) in way.Zip(way.Skip(1)))
        {
            if (slots.Count > 0)
            {
                var runes = isStepGiven && step == way[0] ? RuneInlay.All(step, slots) : RuneInlay.AtHand(step, slots, taken);
                if (runes.Count == 0 || (Grade > hero.grade && runes.Count == HeroGrowth.RuneSlots))
                    return;
                Moves.Add(runes);
                Gains.AddRange(runes.SelectMany(static inlay => inlay.Rune.AddBattleProp));
                if (runes.Count < slots.Count)
                    return;
            }
            Moves.Add([]);
            Gains.AddRange(step.AddBattleProp);
            (Grade, slots) = (next.Grade, RuneInlay.Slots);
        }
    }

    /// <summary>One after the other. A move without runes passes a full step.</summary>
    public List<List<RuneInlay>> Moves { get; } = [];

    /// <summary>The grade to which it leads.</summary>
    public int Grade { get; }

    /// <summary>What its runes and its steps add to the hero.</summary>
    public List<AddBattleProp> Gains { get; } = [];
}
