namespace Sixways.LocalServer;

/// <summary>
/// Marks <c>static void Name(Player player, Arguments args)</c> as the handler of a logged-in player's command. Where several commands do
/// the same for different things, a third parameter gets <see cref="For"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class CommandAttribute(int code) : Attribute
{
    public int Code => code;

    public int For { get; init; }
}

/// <summary>Marks <c>static void Name(Turn turn, Arguments args)</c> as the handler of a request that needs no logged-in player.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class RequestAttribute(int code) : Attribute
{
    public int Code => code;
}

/// <summary>
/// Marks <c>static long Name(Turn turn)</c> as work that begins at its moment, whoever plays. It gives the server second of its next
/// run, and may run at any time to find that nothing is due: a server that knows it for the first time runs it at once.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AlarmAttribute : Attribute
{
    /// <summary>
    /// Runs that were missed, because the server was off or its clock moved, are made up in order. Of older ones than these seconds,
    /// one is enough.
    /// </summary>
    public long MakesUp { get; init; } = long.MaxValue;
}

/// <summary>
/// Marks <c>static Func&lt;object&gt; Name(Turn turn, Arguments args)</c> as the forerunner of a request's handler. The slow work that it
/// gives is done while others play on, and the handler finds what came of it in <see cref="Turn.Prepared"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class PreparesAttribute(int code) : Attribute
{
    public int Code => code;
}

/// <summary>
/// Marks <c>static void Name(Player player, Arguments args)</c> as a module of the developers' console. When the module comes as a
/// line of words, such as "give 10000 50", the words after the first become the <paramref name="fields"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ConsoleAttribute(string module, params string[] fields) : Attribute
{
    public string Module => module;

    public string[] Fields => fields;
}

/// <summary>
/// Marks <c>static void Name(Player player, TEvent happened)</c> as a listener to the events of its second parameter's
/// type.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class HearsAttribute : Attribute
{
    /// <summary>Lower numbers hear first. The foundations (level, lord, first heroes, gear) use numbers below 0.</summary>
    public int Order { get; init; }
}
