namespace Sixways.Game.Battle;

/// <summary>The speed and the automatic battle that were chosen last on this machine: the next fight begins with them.</summary>
internal static class FightHabits
{
    private const string SpeedKey = "fightSpeedStep", AutomaticKey = "fightAutomatic", Yes = "1";

    public static int SpeedStep
    {
        get => int.TryParse(Preferences.Get(SpeedKey), out var step) ? Math.Max(0, step) : 0;
        set => Preferences.Set(SpeedKey, $"{value}");
    }

    public static bool IsAutomatic
    {
        get => Preferences.Get(AutomaticKey) == Yes;
        set => Preferences.Set(AutomaticKey, value ? Yes : "");
    }
}
