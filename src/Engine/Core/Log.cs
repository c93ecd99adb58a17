using System.Diagnostics;

namespace Sixways.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One entry of the log.</summary>
public readonly record struct LogLine(LogLevel Level, string Text)
{
    public override string ToString() => Level == LogLevel.Info ? Text : $"{Level}: {Text}";
}

/// <summary>The log; any thread may write to it.</summary>
public static class Log
{
    private const int LinesOnScreen = 20;

    private static readonly Lock Gate = new();
    private static readonly PerApplication<HashSet<(int Owner, string Fault)>> Reported = new(() => []);
    private static readonly PerApplication<Queue<string>> Shown = new(() => []);

    /// <summary>Raised on the writer's thread. Listeners are dropped when the application ends.</summary>
    public static event Action<LogLine>? Written;

    internal static Queue<string> ScreenLines => Shown.Value;

    public static void Info(string text) => Write(new(LogLevel.Info, text));

    public static void Warn(string text) => Write(new(LogLevel.Warning, text));

    public static void Error(string text) => Write(new(LogLevel.Error, text));

    /// <summary>Shows a line in the window's corner, over everything. Main thread only.</summary>
    public static void OnScreen(string text)
    {
        ScreenLines.Enqueue(text);
        if (ScreenLines.Count > LinesOnScreen)
            ScreenLines.Dequeue();
    }

    /// <summary>Reports an exception of a callback; a component that fails alike in every frame is reported once.</summary>
    public static void Fault(Exception fault, Component? owner = null)
    {
        lock (Gate)
        {
            if (owner == null)
                Error(fault.ToString());
            // Without line numbers: the same call has others once it has been made fast.
            else if (Reported.Value.Add((owner.Serial, fault.Message + new StackTrace(fault, fNeedFileInfo: false))))
                Error($"{owner}: {fault}");
        }
    }

    internal static void DropListeners() => Written = null;

    private static void Write(LogLine line)
    {
        lock (Gate)
            Written?.Invoke(line);
    }
}
