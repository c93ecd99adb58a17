using Sixways.LocalServer;

namespace Sixways.Balance;

/// <summary>
/// One page on how players live among the others: what they win, where it leads on every board, and what it earns, beside the plan.
/// </summary>
internal sealed class LifeReport(string who, int slowness, double pace, double climb)
{
    private const int UsualDays = 60, Width = 9, NameWidth = 26;

    /// <summary>
    /// Whoever has so many times as much is far above: a tenth more power wins two fights of three, other things must differ more.
    /// </summary>
    private const double FarInPower = 1.1, Far = 1.25;
    private const int SeveralBeside = 3;

    private static readonly int[] columns = [1, 3, 7, 14, 21, 30, 45, 60, 75, 90, 120, 150, 180];

    /// <summary>
    /// How many days each needs for one of the sheet's, and how fast they gain experience and climb the ladders, against a keen one. The
    /// sheet's payer spends hundreds, and there is play money for twice the time.
    /// </summary>
    private static readonly LifeReport[] reports = [new("halfhour", 1, .6, .8), new("keen", 1, 1, 1), new("payer", 2, 1, 1.1)];

    /// <summary>On some boards the sheet of ages knows how far the player is.</summary>
    private static readonly (string Name, int Type, string? Ladder)[] boards =
    [
        ("power", RankType.BattleSwordRank, null), ("level", RankType.LevelRank, null), ("hero", RankType.SingleHeroBattleSword, null),
        ("lord", RankType.MainHero, null), ("team arena", RankType.TeamArenaRank, null),
        ("stars of the roads", RankType.StoryStarRank, "roadStars"),
        ("cloister", RankType.ReincarnationHigh, "cloister"), ("tower", RankType.TowerOfIllusionsRank, "tower"),
        ("mirror", RankType.MirrorRank, "mirror"), ("temple", RankType.CampTrial, "temple"),
    ];

    /// <summary>The days stand in the first line.</summary>
    private static readonly List<string[]> plans =
        [.. File.ReadLines("tests/Balance/plan.tsv").Where(line => line[0] != '#').Select(line => line.Split('\t'))];

    private readonly OrderedDictionary<string, List<string>> rows = [];

    private string Who => who;

    /// <summary>What rivals can bring.</summary>
    public static IReadOnlyList<(string Name, int Id)> Treasures { get; } =
        [
            ("diamonds", KnapsackType.Diamond), ("arena coins", KnapsackType.ArenaCoin), ("guild coins", KnapsackType.SocietyCoin),
            ("renown", KnapsackType.PrestigeCoin), ("summit coins", KnapsackType.PeakCoin),
            ("lucky charms", KnapsackType.ArtifactStrengthTick),
        ];

    public static int Run(string[] words)
    {
        var days = words.Select(word => int.TryParse(word, out var number) ? number : 0).Append(0).Max();
        var chosen = reports.Where(report => words.Contains(report.Who)).ToList();
        foreach (var report in chosen.Count > 0 ? chosen : [.. reports])
            report.Print(days > 0 ? days : UsualDays);
        return 0;
    }

    private void Print(int days)
    {
        using var life = new Life(who, slowness);
        for (var day = 1; day <= days; day++)
        {
            life.Live(day, pace);
            if (columns.Contains(day) || day == days)
                Describe(life, day);
        }
        foreach (var (name, cells) in rows)
        {
            PrintRow(name, cells);
            if (plans.Find(plan => plan[0] == name && (plan[1] == who || plan[1] == "")) is { } planned)
                PrintRow("    planned",
                    [.. rows.First().Value.Select(day => planned.ElementAtOrDefault(Array.IndexOf(plans[0], day)) ?? "")]);
        }
        Console.WriteLine();
    }

    private static void PrintRow(string name, IEnumerable<string> cells) =>
        Console.WriteLine(name.PadRight(NameWidth) + string.Concat(cells.Select(cell => cell.PadLeft(Width))));

    private void Describe(Life life, int day)
    {
        Add($"{who}, day", $"{day}");
        Add("team's power", $"{life.Read(player => CampTeams.Of(player, PvpPlayId.Arena)[0].GetLong("battleSword")):N0}");
        foreach (var mode in (string[])[
            "arena", "arena upwards", "teams", "teams again", "teams of five", "chapter", "summit", "war", "the keep"
        ])
            Add($"{mode}: won in 100 (of)",
                life.Fights.Remove(mode, out var fights) ? $"{100 * fights.Won / fights.Fought} ({fights.Fought})" : "");
        Add("arena: rank", $"{life.Read(Ladder.RankOf)}");
        Add("summit: rank", $"{life.SummitRank}");
        Add("war: points held", $"{life.WarPoints}");
        Add("guild boss: level", $"{life.Read(player => Guild.Of(player) is { } guild ? GuildBoss.Of(guild, player.Turn).Level : 0)}");
        Add("world boss: place", $"{life.Read(WorldBossPlace)}");
        Reach("tower: storeys", life.Read(ModeReport.ClimbTower));
        Reach("mirror: missions", life.Read(player => player[Roster.Heroes].Sum(hero => ModeReport.BeatReflections(player, hero))));
        var houses = life.Read(player => player.Tables.Load<GameConfigTimeTemple>().Root);
        Reach("temple: waves", life.Read(player => houses.Sum(house => ModeReport.PassWaves(player, house.Id))));
        foreach (var (name, type, ladder) in boards)
            Add($"{name}: place of 61", life.Read(player => Standing(player, type, ladder == null ? null : Age.At(day * climb)[ladder])));
        foreach (var (name, id) in Treasures)
            Add(name, $"{life.Earned.GetValueOrDefault(id)}");
    }

    /// <summary>Nobody falls from a ladder on a day with less luck.</summary>
    private void Reach(string row, int step) =>
        Add(row, $"{Math.Max(step, rows.TryGetValue(row, out var cells) ? int.Parse(cells[^1]) : 0)}");

    private void Add(string row, string cell)
    {
        if (!rows.TryGetValue(row, out var cells))
            rows[row] = cells = [];
        cells.Add(cell);
    }

    /// <summary>Among those who fight it three times a day, as the player does.</summary>
    private static int WorldBossPlace(LocalServer.Player player) => 1 + WorldBossCrowd.Of(player.Turn, player.Turn.Today).Fighters
        .Count(fighter => BossDamage.Of(Strength.Of(player.Turn, "arena", fighter.Rank), ratio: 1, BossDamage.ToWorldBoss)
            > BossDamage.Of(Life.StrengthOf(player), ratio: 1, BossDamage.ToWorldBoss));

    /// <summary>The place on a board, with a mark where nobody is below, fewer than some beside, or nobody far above.</summary>
    private static string Standing(LocalServer.Player player, int type, long? reached)
    {
        var value = type == RankType.TowerOfIllusionsRank ? MagicTower.HighestStorey : Ranks.CountedOn(type)!;
        var own = (double)(reached ?? value(player));
        var others = player.Turn.Cast.Select(other => (double)value(other)).ToList();
        var isPower = type is RankType.BattleSwordRank or RankType.SingleHeroBattleSword or RankType.MainHero or RankType.TeamArenaRank;
        var far = isPower ? FarInPower : Far;
        var (below, above) = (others.Count(other => other < own), others.Count(other => other > own * far));
        var beside = others.Count(other => other <= own * Far && other >= own / Far);
        var marks = $"{(below == 0 ? "v" : "")}{(beside < SeveralBeside ? "=" : "")}{(above == 0 ? "^" : "")}";
        return $"{marks}{1 + others.Count(other => other > own)}";
    }
}
