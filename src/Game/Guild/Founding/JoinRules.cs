namespace Sixways.Game.Guild;

/// <summary>Chooses how a guild takes newcomers, and from which level and power on. The settings name the steps.</summary>
public sealed class JoinRules : Component
{
    private Label statusLab = null!, levelLab = null!, powerLab = null!;
    private IconButton[] limitSteps = [];

    public SocietyJoinStatus Status { get; private set; }

    public int Level { get; private set; }

    public long Power { get; private set; }

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>Nobody has to reach the limits of a guild that takes nobody.</summary>
    private bool HasLimits => Status != SocietyJoinStatus.Closed;

    public void Show(SocietyJoinStatus status, int level, long power)
    {
        // Everybody has the first level: it limits nobody, and is no step.
        (Status, Level, Power) = (status, level > 1 ? level : 0, power);
        statusLab.Text = LanguageTool.GetTextOf("society_create_join_status_{0}", (int)status);
        var anyone = LanguageTool.GetTextOf("society_create_join_status_{0}", 0);
        levelLab.Text = Level < 1 ? anyone : $"{LanguageTool.GetText(LanguageConstant.SOCIETY_CREATE_LEVELLIMIT)} {Level}";
        powerLab.Text = power < 1 ? anyone : $"{power:N0}";
        levelLab.Colour = powerLab.Colour = HasLimits ? Palette.Ivory : Palette.Mist;
        foreach (var step in limitSteps)
            step.Grey = !HasLimits;
    }

    private void OnStatus(int by)
    {
        var count = Settings.societyJoinStatus.Count;
        Show((SocietyJoinStatus)(((int)Status + by + count) % count), Level, Power);
    }

    private void OnLevel(int by)
    {
        if (HasLimits && Settings.societyLevelLimit is [var least, var most, var step, ..])
            Show(Status, (int)Around(Level + by * step, least, most), Power);
    }

    /// <summary>From a threshold on the steps are larger.</summary>
    private void OnPower(int by)
    {
        if (!HasLimits || Settings.societySwordLimit is not [var least, var most, var small, var threshold, var large, ..])
            return;
        var step = (by > 0 ? Power >= threshold : Power > threshold) ? large : small;
        Show(Status, Level, Around(Power + by * step, least, most));
    }

    private static long Around(long value, long least, long most) => value < least ? most : value > most ? least : value;
}
