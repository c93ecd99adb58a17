/*
 * Writes developer messages to the engine's log, at information, warning or error level. Plain and
 * coloured lines pass only while EnableDebug is true, which each call checks anew. Overloads that
 * take an object put its type name in front and then call the text-only form.
 */
using EngineLog = Sixways.Engine.Log;

namespace Sixways.Game.Framework;

/// <summary>The developer's log. Only exceptions and formatted lines are written while it is switched off.</summary>
public static class WQDebug
{
    private const string Green = "Green", Red = "#d04545", Amber = "#FFAD00FF";

    /// <summary>
    /// The switch falls back to off at each reset, so it has to be set again afterwards.
    /// </summary>
    static WQDebug() => RunState.OnReset(() => EnableDebug = false);

    public static bool EnableDebug { get; set; }

    public static void Log(string context)
    {
        if (EnableDebug)
            EngineLog.Info(context);
    }

    public static void Log(object obj, string context) => Log(From(obj, context));

    public static void LogCG(string context) => LogIn(Green, context);

    public static void LogCG(object obj, string context) => LogCG(From(obj, context));

    public static void LogCR(string context) => LogIn(Red, context);

    public static void LogCR(object obj, string context) => LogCR(From(obj, context));

    public static void LogCB(string context) => LogIn(Amber, context);

    public static void LogWarning(string context)
    {
        if (EnableDebug)
            EngineLog.Warn(context);
    }

    public static void LogError(string context)
    {
        if (EnableDebug)
            EngineLog.Error(context);
    }

    /// <summary>
    /// Skips EnableDebug on purpose of its callers: WQMsgDispatcher reports failed listeners here
    /// and swallows the exception, so this line is their only trace.
    /// </summary>
    public static void LogException(Exception exception, object? context = null) => EngineLog.Error(About(context, exception));

    public static void LogFormat(string format, params object?[] args) => EngineLog.Info(string.Format(format, args));

    /// <summary>Stops in the debugger, when one is attached.</summary>
    public static void DebugBreak()
    {
        if (System.Diagnostics.Debugger.IsAttached)
            System.Diagnostics.Debugger.Break();
    }

    /// <summary>
    /// Context "Shop" and message 5 give "Shop: 5"; without a context the message stands alone, and
    /// a null message becomes empty text.
    /// </summary>
    internal static string About(object? context, object? message) => context is null ? $"{message}" : $"{context}: {message}";

    /// <summary>
    /// Runs before the switch is checked, so obj must not be null even while the log is off.
    /// </summary>
    private static string From(object obj, string context) => $"[{obj.GetType().Name}] {context}";

    private static void LogIn(string colour, string context)
    {
        if (EnableDebug)
            EngineLog.Info($"<color={colour}>{context}</color>");
    }
}
