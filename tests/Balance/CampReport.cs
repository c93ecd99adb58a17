/*
 * Measures how heroes fare in simulated battles between random teams. The constructor borrows a
 * test server to make each hero once and one lord for all teams; Run then calls Fight in parallel,
 * once per seed, and Tell prints the sums after the last battle. Fight changes the counters and
 * both dictionaries under one lock, while the heroes and the lord are read by all threads and
 * copied before use. Run returns how many battles came out differently when repeated, so 0 means
 * that all agreed.
 */
using System.Globalization;
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Balance;

/// <summary>
/// Fights battles between random camps by the thousand, each of them twice, and shows how often every hero is on the winning side.
/// </summary>
internal sealed class CampReport
{
    private const int LongestSeconds = 60, FewestFights = 20;

    private readonly PackagedTables tables = PackagedTables.Shipped;
    private readonly PvpBattleFunctionEntity play;
    private readonly Dictionary<int, JsonValue> heroes = [];
    private readonly Dictionary<int, (int Fights, int Wins)> tally = [];
    /// <summary>
    /// Counts sides, not heroes: a side with four of one type and two of another adds one fight to
    /// each of these two entries.
    /// </summary>
    private readonly Dictionary<(HeroType Type, int Count), (int Fights, int Wins)> mixes = [];
    private readonly JsonValue lord;
    private readonly int size;
    private int battles, attackWins, timeouts, seconds, differing;

    /// <param name="size">How many heroes stand on each side.</param>
    private CampReport(int playId, double day, int size)
    {
        (play, this.size) = (tables.Lookup<PvpTables>().Plays[playId], size);
        using var server = new TestServer();
        var bot = server.NewPlayer();
        var ids = tables.Lookup<HeroGrowth>().Heroes.Keys.Where(KnapsackType.IsHero).ToList();
        var teams = server.Running.Read(
            player => ids.Select(id => Opponents.Make(player.Turn, seed: id, new(day, 1), [(0, id)])).ToList(), bot.PlayerId);
        lord = teams[0];
        // Fight looks heroes up in tally directly, so each needs its zeros from the start.
        foreach (var (id, team) in ids.Zip(teams))
            (heroes[id], tally[id]) = (team["teamHeros"][0], (0, 0));
    }

    /// <param name="words">The play, the day whose heroes fight, how many battles, and how many heroes a side.</param>
    public static int Run(string[] words)
    {
        var numbers = words.Select(word => double.Parse(word, CultureInfo.InvariantCulture)).ToList();
        var report = new CampReport((int)Number(0, PvpPlayId.Arena), day: Number(1, 30), size: (int)Number(3, 6));
        Parallel.For(0, (int)Number(2, 10_000), report.Fight);
        report.Tell();
        return report.differing;

        double Number(int place, double usual) => place < numbers.Count ? numbers[place] : usual;
    }

    private void Fight(int seed)
    {
        var ids = heroes.Keys.ToArray();
        // The seed alone decides the order, so battle 17 gets the same teams whichever thread
        // fights it.
        new Random(seed).Shuffle(ids);
        // Whoever strikes from near stands in front.
        var sides = ids.Chunk(size).Take(2).Select(side => side.OrderBy(TypeOf).ToList()).ToList();
        // The battle's seed is multiplied as a long: 300,000 * 7919 is 2,375,700,000, too much for
        // an int.
        var document = new JsonValue
        {
            ["id"] = play.Id, ["timeout"] = LongestSeconds, ["battleSeed"] = seed * 7919L,
            ["attack"] = new JsonValue { ["playerList"] = JsonValue.Array(TeamOf(sides[0])) },
            ["defend"] = new JsonValue { ["playerList"] = JsonValue.Array(TeamOf(sides[1])) },
        };
        var battle = CampBattles.Compute(tables, document);
        var isSame = CampBattles.Compute(tables, document).Check == battle.Check;
        // Both battles are computed before this, so threads wait for each other only while adding
        // up.
        lock (tally)
        {
            battles++;
            seconds += battle.GetTaskTime();
            attackWins += battle.IsAttackWin ? 1 : 0;
            timeouts += battle.GetTaskTime() >= LongestSeconds ? 1 : 0;
            differing += isSame ? 0 : 1;
            foreach (var side in sides)
            {
                // Reads as (this side attacks) == (attackers win), so defenders get the win
                // whenever IsAttackWin is false.
                var won = side == sides[0] == battle.IsAttackWin ? 1 : 0;
                foreach (var hero in side)
                    tally[hero] = (tally[hero].Fights + 1, tally[hero].Wins + won);
                foreach (var type in side.GroupBy(TypeOf, (type, own) => (type, own.Count())))
                    mixes[type] = (mixes.GetValueOrDefault(type).Fights + 1, mixes.GetValueOrDefault(type).Wins + won);
            }
        }
    }

    /// <summary>On three roads, or on the middle one alone.</summary>
    private JsonValue TeamOf(List<int> ids)
    {
        // Seats are dealt in the order of the sorted side: on three roads the first three heroes
        // take 0, 5 and 10, and the next three stand behind them on 1, 6 and 11.
        int[] seats = (EnterMainHero)play.EnterMainhero == EnterMainHero.MineInEnemyIn ? [0, 5, 10, 1, 6, 11] : [5, 6, 7, 8, 9];
        return new()
        {
            ["teamHeros"] = JsonValue.Array(ids.Zip(seats, (hero, seat) => heroes[hero].DeepCopy().Add("index", seat))),
            ["mainHero"] = lord["mainHero"].DeepCopy(),
            ["talentInfo"] = lord["talentInfo"].DeepCopy(),
        };
    }

    private void Tell()
    {
        Console.WriteLine($"{battles} battles, {differing} of them different the second time. Attackers win {Share(battles, attackWins)}, "
            + $"{Share(battles, timeouts)} run out of time, {seconds / battles} s on average.\n\nOn the winning side:");
        // For a hero without fights this divides 0.0 by 0, which gives NaN and sorts last instead
        // of throwing.
        foreach (var (id, (fights, wins)) in tally.OrderByDescending(hero => (double)hero.Value.Wins / hero.Value.Fights))
        {
            var hero = tables.Lookup<HeroGrowth>().Heroes[id];
            Console.WriteLine($"{id} {tables.Lookup<Texts>().Hero(id),-12}{hero.Quality,-5}{TypeOf(id),-10}{Share(fights, wins)}");
        }
        foreach (var type in tally.GroupBy(hero => TypeOf(hero.Key), hero => hero.Value))
        {
            // A mix stays blank until 20 sides have fought with it; one that never occurred reads
            // as 0 fights.
            var mix = Enumerable.Range(1, size).Select(count => mixes.GetValueOrDefault((type.Key, count)) is { Fights: >= FewestFights } of
                ? Share(of.Fights, of.Wins) : "");
            Console.WriteLine($"{"",18}{"all",-5}{type.Key,-10}{Share(type.Sum(count => count.Fights), type.Sum(count => count.Wins))}"
                + $"  with 1, 2, 3... of them: {string.Join(' ', mix)}");
        }
    }

    /// <summary>
    /// The divisor is at least 1, so 0 of 0 shows as 0.0%.
    /// </summary>
    private static string Share(int all, int some) => $"{100.0 * some / Math.Max(1, all),4:0.0}%";

    private HeroType TypeOf(int hero) => tables.Lookup<PvpTables>().HeroTypeOf(tables.Lookup<HeroGrowth>().Heroes[hero].ModelId);
}
