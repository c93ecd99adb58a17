/*
 * Runs the function calls in formulas, whose arguments arrive already computed. Call looks among
 * the built-in functions by name and number of arguments, then handles fill, and passes everything
 * else to the sheet library. The built-ins convert their arguments through Values.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Sixways.ContentBuilder.Tables;

/// <summary>The functions that every formula may call.</summary>
internal static class Functions
{
    private static readonly char[] PartMarks = [':', 'x', ','];

    /// <summary>
    /// A call with another number of arguments misses this table and goes on to the library.
    /// Math.Round takes halves to the even neighbour, so round(2.5) is 2. Adding 360 before the
    /// remainder keeps compass from going negative: compass(-1, 0) is 270.
    /// </summary>
    private static readonly Dictionary<(string Name, int Arguments), Func<object[], object>> BuiltIn = new()
    {
        [("round", 1)] = given => Math.Round(given[0].Number()),
        [("round", 2)] = given => Round(given[0].Number(), given[1].Number()),
        [("amount", 1)] = given => given[0].Number().ToString("N0", CultureInfo.InvariantCulture),
        [("floor", 1)] = given => Math.Floor(given[0].Number()),
        [("min", 2)] = given => Math.Min(given[0].Number(), given[1].Number()),
        [("max", 2)] = given => Math.Max(given[0].Number(), given[1].Number()),
        [("compass", 2)] = given => Math.Round(Math.Atan2(given[0].Number(), given[1].Number()) * 180 / Math.PI + 360) % 360,
        [("count", 1)] = given => (double)given[0].List().Count,
        [("sum", 1)] = given => given[0].List().Sum(Values.Number),
        [("has", 2)] = given => Values.Of(given[0].List().Any(entry => Values.AreSame(entry, given[1]))),
        [("once", 1)] = given => given[0].List().Select(Values.Number).Distinct().Order().Select(number => (object)number).ToList(),
        [("first", 2)] = given => given[0].List().Take((int)given[1].Number()).ToList(),
        [("part", 2)] = given => given[0].Text().Split(PartMarks).ElementAtOrDefault((int)given[1].Number()) ?? "",
        [("scale", 3)] = given => given[0].List().Select(entry => Scale(entry.Text(), given[1].Number(), given[2].Number())).ToList(),
        [("rows", 2)] = given => given[0] is Sheet sheet ? sheet.RowsOf(given[1].Text()) : throw new SourceProblem("rows needs a sheet"),
    };

    public static object Call(string name, object[] arguments, Scope scope)
    {
        // A stack overflow would end the process and can't be caught, so endless recursion is
        // stopped while there is still room to report it.
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new SourceProblem($"'{name}' is called without end");
        if (BuiltIn.TryGetValue((name, arguments.Length), out var function))
            return function(arguments);
        // The template runs in the caller's scope and so sees its variables and row.
        if (name == "fill" && arguments.Length == 1)
            return scope.Library.Template(arguments[0].Text())(scope);
        return scope.Library.Call(name, arguments, scope);
    }

    private static double Round(double number, double step) => Math.Round(number / step) * step;

    /// <summary>Multiplies the amount of an entry such as 10001x400 or 2:14.</summary>
    private static object Scale(string entry, double factor, double step)
    {
        // Without a mark this is 0, and the whole entry is the amount. For 10001x400, factor 1.5
        // and step 50, it is 6, and the result is 10001x600.
        var amountAt = entry.LastIndexOfAny(PartMarks) + 1;
        return entry[..amountAt] + Round(entry[amountAt..].Number() * factor, step).Text();
    }
}
