namespace Sixways.Game.Battle;

/// <summary>
/// Whom the game itself has placed in the present line-up, kept on this machine. They make way for better ones until the player moves
/// somebody: from then on the line-up is his own.
/// </summary>
internal static class ReadyLineUp
{
    private const char AfterBar = ':';

    private static BattlePlan Plan => BattleManager.Instance.plan;

    /// <summary>Those who must stay home today.</summary>
    private static string Bar => string.Join(' ', Plan.BarredHeroes.Order()) + AfterBar;

    /// <summary>As on the server, a line-up with a name begins as the one without.</summary>
    private static string Record => Preferences.Get(KeyOf(Plan.LineUpName), Preferences.Get(KeyOf("")));

    /// <summary>Under whatever bar: a stand-in makes way as soon as the others may come again.</summary>
    private static string[] Placed => Record[(Record.IndexOf(AfterBar) + 1)..].Split(' ');

    /// <summary>
    /// Of a kept line-up what the player has chosen, with 0 where the game may choose. Null when all of it is his.
    /// </summary>
    public static List<int>? OwnPartOf(IReadOnlyList<int> team)
    {
        var placed = Placed;
        var own = team.Select(hero => placed.Contains($"{hero}") ? 0 : hero).ToList();
        // Whoever is barred leaves a gap that nobody has wanted, until the player has moved somebody under this bar.
        var hasLostSomebody = Plan.BarredHeroes.Count > 0 && team.Contains(0) && !Record.StartsWith(Bar, StringComparison.Ordinal);
        return hasLostSomebody || !own.SequenceEqual(team) ? own : null;
    }

    /// <summary>Those of before count on: a smaller field may only have had no room for them.</summary>
    public static void Keep(IEnumerable<int> placed) => Write(placed.Select(static hero => $"{hero}").Union(Placed));

    /// <summary>The player has moved somebody.</summary>
    public static void GiveUp() => Write([]);

    private static void Write(IEnumerable<string> placed) => Preferences.Set(KeyOf(Plan.LineUpName), Bar + string.Join(' ', placed));

    private static string KeyOf(string lineUp) => RoleRecord.Name($"readyLineUp_{(int)Plan.Type}_{lineUp}_");
}
