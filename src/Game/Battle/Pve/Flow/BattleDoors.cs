namespace Sixways.Game.Battle;

/// <summary>
/// The console's way into battles as a player comes to them: with the server's leave, the player's heroes and the battle screen.
/// </summary>
public static class BattleDoors
{
    /// <summary>The battles that a player chooses, by their rows' keys; false without such a row.</summary>
    private static readonly Dictionary<string, Func<int, bool>> Chosen = new()
    {
        ["story"] = key => Enter(StoryManager.Instance.Rows.Waves.GetValueOrDefault(key), StoryManager.Instance.EnterBattle),
        ["purgatory"] = key =>
            Enter(StoryManager.Instance.GetPurgatory(key), leader => StoryManager.Instance.FightPurgatory(leader, tickets: 1)),
        ["trial"] = key => Enter(Tables.Load<GameConfigTrialStoryWave>().Root.FirstOrDefault(row => row.Id == key),
            TrialLandManager.Instance.EnterBattle),
        ["chaos"] = key => Enter(
            Tables.Load<GameConfigChaoticRealmWave>().Root.FirstOrDefault(row => row.ParentId * 100 + row.Id == key),
            wave => ChaosStoryManager.Instance.StartChaosBattle(wave)),
    };

    /// <summary>In these modes the server says which battle comes next, and their pages lead to it.</summary>
    private static readonly Dictionary<string, WndType> Told = new()
    {
        ["cloister"] = WndType.LostCloister,
        ["star"] = WndType.StarBattlefield,
        ["guildboss"] = WndType.SocietyStory,
        ["wildboss"] = WndType.WildBossList,
        ["worldboss"] = WndType.WorldBoss,
        ["herotrial"] = WndType.HeroTrial,
        ["checkpoint"] = WndType.RandomCheckpoint,
    };

    /// <summary>As "fight story 110303", or "fight star". What the server has against it is told in a toast.</summary>
    [ConsoleCommand("fight KIND KEY", NeedsPlayer = true)]
    private static string Fight(string[] words)
    {
        if (Told.TryGetValue(words[0], out var page))
            return DeveloperConsole.Open(page);
        if (!Chosen.TryGetValue(words[0], out var enter))
            return $"Kinds: {string.Join(", ", Chosen.Keys.Concat(Told.Keys))}.";
        return enter(int.Parse(words[1])) ? "Asked for." : $"There is no {words[0]} row {words[1]}.";
    }

    private static bool Enter<TRow>(TRow? row, Action<TRow> enter) where TRow : class
    {
        if (row is null)
            return false;
        enter(row);
        return true;
    }
}
