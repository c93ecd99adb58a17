/*
 * Finds the marked static methods once, keeps them in two tables by function id, and calls them by
 * reflection to open a screen or to ask whether its place is open.
 */
using System.Reflection;

namespace Sixways.Game.Ui;

/// <summary>The screens behind the function ids, found by their attributes.</summary>
internal static class FunctionTargets
{
    /// <summary>
    /// Two methods marked for the same function make ToDictionary throw, and the type then fails to
    /// initialise.
    /// </summary>
    private static readonly Dictionary<WndType, MethodInfo>
        Openers = Catalogue.Marked<FunctionAttribute>().ToDictionary(found => found.Mark.Function, found => found.Method),
        Checks = Catalogue.Marked<FunctionCheckAttribute>().ToDictionary(found => found.Mark.Function, found => found.Method);

    public static bool HasScreen(WndType function) => Openers.ContainsKey(function);

    /// <summary>An opener that returns no screen has said why not.</summary>
    public static JumpResult Open(WndType function, IReadOnlyList<int> values)
    {
        if (!Openers.TryGetValue(function, out var opener))
            return JumpResult.Made;
        // Void methods also yield null, so the return type decides: null from a void opener is
        // Made, from any other Refused.
        return Call(opener, opener.GetParameters().Length == 0 ? [] : [values]) switch
        {
            JumpResult result => result,
            null when opener.ReturnType != typeof(void) => JumpResult.Refused,
            _ => JumpResult.Made,
        };
    }

    /// <summary>
    /// A function without a check counts as open.
    /// </summary>
    public static bool Check(WndType function, IReadOnlyList<int> values, bool tip) =>
        !Checks.TryGetValue(function, out var check) || Call(check, [values, tip]) is true;

    /// <summary>
    /// The flag lets a method's own exception reach the caller without a TargetInvocationException
    /// around it.
    /// </summary>
    private static object? Call(MethodInfo method, object[] arguments) =>
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
