using System.Reflection;

namespace Sixways.Tour;

/// <summary>One walk through a fresh game.</summary>
internal sealed record Visit(string Room, string Name, Action<TestGame> Walk)
{
    private const string Opening = "open:";
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static IReadOnlyList<Visit> All { get; } =
    [
        .. from type in typeof(Visit).Assembly.GetTypes()
           from method in type.GetMethods(Statics)
           where method.IsDefined(typeof(StopAttribute))
           select new Visit(type.Name.Replace("Stops", ""), method.Name, method.CreateDelegate<Action<TestGame>>()),
    ];

    /// <summary>
    /// A room's name means that room alone, though stops of others may have it: the tests walk all rooms at the same time, and each saves
    /// its own pictures.
    /// </summary>
    /// <param name="wish">A room, a stop, or open:FUNCTION with the jump's values behind it, as open:Shop:2.</param>
    public static IEnumerable<Visit> Wished(string wish)
    {
        if (wish.StartsWith(Opening, StringComparison.OrdinalIgnoreCase))
            return [ToFunction(wish[Opening.Length..])];
        var room = All.Where(visit => wish.Equals(visit.Room, StringComparison.OrdinalIgnoreCase)).ToList();
        return room.Count > 0 ? room : All.Where(visit => wish.Equals(visit.Name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Any screen that the game has, with a grown account's data.</summary>
    private static Visit ToFunction(string wish)
    {
        var words = wish.Split(':');
        var function = Enum.Parse<WndType>(words[0], ignoreCase: true);
        return new("open", words[0], game =>
        {
            game.Enter(advanced: true);
            if (!GotoFucManager.Instance.GotoFunctionOfId(function, [.. words.Skip(1).Select(int.Parse)]))
                throw new InvalidOperationException(GotoFucManager.Instance.WhyClosed((int)function));
            game.AwaitScene();
            game.Picture($"open-{string.Join('-', words)}");
        });
    }
}
