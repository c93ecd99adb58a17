namespace Sixways.Game.Battle;

/// <summary>Battles for developers: any type from its table row alone, with lent heroes and without the server.</summary>
public static class PracticeBattle
{
    private const float SecondsToLook = 3;
    private const int TrialSeconds = 60;

    /// <summary>For each kind, the plan of the row with a key, at a level; null without such a row.</summary>
    private static readonly Dictionary<string, Func<int, int, BattlePlan?>> Kinds = new()
    {
        ["story"] = (key, _) => Plan(StoryWaves, row => row.Key == key, BattlePlan.Story),
        ["purgatory"] = (key, _) => Plan(StoryWaves, row => row.Key == key, BattlePlan.Purgatory),
        ["cloister"] = (key, _) => Plan(Tables.Load<GameConfigEndlessCloisterWave>().Root, row => row.Level == key,
            row => BattlePlan.Endless(row, key - 1)),
        ["trial"] = (key, _) => Plan(Tables.Load<GameConfigTrialStoryWave>().Root, row => row.Id == key, BattlePlan.Trial),
        ["chaos"] = (key, _) =>
            Plan(Tables.Load<GameConfigChaoticRealmWave>().Root, row => row.ParentId * 100 + row.Id == key, BattlePlan.Chaos),
        ["star"] = (key, _) =>
            Plan(Tables.Load<GameConfigStarChapterWave>().Root, row => row.ChapterId * 100 + row.Id == key, row => BattlePlan.Star(row)),
        ["guildboss"] = (key, level) =>
            Plan(Tables.Load<GameConfigSocietyBoss>().Root, row => row.Id == key, row => BattlePlan.GuildBoss(row, level)),
        ["wildboss"] = (key, level) =>
            Plan(Tables.Load<GameConfigWildBoss>().Root, row => row.Id == key, row => BattlePlan.WildBoss(row, level)),
        ["worldboss"] = (key, _) => Plan(Tables.Load<GameConfigWorldBoss>().Root, boss => boss.Id == key, boss =>
            Plan(Tables.Load<GameConfigWorldBossWave>().Root, row => row.Id == key, row =>
                BattlePlan.WorldBoss(row, BossPlan.Of(boss, 1)))),
        ["herotrial"] = (key, _) => Plan(Tables.Load<GameConfigHeroTrialWave>().Root, row => row.Id == key, row =>
            BattlePlan.HeroTrial(row, Draws)),
        ["checkpoint"] = (key, level) => Plan(Tables.Load<GameConfigRandomCheckpointWave>().Root, row => row.Id == key, row =>
            BattlePlan.Checkpoint(row, row.PathId.Zip(row.WaveNum, DrawnRounds.ForCheckpoint), level)),
    };

    private static HeroGrowth? growth;

    static PracticeBattle() => RunState.OnReset(() => growth = null);

    private static IEnumerable<StoryChapterWaveEntity> StoryWaves => StoryManager.Instance.Rows.Waves.Values;

    private static IReadOnlyList<HeroTrialWaveMonsterEntity> Draws => Tables.Load<GameConfigHeroTrialWaveMonster>().Root;

    /// <param name="level">That of a guild or wild boss, or of a checkpoint's strays.</param>
    public static BattlePlan? PlanOf(string kind, int key, int level) => Kinds.GetValueOrDefault(kind)?.Invoke(key, level);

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

    /// <summary>As "battle story 110301 12 70018 70002". The battle is automatic, and is left when it is over.</summary>
    [ConsoleCommand("battle KIND KEY LEVEL HEROES")]
    private static string Run(string[] words)
    {
        int[] numbers = [.. words.Skip(1).Select(int.Parse)];
        var (key, level) = (numbers[0], Math.Max(1, numbers[1]));
        if (PlanOf(words[0], key, level) is not { } plan)
            return NoRow(words[0], key);
        var team = numbers[2..];
        if (plan.Type == BattleType.PveHeroTrail)
            plan = plan with { HeroSeconds = team.Distinct().ToDictionary(heroId => heroId, _ => TrialSeconds) };
        Open(plan, level, team);
        Lasting<RoutineHost>.Instance.Run(Watch(BattleManager.Instance.plan));
        return "Opened.";
    }

    private static string NoRow(string kind, int key) => $"There is no {kind} row {key}. Kinds: {string.Join(", ", Kinds.Keys)}.";

    private static IEnumerator<Wait> Watch(BattlePlan plan)
    {
        var battle = BattleManager.Instance;
        bool IsGone() => !ReferenceEquals(battle.plan, plan);

        yield return Wait.Until(() => battle.canDragHero || IsGone());
        if (IsGone())
            yield break;
        battle.selfmotionBattle = true;
        battle.Begin();
        yield return Wait.Until(() => !battle.GameStart());
        yield return Wait.Seconds(SecondsToLook);
        if (!IsGone())
            battle.OnQuitGame();
    }

    private static BattlePlan? Plan<TRow>(IEnumerable<TRow> rows, Func<TRow, bool> isWanted, Func<TRow, BattlePlan?> planOf) =>
        rows.Where(isWanted).Select(planOf).FirstOrDefault();
}
