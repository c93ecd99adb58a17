/*
 * Reads the command line and either compares two tours or makes one. A tour groups the wanted
 * visits by room, gives each visit a game of its own, and saves the room's pictures on sheets once
 * all its visits are over. A visit that fails is printed and counted, and the next one goes on.
 * The exit code is 0 when all went well, 1 when a visit failed and 2 when the arguments made no
 * sense.
 */
using System.Diagnostics;

namespace Sixways.Tour;

/// <summary>Plays the real game in a real window against the local server, and saves pictures of each stop.</summary>
internal static class Program
{
    private const string Still = "--still";

    /// <summary>
    /// The order of the cases matters: "compare" with exactly two folders is taken first, and with
    /// any other number of words it would be the name of an output folder. A first word with a
    /// dash, such as a lone --still, leads to the usage.
    /// </summary>
    private static int Main(string[] arguments) => arguments switch
    {
        ["compare", var before, var now] => Comparison.Report(before, now),
        [var folder, .. var wishes] when !folder.StartsWith('-') => Walk(folder, wishes.Contains(Still), [.. wishes.Except([Still])]),
        _ => ExplainUsage(),
    };

    private static int ExplainUsage()
    {
        Console.Error.WriteLine("Usage: Tour OUT [--still] [ROOM | STOP | open:FUNCTION ...]   or   Tour compare BEFORE NOW");
        foreach (var room in Visit.All.GroupBy(visit => visit.Room))
            Console.Error.WriteLine($"  {room.Key}: {string.Join(' ', room.Select(visit => visit.Name))}");
        return 2;
    }

    private static int Walk(string folder, bool isStill, string[] wishes)
    {
        // No wishes mean every visit. Otherwise one wish may stand for several visits, and
        // Distinct keeps those that were wished for twice from being walked twice.
        List<Visit> visits = wishes.Length == 0 ? [.. Visit.All] : [.. wishes.SelectMany(Visit.Wished).Distinct()];
        if (visits.Count == 0)
            return ExplainUsage();
        folder = Directory.CreateDirectory(folder).FullName;
        var failed = 0;
        foreach (var room in visits.GroupBy(visit => visit.Room))
        {
            List<string> pictures = [];
            // Count does the walking here: it calls Make once for each visit, which also fills the
            // list that the sheets below are made from.
            failed += room.Count(visit => !Make(visit, folder, isStill, pictures));
            foreach (var sheet in PictureSheet.Save(pictures, Path.Combine(folder, "sheets", room.Key)))
                Console.WriteLine(sheet);
        }
        Console.WriteLine($"Total: {visits.Count}, Failed: {failed}");
        return failed == 0 ? 0 : 1;
    }

    private static bool Make(Visit visit, string folder, bool isStill, List<string> pictures)
    {
        var watch = Stopwatch.StartNew();
        try
        {
            using var game = new TestGame(folder) { IsStill = isStill };
            try
            {
                Walk(visit, game);
            }
            finally
            {
                // Also after a failure, so that the pictures taken up to then, and the one of the
                // failure itself, reach the sheet.
                pictures.AddRange(game.Pictures);
            }
        }
        catch (Exception fault)
        {
            // The outer try holds the making and the disposing of the game too, so a fault in
            // either fails this visit alone.
            Console.WriteLine($"{visit.Room} {visit.Name} FAILED: {fault}");
            return false;
        }
        Console.WriteLine($"{visit.Room} {visit.Name}: {watch.Elapsed.TotalSeconds:0.0} s");
        return true;
    }

    private static void Walk(Visit visit, TestGame game)
    {
        try
        {
            visit.Walk(game);
            // A walk that came to its end still fails if the game noted something unreadable on
            // the way.
            if (game.Unreadable.Count > 0)
                throw new InvalidOperationException(string.Join(Environment.NewLine, game.Unreadable));
        }
        catch
        {
            // Errors that were logged on the way would otherwise hide the reason when the game is disposed.
            game.App.Errors.ForEach(Console.WriteLine);
            game.Picture($"failed-{visit.Name}", settle: false);
            game.App.Errors.Clear();
            throw;
        }
    }
}
