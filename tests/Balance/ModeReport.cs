using System.Globalization;

namespace Sixways.Balance;

/// <summary>
/// Fights the battles of the later modes as players whom the economy expects on certain days, and tells how each one ends.
/// </summary>
internal sealed partial class ModeReport(TestGame game, IReadOnlyList<DayPlayer> players)
{
    private const string Usage = "Usage: scripts/balance modes KIND [halfhour|keen|payer] [DAY...] [LEVEL...] [reserve]";
    private const float LeastReserve = 0.02f, MostReserve = 60;
    private const int LeastLevel = 1000, Halvings = 9, MostHeroes = 8, BarredHeroes = 2, FarTrial = 3, MeltingTrial = 4, RoadSkills = 4;
    private const float FarReach = 5, GrowthOfStep = 0.12f;

    /// <summary>The battles that the keen player has behind him on these days, see the economy's ladders.</summary>
    private static readonly int[] LadderDays = [1, 2, 7, 14, 30, 60, 90, 105];

    private static readonly Dictionary<string, int[]> Ladders = new()
    {
        ["chaos"] = [0, 0, 8, 14, 25, 41, 55, 60],
        ["star"] = [0, 0, 8, 14, 25, 41, 55, 60],
        ["hard"] = [6, 17, 29, 40, 55, 60, 60, 60],
        ["hell"] = [0, 2, 9, 17, 30, 50, 60, 60],
        ["nightmare"] = [0, 0, 0, 1, 9, 30, 52, 60],
    };

    /// <summary>Where the half-hour player stands on the same days.</summary>
    private static readonly Dictionary<string, int[]> SlowLadders = new()
    {
        ["hard"] = [0, 5, 22, 33, 52, 60, 60, 60],
        ["hell"] = [0, 0, 1, 8, 23, 51, 60, 60],
        ["nightmare"] = [0, 0, 0, 0, 2, 15, 43, 60],
    };

    /// <summary>The levels of the first difficulty that each player has won after his first day, his second and so on.</summary>
    private static readonly Dictionary<string, int[]> RoadLadders = new()
    {
        ["halfhour"] = [15, 21, 26, 29, 32, 35, 39, 40, 42, 43, 45, 46, 50, 54, 56, 57, 58, 60],
        ["keen"] = [23, 33, 36, 39, 41, 46, 55, 60],
        ["payer"] = [23, 33, 39, 44, 51, 58, 60],
    };

    private static readonly BuffType[] Holds =
        [BuffType.Dizziness, BuffType.Frozen, BuffType.Bind, BuffType.StrikeFly, BuffType.Reverse, BuffType.Fear, BuffType.MoveSpeed];

    /// <summary>When he should win each level of a trial.</summary>
    private static readonly int[] TrialDays = [3, 4, 6, 8, 11, 15, 26, 52];

    /// <summary>When he should get through the wash of each land almost unharmed.</summary>
    private static readonly int[] WashDays = [3, 5, 8, 14, 30, 60];

    private readonly ModeFights fights = new(game);
    private DayPlayer? present;

    public static int Run(string[] words)
    {
        if (words is not [var kind, ..] || !(KeysOf.ContainsKey(kind) || OpenKinds.ContainsKey(kind)))
        {
            Console.Error.WriteLine($"{Usage}\nKinds: {string.Join(' ', KeysOf.Keys)} {string.Join(' ', OpenKinds.Keys)}");
            return 2;
        }
        var numbers = words.Select(word => int.TryParse(word, out var number) ? number : 0).Where(number => number > 0)
            .ToLookup(number => number < LeastLevel);
        var days = numbers[true].ToList();
        foreach (var who in (string[])["halfhour", "keen", "payer"])
        {
            if (!words.Contains(who) && (who != "keen" || words.Intersect(["halfhour", "payer"]).Any()))
                continue;
            TestBattle.LoadTables();
            using var game = new TestGame().Enter();
            Log.Written += line =>
            {
                if (line.Level == LogLevel.Error)
                    Console.Error.WriteLine(line.Text);
            };
            var players = DayPlayer.Load("tests/Balance/players.tsv").Where(player => player.Who == who).ToList();
            var report = new ModeReport(game, players);
            Console.WriteLine(KeysOf.ContainsKey(kind)
                ? $"{who}: the lord's health in % at the end: skills never cast, automatic, clicked as soon as blue glows, by hand"
                : $"{who}: automatic, then by hand");
            if (KeysOf.ContainsKey(kind))
                report.Print(kind, days, [.. numbers[false]], words.Contains("reserve"));
            else
                report.PrintOpen(kind, days, words.Contains("reserve"));
        }
        return 0;
    }

