namespace Sixways.Game.Battle;

/// <summary>The speed and the automatic battle that were chosen last on this machine: the next fight begins with them.</summary>
internal static class FightHabits
{
    private const string SpeedKey = "fightSpeedStep", CampSpeedKey = "campFightSpeed", AutomaticKey = "fightAutomatic", Yes = "1";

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

    private static int GetNumber(string key) => int.TryParse(Preferences.Get(key), out var number) ? Math.Max(0, number) : 0;
}
