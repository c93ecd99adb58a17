namespace Sixways.Game.Battle;

/// <summary>Battles for developers: any type from its table row alone, with lent heroes and without the server.</summary>
public static class PracticeBattle
{
    /// <summary>For each word of the command, the plan of the row with a key, at a level; null without such a row.</summary>
    private static readonly Dictionary<string, Func<int, int, BattlePlan?>> Kinds = new()
    {
        ["story"] = (key, _) => Plan(Tables.Load<GameConfigChapterWave>().Root, row => row.Key == key, BattlePlan.Story),
        ["purgatory"] = (key, _) => Plan(Tables.Load<GameConfigChapterWave>().Root, row => row.Key == key, BattlePlan.Purgatory),
        ["cloister"] = (key, _) => Plan(Tables.Load<GameConfigEndlessCloisterWave>().Root, row => row.Level == key, BattlePlan.Endless),
        ["trial"] = (key, _) => Plan(Tables.Load<GameConfigTrialStoryWave>().Root, row => row.Id == key, BattlePlan.Trial),
        ["chaos"] = (key, _) =>
            Plan(Tables.Load<GameConfigChaoticRealmWave>().Root, row => row.ParentId * 100 + row.Id == key, BattlePlan.Chaos),
        ["star"] = (key, _) => Plan(Tables.Load<GameConfigStarChapterWave>().Root, row => row.ChapterId * 100 + row.Id == key, BattlePlan.Star),
        ["guildboss"] = (key, level) => Plan(Tables.Load<GameConfigSocietyBoss>().Root, row => row.Id == key, row => BattlePlan.GuildBoss(row, level)),
        ["wildboss"] = (key, level) => Plan(Tables.Load<GameConfigWildBoss>().Root, row => row.Id == key, row => BattlePlan.WildBoss(row, level)),
        ["worldboss"] = (key, _) => Tables.Load<GameConfigWorldBoss>().Root.FirstOrDefault(row => row.Id == key) is { } boss
            ? Plan(Tables.Load<GameConfigWorldBossWave>().Root, row => row.Id == key, row => BattlePlan.WorldBoss(row, BossPlan.Of(boss, 1)))
            : null,
        ["herotrial"] = (key, _) => Plan(
            Tables.Load<GameConfigHeroTrialWave>().Root,
            row => row.Id == key,
            row => BattlePlan.HeroTrial(row, Tables.Load<GameConfigHeroTrialWaveMonster>().Root)),
    };

    private static HeroGrowth? growth;

    static PracticeBattle() => RunState.OnReset(() => growth = null);

    /// <summary>Opens the battle of a line such as "story 110301 12 70018 70002": kind, key of the row, level, line-up.</summary>
    /// <returns>What is wrong with the line; null when the battle opens.</returns>
    public static string? Run(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int[] numbers = [.. words.Skip(1).Select(word => int.TryParse(word, out var number) ? number : -1)];
        if (numbers is not [var key, > 0 and var level, .. var team] || numbers.Contains(-1) || !Kinds.TryGetValue(words[0], out var planOf))
            return $"Say {string.Join('|', Kinds.Keys)} KEY LEVEL HERO...";
        if (planOf(key, level) is not { } plan)
            return $"There is no {words[0]} row {key}.";
        Open(plan, level, team);
        return null;
    }

    /// <summary>The battle waits for <see cref="BattleManager.Begin"/>, and stays on its map when it is decided.</summary>
    public static void Open(BattlePlan plan, int level, IReadOnlyList<int> team) =>
        BattleManager.Instance.Open(plan with { PracticeLevel = level, Team = team });

    /// <summary>A hero with the bare attributes of a level, and the first level of all its skills.</summary>
    internal static AgentHero? Lend(int heroId, int level)
    {
        if (AgentHero.Lend(heroId) is not { } hero)
            return null;
        foreach (var (attribute, amount) in (growth ??= new(Tables.Source)).Attributes(new HeroProgress(heroId, level)).Amounts)
            hero.baseBattleProp[attribute] = (float)amount;
        return hero;
    }

    private static BattlePlan? Plan<TRow>(IEnumerable<TRow> rows, Func<TRow, bool> isWanted, Func<TRow, BattlePlan> planOf) =>
        rows.Where(isWanted).Select(planOf).FirstOrDefault();
}
