/*
 * Writes log lines to the engine's log while the platform's build settings allow it. The public
 * methods choose a level and pass through Write, which asks the switch on each call and lets
 * WQDebug.About join context and message.
 */
using EngineLog = Sixways.Engine.Log;

namespace Sixways.Game.Framework;

/// <summary>The log that follows the build settings alone, whatever <see cref="WQDebug.EnableDebug"/> says.</summary>
public static class Debug
{
    public static bool IsDebug() => PlatformMetaData.Instance.isEnableLog;

    public static void Log(object? message, object? context = null) => Write(EngineLog.Info, message, context);

    public static void LogWarning(object? message, object? context = null) => Write(EngineLog.Warn, message, context);

    public static void LogError(object? message, object? context = null) => Write(EngineLog.Error, message, context);

    /// <summary>
    /// Goes out as an error and obeys the switch, whereas WQDebug.LogException writes regardless.
    /// </summary>
    public static void LogException(Exception exception, object? context = null) => LogError(exception, context);

    /// <summary>
    /// The text is formatted before the switch is asked, so a format that needs more arguments than
    /// given throws even with logging off.
    /// </summary>
    public static void LogFormat(string format, params object?[] args) => Log(string.Format(format, args));

    public static void LogWarningFormat(string format, params object?[] args) => LogWarning(string.Format(format, args));

    public static void LogErrorFormat(string format, params object?[] args) => LogError(string.Format(format, args));

    public static void DebugBreak()
    {
        if (IsDebug())
            WQDebug.DebugBreak();
    }

    private static void Write(Action<string> level, object? message, object? context)
    {
        if (IsDebug())
            level(WQDebug.About(context, message));
    }
}
