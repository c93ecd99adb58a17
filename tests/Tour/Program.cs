using System.Diagnostics;
using System.Reflection;

namespace Sixways.Tour;

/// <summary>Plays the real game in a real window against the local server, and saves pictures of each stop.</summary>
internal static class Program
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static int Main(string[] arguments)
    {
        var wanted = arguments.Skip(1).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var stops = Stops().Where(stop => wanted.Count == 0 || wanted.Contains(stop.Name) || wanted.Contains(RoomOf(stop))).ToList();
        if (arguments.Length == 0 || stops.Count == 0)
        {
            Console.Error.WriteLine("Usage: Tour OUT [room or stop ...]");
            foreach (var room in Stops().GroupBy(RoomOf))
                Console.Error.WriteLine($"  {room.Key}: {string.Join(' ', room.Select(stop => stop.Name))}");
            return 2;
        }
        var folder = Directory.CreateDirectory(arguments[0]).FullName;
        var failed = stops.Count(stop => !Visit(stop, folder));
        Console.WriteLine($"Total: {stops.Count}, Failed: {failed}");
        return failed == 0 ? 0 : 1;
    }

    private static IEnumerable<MethodInfo> Stops() =>
        typeof(Program).Assembly.GetTypes().SelectMany(type => type.GetMethods(Statics)).Where(m => m.IsDefined(typeof(StopAttribute)));

    private static string RoomOf(MethodInfo stop) => stop.DeclaringType!.Name.Replace("Stops", "");

    private static bool Visit(MethodInfo stop, string folder)
    {
        var watch = Stopwatch.StartNew();
        try
        {
            using var game = new TestGame(folder);
            Walk(stop, game);
        }
        catch (Exception fault)
        {
            Console.WriteLine($"{RoomOf(stop)} {stop.Name} FAILED: {fault}");
            return false;
        }
        Console.WriteLine($"{RoomOf(stop)} {stop.Name}: {watch.Elapsed.TotalSeconds:0.0} s");
        return true;
    }

    private static void Walk(MethodInfo stop, TestGame game)
    {
        try
        {
            stop.CreateDelegate<Action<TestGame>>()(game);
        }
        catch
        {
            // Errors that were logged on the way would otherwise hide the reason when the game is disposed.
            game.App.Errors.ForEach(Console.WriteLine);
            game.Picture($"failed-{stop.Name}", settle: false);
            game.App.Errors.Clear();
            throw;
        }
    }
}