    /// <summary>The keys under which the practice battles find the rows of a kind, in the order of the table.</summary>
    private static readonly Dictionary<string, Func<IEnumerable<int>>> KeysOf = new()
    {
        ["star"] = () => Tables.Load<GameConfigStarChapterWave>().Root.Select(row => row.ChapterId * 100 + row.Id),
        ["chaos"] = () => Tables.Load<GameConfigChaoticRealmWave>().Root.Select(row => row.ParentId * 100 + row.Id),
        ["trial"] = () => Tables.Load<GameConfigTrialStoryWave>().Root.Select(row => row.Id),
        ["purgatory"] = () => Tables.Load<GameConfigPurgatoryMonster>().Root.Select(row => row.Id * 100 + 1),
        ["normal"] = () => BattlesOf(difficulty: 1),
        ["hard"] = () => BattlesOf(difficulty: 2),
        ["hell"] = () => BattlesOf(difficulty: 3),
        ["nightmare"] = () => BattlesOf(difficulty: 4),
    };

    private static IEnumerable<int> BattlesOf(int difficulty) =>
        StoryManager.Instance.Rows.Levels.Values.Where(level => level.Level == difficulty)
            .SelectMany(level => StoryManager.Instance.Rows.WavesOf(level.GetParentId())).Select(wave => wave.Key).Order();

    /// <param name="levels">As 6203, or single battles as 620303; none for all.</param>
    private void Print(string kind, List<int> days, List<int> levels, bool withReserve)
    {
        // A player cannot grow younger, so the days come in their order.
        var chosen = KeysOf[kind]().Index()
            .Where(entry => levels.Count == 0 || levels.Contains(StoryKey.LevelOf(entry.Item)) || levels.Contains(entry.Item)).ToList();
        var battles = chosen.SelectMany(entry =>
            (days.Count > 0 ? days : [DateOf(kind, entry.Item, entry.Index + 1)]).Select(day => (entry.Item, Player: PlayerOn(day))));
        foreach (var (key, player) in battles.OrderBy(battle => battle.Player.Day))
        {
            Become(player);
            var plan = PlanOf(kind, key, player);
            // The condition of a star battle usually keeps some of the best at home.
            var barred = kind == "star" ? BarredHeroes : 0;
            var team = ModeFights.Strongest(player, barred + Math.Min(MostHeroes, plan.Towers.Count), hero => Suits(plan, hero))[barred..];
            Console.Write($"{kind} {key,7} day {player.Day,3} level {player.Level,2} ");
            foreach (var casting in (Casting[])[Casting.Nobody, Casting.Automatic, Casting.AtBlue, Casting.ByHand])
            {
                var end = fights.Try(plan, team, casting, key);
                Console.Write($"{100 * end.Lord,5:0}");
                if (casting == Casting.ByHand)
                    Console.Write($"  {end.Seconds,4:0} s {end.Killed,3} of {end.Sent,3} strays");
            }
            if (withReserve)
            {
                foreach (var (casting, share) in Aims(plan))
                    Console.Write(string.Create(CultureInfo.InvariantCulture, $"{Reserve(plan, team, casting, share, key),8:0.000}"));
            }
            Console.WriteLine();
        }
    }

    /// <summary>What one wants to know of the strays' health: who should keep how much of the lord's.</summary>
    private static (Casting, float)[] Aims(BattlePlan plan)
    {
        if (plan.Type == BattleType.PveInstance)
            return [(Casting.Automatic, RoadWalk.ThreeStars), (Casting.ByHand, RoadWalk.ThreeStars)];
        var casting = BattleRules.Of(plan.Type).IsByHand ? Casting.ByHand : Casting.Automatic;
        return [(casting, 0.01f), (casting, RoadWalk.ThreeStars)];
    }

