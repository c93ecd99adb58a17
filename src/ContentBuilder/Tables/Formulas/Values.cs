using System.Globalization;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Cells have no types: a formula converts a value to the type that it needs.</summary>
internal static class Values
{
    private const int DecimalsKept = 4;

    public static string Text(this object value) => value switch
    {
        string text => text,
        // Adding zero turns a negative zero into a plain one.
        double number => (Math.Round(number, DecimalsKept) + 0.0).ToString("0.####", CultureInfo.InvariantCulture),
        IReadOnlyList<object> list => string.Join(' ', list.Select(Text).Where(entry => entry != "")),
        _ => throw new SourceProblem("a sheet or a row stands where one of its cells should"),
    };

    /// <summary>An empty cell counts as 0.</summary>
    public static double Number(this object value) => value switch
    {
        double number => number,
        "" => 0,
        _ => double.TryParse(value.Text(), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number
            : throw new SourceProblem($"'{value.Text()}' is not a number"),
    };

    /// <summary>The rows of a sheet, or the blank-separated entries of a cell.</summary>
    public static IReadOnlyList<object> List(this object value) => value switch
    {
        Sheet sheet => sheet.Rows,
        IReadOnlyList<object> list => list,
        _ => value.Text().Split(' ', StringSplitOptions.RemoveEmptyEntries),
    };

    public static bool IsTrue(this object value) => value is SheetRow || value.Text() is not ("" or "0");

    /// <summary>A value that is compared with a number must be one or be empty, so that misspelt numbers are found.</summary>
    public static bool AreSame(object left, object right) => (left, right) switch
    {
        (double, string { Length: > 0 }) => left.Text() == right.Number().Text(),
        (string { Length: > 0 }, double) => left.Number().Text() == right.Text(),
        _ => left.Text() == right.Text(),
    };

    public static object Of(bool truth) => truth ? 1.0 : 0.0;
}
