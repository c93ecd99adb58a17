namespace Sixways.Rules;

/// <summary>A box of either kind opens sooner by steps of some seconds, each at the same price.</summary>
public static class PandoraBox
{
    /// <summary>The plain one, and the better one.</summary>
    public static readonly IReadOnlyList<int> Kinds = [10060, 18000];

    /// <summary>How many steps make it ready at once; the last one may be longer than the wait.</summary>
    public static int Steps(GameSettings settings, long secondsLeft) => settings.pandoraBoxFastTimeInfo is [> 0 and var step, ..]
        ? (int)((Math.Max(0, secondsLeft) + step - 1) / step)
        : 0;
}
