namespace Sixways.Game.Battle;

/// <summary>The heroes of the player's last battle on a road that was open to all heroes, kept on this machine.</summary>
internal static class LastFighters
{
    private const string Key = "fightLineUp_";

    /// <summary>In the order of their milestones; empty before the first battle.</summary>
    public static IReadOnlyList<int> Heroes
    {
        get => [.. Preferences.Get(RoleRecord.Name(Key)).Split(' ').Select(NumberIn).Where(hero => hero > 0)];
        set => Preferences.Set(RoleRecord.Name(Key), string.Join(' ', value));
    }

    private static int NumberIn(string text) => int.TryParse(text, out var number) ? number : 0;
}
