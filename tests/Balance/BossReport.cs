/*
 * Fights the boss waves of the given roads or levels, once for each way of casting, and prints a
 * row per boss. Run picks the waves and calls Watch for every entry of Players; Watch collects its
 * numbers in a callback that RoadWalk.Try hands the boss to. All these battles share one game and
 * one RoadWalk.
 */
namespace Sixways.Balance;

/// <summary>What a new player sees of the bosses of the first roads.</summary>
internal static class BossReport
{
    private static readonly (Casting Habit, bool HasAll, string Name)[] Players =
    [
        (Casting.Nobody, false, "never casts"), (Casting.NowAndThen, false, "casts now and then"),
        (Casting.AtBlue, false, "casts as soon as blue glows"),
        (Casting.AllAtTheBoss, false, "keeps for the boss"), (Casting.AllAtTheBoss, true, "has kept all"),
    ];

    /// <param name="words">Roads, or levels as 1101.</param>
    public static int Run(string[] words)
    {
        // What is no number becomes 0, which the next check refuses.
        var places = words.Select(word => int.TryParse(word, out var number) ? number : 0).ToList();
        if (places.Count == 0 || places.Min() < 1)
        {
            Console.Error.WriteLine("Usage: scripts/balance bosses ROAD|LEVEL...");
            return 2;
        }
        using var game = new TestGame().Enter();
        var walk = new RoadWalk(game);
        Console.WriteLine(
            "The lord's health in %; the boss's seconds on the road, how far it came in %, and the skills,");
        Console.WriteLine("golden ones in brackets, that were cast meanwhile, by whoever");
        Console.WriteLine($"{string.Join(" | ", Players.Select(static player => player.Name))}.\n");
        // Numbers below 1000 are roads, others levels: 2 reaches up to 2999, while 1101 means road
        // 1 and ends at 1101. TakeWhile stops at the first wave beyond, so the waves must come in
        // ascending order of ParentId.
        foreach (var wave in walk.Battles(places.Max(static place => place < 1000 ? place : place / 1000))
            .TakeWhile(wave => wave.ParentId <= places.Max(static place => place < 1000 ? 1000 * place + 999 : place))
            .Where(wave => wave.ImBoss() && (places.Contains(wave.ParentId) || places.Contains(wave.GetChapterId()))))
        {
            Console.Write($"{wave.Key} {LanguageTool.GetText(MonsterManager.Instance.GetMonsterConfigById(wave.IsBoss)!.Name),-20}");
            foreach (var (habit, hasAll, _) in Players)
                Console.Write($" | {Watch(walk, wave, habit, hasAll)}");
            Console.WriteLine();
        }
        return 0;
    }

    private static string Watch(RoadWalk walk, StoryChapterWaveEntity wave, Casting habit, bool hasAll)
    {
        var (came, fell, way, castBefore, cast, golden, goldenBefore) = (0f, 0f, 0f, 0, 0, 0, 0);
        var left = walk.Try(wave, habit, watch: boss =>
        {
            var heroes = BattleManager.Instance.agentManager.agentHeroList.Cast<AgentHero>().ToList();
            // The first call notes the clock and both counters, so earlier casts are left out.
            // Each later call overwrites the end values, so the last one counts: first seen at 12
            // s and last at 30 s gives 18 s.
            if (came == 0)
            {
                (came, castBefore, goldenBefore) = (walk.Seconds, heroes.Sum(static hero => hero.Casts), walk.Golden);
                if (hasAll)
                    heroes.ForEach(static hero => hero.ArmAll());
            }
            (fell, way) = (walk.Seconds, MathF.Max(way, boss.Controller.WayDone));
            (cast, golden) = (heroes.Sum(static hero => hero.Casts) - castBefore, walk.Golden - goldenBefore);
        });
        return $"{100 * left,3:0} {fell - came,4:0} s {100 * way,3:0}% {cast,2} ({golden})";
    }
}
