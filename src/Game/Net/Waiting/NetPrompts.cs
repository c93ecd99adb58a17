namespace Sixways.Game.Net;

/// <summary>How the network speaks to the player. The interface sets these at start-up; without one the words go to the log.</summary>
public static class NetPrompts
{
    static NetPrompts()
    {
        Reset();
        RunState.OnReset(Reset);
    }

    /// <summary>Opens the notice dialog with a finished text and the actions of its confirm and close buttons.</summary>
    public static Func<string, Action?, Action?, Component?> ShowDialog { get; set; } = null!;

    public static Action<string> ShowToast { get; set; } = null!;

    private static void Reset()
    {
        ShowToast = Log.Warn;
        ShowDialog = (text, _, _) =>
        {
            Log.Warn(text);
            return null;
        };
    }
}
