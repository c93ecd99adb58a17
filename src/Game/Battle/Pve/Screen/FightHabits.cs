namespace Sixways.Game.Battle;

/// <summary>
/// The speed, the automatic battle and the heroes that were chosen last on this machine: the next fight begins with them.
/// </summary>
internal static class FightHabits
{
    private const string SpeedKey = "fightSpeedStep", CampSpeedKey = "campFightSpeed", AutomaticKey = "fightAutomatic",
        LineUpKey = "fightLineUp_", Yes = "1";

    public static int SpeedStep
    {
        get => GetNumber(SpeedKey);
        set => Preferences.Set(SpeedKey, $"{value}");
    }

    /// <summary>That of battles between camps, from 1 on; 0 before any was chosen.</summary>
    public static int CampSpeed
    {
        get => GetNumber(CampSpeedKey);
        set => Preferences.Set(CampSpeedKey, $"{value}");
    }

    public static bool IsAutomatic
    {
        get => Preferences.Get(AutomaticKey) == Yes;
        set => Preferences.Set(AutomaticKey, value ? Yes : "");
    }

    /// <summary>The heroes of the player's last battle on a road, by their milestones; empty before the first one.</summary>
    public static IReadOnlyList<int> LineUp
    {
        get => [.. Preferences.Get(RoleRecord.Name(LineUpKey)).Split(' ').Select(NumberIn).Where(hero => hero > 0)];
        set => Preferences.Set(RoleRecord.Name(LineUpKey), string.Join(' ', value));
    }

    private static int GetNumber(string key) => NumberIn(Preferences.Get(key));

    private static int NumberIn(string text) => int.TryParse(text, out var number) ? Math.Max(0, number) : 0;
}
