/*
 * Scans the assembly's static classes once by reflection and turns their marked methods and
 * declared fields into look-up tables of delegates and objects. The static initializers run from
 * top to bottom, so the lists of types and methods must stay above the tables that are built from
 * them. A duplicate key or a method whose signature doesn't fit its delegate throws there, and the
 * whole class then fails at its first use. Listeners are bound later, for each event type when it
 * is first asked for.
 */
using System.Reflection;

namespace Sixways.LocalServer;

/// <summary>Everything that the features declare, found once by attribute and type. Two owners of one code or key are an error.</summary>
internal static class Catalogue
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// The runtime marks a static class as both abstract and sealed, so handlers in ordinary
    /// classes are not found. Sorting by name settles the order of sections and of listeners with
    /// equal Order.
    /// </summary>
    private static readonly Type[] types =
        [.. typeof(Catalogue).Assembly.GetTypes().Where(type => type is { IsAbstract: true, IsSealed: true }).OrderBy(type => type.Name)];

    private static readonly MethodInfo[] methods = [.. types.SelectMany(type => type.GetMethods(Statics))];

    public static OrderedDictionary<string, Section> Sections { get; } = Declared<Section>().Unique(section => section.Key);

    public static OrderedDictionary<int, Product> Products { get; } = Product.ReadAll();

    public static OrderedDictionary<int, Tally> Tallies { get; } = Declared<Tally>().Unique(tally => tally.Counter);

    public static Dictionary<int, Func<Player, long>> Counts { get; } = Marked<CountsAttribute>()
        .ToDictionary(found => found.Mark.Counter, found => found.Method.CreateDelegate<Func<Player, long>>());

    /// <summary>
    /// A method with several marks gets an entry for each code, and each entry carries the For of
    /// its own mark.
    /// </summary>
    public static Dictionary<int, Action<Player, Arguments>> Commands { get; } = Marked<CommandAttribute>()
        .ToDictionary(found => found.Mark.Code, found => HandlerOf(found.Method, found.Mark.For));

    public static Dictionary<int, Action<Turn, Arguments>> Requests { get; } = Marked<RequestAttribute>()
        .ToDictionary(found => found.Mark.Code, found => found.Method.CreateDelegate<Action<Turn, Arguments>>());

    public static Dictionary<int, Func<Turn, Arguments, Func<object>>> Preparations { get; } = Marked<PreparesAttribute>()
        .ToDictionary(found => found.Mark.Code, found => found.Method.CreateDelegate<Func<Turn, Arguments, Func<object>>>());

    /// <summary>By name, so that those of one moment run in the same order everywhere.</summary>
    public static SortedDictionary<string, (Func<Turn, long> Run, long MakesUp)> Alarms { get; } = new(Marked<AlarmAttribute>()
        .ToDictionary(
            found => LocalServer.Alarms.NameOf(found.Method),
            found => (found.Method.CreateDelegate<Func<Turn, long>>(), found.Mark.MakesUp)), StringComparer.Ordinal);

    public static Dictionary<string, (string[] Fields, Action<Player, Arguments> Run)> Modules { get; } = Marked<ConsoleAttribute>()
        .ToDictionary(found => found.Mark.Module, found => (found.Mark.Fields, found.Method.CreateDelegate<Action<Player, Arguments>>()));

    /// <summary>
    /// The key is the exact type of the second parameter, so a listener to a base type doesn't hear
    /// derived events. The sort is stable.
    /// </summary>
    private static readonly ILookup<Type, MethodInfo> listeners = Marked<HearsAttribute>()
        .OrderBy(found => found.Mark.Order)
        .ToLookup(found => found.Method.GetParameters()[1].ParameterType, found => found.Method);

    private static Action<Player, Arguments> HandlerOf(MethodInfo method, int thing)
    {
        if (method.GetParameters().Length == 2)
            return method.CreateDelegate<Action<Player, Arguments>>();
        // The closure binds this mark's number, so one method marked with For = 1 and For = 2
        // becomes two handlers.
        var handler = method.CreateDelegate<Action<Player, Arguments, int>>();
        return (player, args) => handler(player, args, thing);
    }

    /// <summary>
    /// Takes single fields and arrays alike. Reading a field runs its class's static initializer,
    /// which must not rely on tables here that are still unfilled.
    /// </summary>
    private static IEnumerable<T> Declared<T>() => types
        .SelectMany(type => type.GetFields(Statics))
        .Where(member => member.FieldType == typeof(T) || member.FieldType == typeof(T[]))
        .SelectMany(member => member.GetValue(null) as T[] ?? [(T)member.GetValue(null)!]);

    private static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>() where T : Attribute =>
        methods.SelectMany(method => method.GetCustomAttributes<T>().Select(mark => (method, mark)));

    public static class ListenersOf<TEvent>
    {
        /// <summary>
        /// An event that nobody hears gives an empty array, since a lookup returns an empty
        /// sequence for an unknown key.
        /// </summary>
        public static readonly Action<Player, TEvent>[] All =
            [.. listeners[typeof(TEvent)].Select(method => method.CreateDelegate<Action<Player, TEvent>>())];
    }
}