    private static BattlePlan PlanOf(string kind, int key, DayPlayer player)
    {
        var plan = PracticeBattle.PlanOf(kind is "normal" or "hard" or "hell" or "nightmare" ? "story" : kind, key, player.Level)!;
        return plan.Row is TrialStoryWaveEntity level
            ? plan with { LordHpRatio = Tables.Load<GameConfigTrialStory>().Root
                .First(trial => trial.Type == level.Type).HpAmplification / 1000 }
            : plan;
    }

    /// <summary>
    /// How gladly a sensible player takes the hero along: shooters to the far road, whoever holds strays to the melting ones, and nobody
    /// whom a level bars.
    /// </summary>
    private static int Suits(BattlePlan plan, HeroEntity hero)
    {
        var skills = hero.SkillIds.Select(id => SkillManager.Instance.GetSkillLevelConfig(id, 1)!).ToList();
        return plan.Row switch
        {
            TrialStoryWaveEntity { Type: FarTrial } => skills[0].AttackRange >= FarReach ? 1 : 0,
            TrialStoryWaveEntity { Type: MeltingTrial } => skills.Take(RoadSkills).Count(skill =>
                skill.BuffId.Any(buff => Holds.Contains(HeroManager.Instance.GetBuffConfigById(buff)?.Kind ?? BuffType.Harm))),
            StoryChapterWaveEntity wave when plan.Type == BattleType.PveInstance =>
                StoryManager.Instance.Rows.Levels[wave.ParentId].RequireCamps.Contains(hero.Camp) ? -1 : 0,
            _ => 0,
        };
    }

    /// <summary>The day on which the economy expects the player at this battle, the keen one where nothing is known of others.</summary>
    private int DateOf(string kind, int key, int step)
    {
        if (kind == "normal")
            return 1 + Array.FindIndex(RoadLadders[players[0].Who], reached => reached >= LevelsUpTo(key));
        if (kind == "trial")
            return TrialDays[(step - 1) % TrialDays.Length];
        if (kind == "purgatory")
            return WashDays[step - 1];
        if (SlowLadders.ContainsKey(kind))
            step = LevelsUpTo(key);
        var steps = players[0].Who == "halfhour" && SlowLadders.TryGetValue(kind, out var slow) ? slow : Ladders[kind];
        var next = Math.Min(steps.Length - 1, Math.Max(1, Array.FindIndex(steps, reached => reached >= step)));
        var share = (float)(step - steps[next - 1]) / (steps[next] - steps[next - 1]);
        return (int)MathF.Round(float.Lerp(LadderDays[next - 1], LadderDays[next], share));
    }

    /// <summary>The levels of a difficulty from the first one to that of a battle.</summary>
    private static int LevelsUpTo(int battle)
    {
        const int LevelsOfRoad = 10;
        var level = StoryKey.LevelOf(battle);
        return (StoryKey.Chapter(level) - 1) * LevelsOfRoad + StoryKey.Number(level);
    }

    private DayPlayer PlayerOn(int day) =>
        players.OrderBy(player => Math.Abs(player.Day - day)).ThenByDescending(player => player.Day).First();

    private void Become(DayPlayer player)
    {
        if (player == present)
            return;
        player.Take(game);
        present = player;
    }

    /// <summary>How much healthier all strays could be for the lord to keep this share of his health.</summary>
    private float Reserve(BattlePlan plan, List<int> team, Casting casting, float share, int seed) => Highest(factor =>
    {
        var stronger = plan.MonsterLevel is null
            ? plan with { GrowthSteps = (int)((factor - 1) / GrowthOfStep) }
            : plan with { WaveRatio = factor * (plan.WaveRatio > 0 ? plan.WaveRatio : 1) };
        return fights.Try(stronger, team, casting, seed).Lord >= share;
    });

    private static float Highest(Predicate<float> isWon)
    {
        var (low, high) = (LeastReserve, MostReserve);
        for (var halving = 0; halving < Halvings; halving++)
        {
            var middle = MathF.Sqrt(low * high);
            (low, high) = isWon(middle) ? (middle, high) : (low, middle);
        }
        return MathF.Sqrt(low * high);
    }
}
