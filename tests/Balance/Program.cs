/*
 * Chooses a report by the first word, or reads the words as road numbers and switches and prints
 * the table of roads itself. For that table one RoadWalk yields the battles up to the highest
 * road, and each battle asked for is fought with the different castings, then repeatedly for its
 * stars, and with "reserve" once more in a search. Nearest and Seconds describe a fight but are
 * kept by the walk, so they are read before another Try is made.
 */
namespace Sixways.Balance;

/// <summary>Fights the battles of the story as a player who owns what the roads before have given, and prints how each one ends.</summary>
internal static class Program
{
    private const float LeastReserve = 0.5f, MostReserve = 4;
    /// <summary>
    /// The range from 0.5 to 4 spans a factor of 8; six halvings leave its 64th root, about 1.03,
    /// so the reserve is known to some 3 %.
    /// </summary>
    private const int Halvings = 6, Fights = 3;

    /// <summary>
    /// The place in this list plus one is the number that a battle's difficulty is compared with,
    /// so the order counts.
    /// </summary>
    private static readonly string[] Difficulties = ["normal", "hard", "hell", "nightmare"];

    private static int Main(string[] arguments)
    {
        if (arguments is ["modes", .. var words])
            return ModeReport.Run(words);
        // LifeReport gets its own leading word as well, while the other two reports get only what
        // follows theirs.
        if (arguments is [] or ["life", ..])
            return LifeReport.Run(arguments);
        if (arguments is ["camp", .. var settings])
            return CampReport.Run(settings);
        var (raises, withReserve) = (!arguments.Contains("unraised"), arguments.Contains("reserve"));
        // The last match in the list wins, wherever it stands among the arguments: "hell hard"
        // gives 2 + 1 = 3. Without a match, -1 + 1 = 0 is raised to Normal.
        var difficulty = Math.Max(StoryKey.Normal, Array.FindLastIndex(Difficulties, arguments.Contains) + 1);
        // Except also drops repeated words, so a road given twice counts once. A misspelt switch
        // becomes road 0, which leads to the usage text instead of being ignored.
        var roads = arguments.Except(["unraised", "reserve", .. Difficulties])
            .Select(word => int.TryParse(word, out var road) ? road : 0).ToList();
        if (roads.Count == 0 || roads.Min() < 1)
        {
            Console.Error.WriteLine("Usage: scripts/balance ROAD... [unraised] [reserve] [hard|hell|nightmare]");
            return 2;
        }
        using var game = new TestGame().Enter();
        var walk = new RoadWalk(game, raises);
        Console.WriteLine(
            "The player on arrival, and the lord's health in % at the end: skills never cast, at random, as soon as blue glows, automatic, "
            + "by hand.");
        Console.WriteLine("sweeps, hours: what the level limits and stamina have asked for so far.");
        Console.WriteLine("nearest: the way that was left to the lord for the one who came nearest, in the same order.");
        Console.WriteLine("stars: of three further fights each, automatic and by hand.");
        Console.WriteLine(
            "reserve: how much healthier the boss, or without one all strays, could be at three stars, automatic and by hand.\n");
        Console.Write("battle level heroes   power   coins stamina sweeps hours ");
        Console.Write(" never random  blue  auto  hand  seconds  nearest               stars");
        Console.WriteLine(withReserve ? "     reserve" : "");
        var battles = walk.Battles(roads.Max(), difficulty).Where(wave => wave.GetDifficult() == difficulty);
        foreach (var wave in battles.Where(wave => roads.Contains(wave.GetChapterId())))
        {
            Console.Write($"{wave.Key}{PlayerInfo.Instance.Level,6}{walk.Team.Count,7}{walk.Team.Sum(hero => hero.battleSword),8}"
                + $"{Owned(KnapsackType.Coin),8}{Owned(KnapsackType.Power),8}{walk.Sweeps,7}{walk.HoursWaited,6} ");
            var nearest = "";
            foreach (var casting in Enum.GetValues<Casting>())
            {
                Console.Write($"{100 * walk.Try(wave, casting),6:0}");
                nearest += $"{walk.Nearest,4:0}";
            }
            // Stands after the loop, so the seconds are those of the last casting fought.
            Console.Write($"{walk.Seconds,9:0} {nearest}  ");
            foreach (var casting in (Casting[])[Casting.Automatic, Casting.ByHand])
                Console.Write(
                    $" {string.Concat(Enumerable.Range(1, Fights).Select(fight => StarsOf(walk.Try(wave, casting, fight: fight))))}");
            if (withReserve)
                Console.Write($"{Reserve(walk, wave, Casting.Automatic),6:0.00}{Reserve(walk, wave, Casting.ByHand),6:0.00}");
            Console.WriteLine();
        }
        return 0;
    }

    private static long Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    /// <summary>
    /// Compared from the top down, so a lord with any health left gets at least one star and only a
    /// lost battle gets none.
    /// </summary>
    internal static int StarsOf(float health) => health >= RoadWalk.ThreeStars ? 3 : health >= RoadWalk.TwoStars ? 2 : health > 0 ? 1 : 0;

    /// <summary>
    /// Searches for the factor at which three stars are just lost. This relies on fights getting no
    /// easier as the factor grows; if the stars hold or fail over the whole range, the result lies
    /// close to 4 or 0.5.
    /// </summary>
    private static float Reserve(RoadWalk walk, StoryChapterWaveEntity wave, Casting casting)
    {
        var (low, high) = (LeastReserve, MostReserve);
        for (var halving = 0; halving < Halvings; halving++)
        {
            // The geometric mean halves the range by ratio: first √(0.5 × 4) ≈ 1.41, and if that
            // still gives three stars, √(1.41 × 4) ≈ 2.38.
            var middle = MathF.Sqrt(low * high);
            (low, high) = walk.Try(wave, casting, middle) >= RoadWalk.ThreeStars ? (middle, high) : (low, middle);
        }
        return MathF.Sqrt(low * high);
    }
}
