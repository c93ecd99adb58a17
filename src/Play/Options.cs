/*
 * Turns the command line into one immutable record that the rest of the program reads. Read takes
 * the arguments two by two, an option and its value, and folds each pair into a changed copy of
 * the defaults, so a repeated option keeps its last value. Unusable input ends in a
 * FormatException, whose message the caller can show together with Usage.
 */
using Sixways.Game.Tools;

namespace Sixways.Play;

/// <summary>What the command line asks for.</summary>
internal sealed record Options
{
    public const string SignKeyVariable = "SIXWAYS_SIGN_KEY";

    public static readonly string Usage = $"""
        Usage: ./play [options]
        Starts Sixways, with a server of its own unless another is named.
          --data FOLDER        where settings and saved players are kept, instead of
                               {Engine.Application.UsualDataPath}
          --start advanced     a new player gets a grown account
          --console on         F1 opens the developers' console
          --scene NAME         begins with a tool of the game's own makers:
        {Benches}
          --server HOST:PORT   logs in at this login server instead
          --sign-key KEY       the key that signs commands; or set {SignKeyVariable}
          --picture FILE       saves the first screen as a PNG, and ends
          --help               shows this
        """;

    /// <summary>
    /// The names are padded to 19 characters so that the descriptions line up. Each line brings its
    /// own indentation, because the raw string indents just its own text.
    /// </summary>
    private static string Benches => string.Join('\n', Workshop.Names.Select(bench => $"    {bench.Name,-19}{bench.What}"));

    public string DataFolder { get; init; } = Engine.Application.UsualDataPath;

    public (string Host, int Port)? Server { get; init; }

    /// <summary>
    /// An empty variable counts as unset. Read starts from this value, so --sign-key wins over the
    /// environment.
    /// </summary>
    public string? SignKey { get; init; } = Environment.GetEnvironmentVariable(SignKeyVariable) is { Length: > 0 } key ? key : null;

    public string? Picture { get; init; }

    public bool StartAdvanced { get; init; }

    public bool Console { get; init; }

    /// <summary>The tool to begin with, or null for the game.</summary>
    public string? Scene { get; init; }

    /// <exception cref="FormatException">An option is unknown, or its value is not usable.</exception>
    public static Options Read(string[] arguments)
    {
        // An odd number of arguments leaves a last chunk of one, which matches no pair and is
        // refused. The message cuts the argument at '=', so "--sign-key=abc" is reported without
        // its value.
        var options = arguments.Chunk(2).Aggregate(new Options(), (read, pair) => pair switch
        {
            ["--data", { Length: > 0 } folder] => read with { DataFolder = Path.GetFullPath(folder) },
            ["--server", var address] => read with { Server = ReadAddress(address) },
            ["--sign-key", { Length: > 0 } key] => read with { SignKey = key },
            ["--picture", { Length: > 0 } file] => read with { Picture = Path.GetFullPath(file) },
            ["--start", "advanced"] => read with { StartAdvanced = true },
            ["--console", "on"] => read with { Console = true },
            ["--scene", var name] when Workshop.Has(name) => read with { Scene = name },
            _ => throw new FormatException($"The option {pair[0].Split('=')[0]} is unknown, or its value is missing or not usable."),
        });
        return options is { Server: not null, StartAdvanced: true }
            ? throw new FormatException("Only the game's own server can give a grown account: leave out --server or --start.")
            : options;
    }

    /// <summary>
    /// "game:9000" gives ("game", 9000); ":9000", "game:0" and "game:70000" fail. The last colon
    /// divides, so a bracketed IPv6 host keeps its own colons and loses the brackets.
    /// </summary>
    private static (string Host, int Port) ReadAddress(string address) =>
        address.LastIndexOf(':') is > 0 and var colon && ushort.TryParse(address[(colon + 1)..], out var port) && port > 0
            ? (address[..colon].Trim('[', ']'), port)
            : throw new FormatException($"'{address}' is no HOST:PORT.");
}
