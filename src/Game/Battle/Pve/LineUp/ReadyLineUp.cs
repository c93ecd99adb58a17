namespace Sixways.Game.Battle;

/// <summary>
/// Whom the game itself has placed in the present kind of battle, kept on this machine. They make way for better ones until the player
/// moves somebody: from then on the line-up is his own.
/// </summary>
internal static class ReadyLineUp
{
    private const char AfterBar = ':';

    private static string Key => RoleRecord.Name($"readyLineUp_{(int)BattleManager.Instance.battleType}_");

    /// <summary>Those who must stay home today: with others barred it is another line-up.</summary>
    private static string Bar => string.Join(' ', BattleManager.Instance.plan.BarredHeroes.Order()) + AfterBar;

    /// <summary>Null where neither the game nor the player has placed anybody under this bar; empty once the player has.</summary>
    private static string? Placed => Preferences.Get(Key) is var record && record.StartsWith(Bar, StringComparison.Ordinal)
        ? record[Bar.Length..]
        : null;

    /// <summary>
    /// Of a kept line-up what the player has chosen, with 0 where the game may choose. Null when all of it is his.
    /// </summary>
    public static List<int>? OwnPartOf(IReadOnlyList<int> team)
    {
        var placed = Placed?.Split(' ') ?? [];
        var own = team.Select(hero => placed.Contains($"{hero}") ? 0 : hero).ToList();
        // Whoever is barred leaves a gap that nobody has wanted.
        var hasLostSomebody = Placed is null && BattleManager.Instance.plan.BarredHeroes.Count > 0 && team.Contains(0);
        return hasLostSomebody || !own.SequenceEqual(team) ? own : null;
    }

    public static void Keep(IEnumerable<int> placed) => Preferences.Set(Key, Bar + string.Join(' ', placed));

    /// <summary>The player has moved somebody.</summary>
    public static void GiveUp() => Keep([]);
}
