/*
 * Compares two folders of pictures by file name and prints a line for each one that is new, gone
 * or visibly different. Report walks through the names of both folders, asks Change about those
 * that exist twice, and hands the changed pairs to PictureSheet.
 */
using SkiaSharp;

namespace Sixways.Tour;

/// <summary>Finds the pictures that differ between two tours, and lays old beside new.</summary>
internal static class Comparison
{
    /// <summary>The sum of the three colours' differences that nobody sees.</summary>
    private const int Unseen = 12;

    /// <summary>
    /// The result is 0 even when pictures have changed: differences are something to look at, not a
    /// failure.
    /// </summary>
    public static int Report(string before, string now)
    {
        List<string> changed = [];
        var names = Names(before).Union(Names(now)).Order().ToList();
        foreach (var name in names)
        {
            var (old, current) = (Path.Combine(before, name), Path.Combine(now, name));
            if (!File.Exists(old) || !File.Exists(current))
            {
                Console.WriteLine($"{name,-40} {(File.Exists(current) ? "new" : "gone")}");
                continue;
            }
            if (Change(old, current) is not { } change)
                continue;
            Console.WriteLine($"{name,-40} {change}");
            // Old and new go in as neighbours, so that two columns show them side by side, and
            // half the count is the number of changed pictures.
            changed.AddRange([old, current]);
        }
        // New and gone pictures count among the names but not among the changed: of 10 names with
        // 1 new and 2 changed, it says 2 of 10.
        Console.WriteLine($"{changed.Count / 2} of {names.Count} pictures have changed.");
        foreach (var sheet in PictureSheet.Save(changed, Path.Combine(now, "sheets", "changed"), columns: 2))
            Console.WriteLine(sheet);
        return 0;
    }

    private static IEnumerable<string> Names(string folder) => Directory.GetFiles(folder, "*.png").Select(file => Path.GetFileName(file));

    /// <summary>Where the two differ; null when nobody would see it.</summary>
    private static string? Change(string old, string current)
    {
        using var a = SKBitmap.Decode(old);
        using var b = SKBitmap.Decode(current);
        if (a.Info.Size != b.Info.Size)
            return $"{a.Width}x{a.Height} became {b.Width}x{b.Height}";
        // The sizes are equal from here on, so one offset means the same place in both spans.
        var before = a.GetPixelSpan();
        var now = b.GetPixelSpan();
        var (count, area) = (0, SKRectI.Empty);
        // Four bytes make a pixel, and the fourth is not compared. At a width of 100, offset 1004
        // is pixel 251, which lies at 51,2.
        for (var at = 0; at < before.Length; at += 4)
        {
            var difference = Math.Abs(before[at] - now[at]) + Math.Abs(before[at + 1] - now[at + 1])
                + Math.Abs(before[at + 2] - now[at + 2]);
            // Three colours that are each off by 4 make 12 and still pass; 13 counts.
            if (difference <= Unseen)
                continue;
            count++;
            area.Union(SKRectI.Create(at / 4 % a.Width, at / 4 / a.Width, 1, 1));
        }
        return count == 0 ? null : $"{count,7} pixels within {area.Left},{area.Top} {area.Width}x{area.Height}";
    }
}
