namespace Sixways.Rules;

/// <summary>A Pandora box opens sooner by steps of some seconds, each at the same price.</summary>
public static class PandoraHaste
{
    /// <summary>How many steps make it ready at once; the last one may be longer than the wait.</summary>
    public static int Steps(GameSettings settings, long secondsLeft) => settings.pandoraBoxFastTimeInfo is [> 0 and var step, ..]
        ? (int)((Math.Max(0, secondsLeft) + step - 1) / step)
        : 0;
}
