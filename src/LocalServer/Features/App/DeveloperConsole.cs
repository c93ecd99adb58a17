namespace Sixways.LocalServer;

/// <summary>The developers' console: finds the module that a command or a line names, in whichever feature it stands.</summary>
internal static class DeveloperConsole
{
    public static string Help => string.Join('\n', Catalogue.Modules.OrderBy(module => module.Key)
        .Select(module => $"  {module.Key} {string.Join(' ', module.Value.Fields).ToUpperInvariant()}"));

    /// <summary>Refuses what only developers may ask for.</summary>
    public static void Require(Player player) => Refusal.Unless(player.Turn.Options.AllowConsole, Refused.NotOpen);

    public static void RunLine(Player player, string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var (names, run) = Module(words.FirstOrDefault(""));
        Refusal.If(words.Length - 1 > names.Length, Refused.BadArguments);
        var fields = names.Zip(words.Skip(1), (name, word) => KeyValuePair.Create(name, JsonValue.Text(word)));
        run(player, new Arguments(JsonValue.GetJsonByDictionary(fields)));
    }

    [Command(NetProtocol.CONSOLE_OPERATION)]
    private static void Run(Player player, Arguments args)
    {
        Require(player);
        var module = args.Text("module");
        if (module.Contains(' '))
            RunLine(player, module);
        else
            Module(module).Run(player, args);
    }

    [Console("help")]
    private static void List(Player player, Arguments args) =>
        player.Turn.Reply["text"] = JsonValue.Text(string.Join(",  ", Help.Split('\n', StringSplitOptions.TrimEntries)));

    [Console("seed", "seed")]
    private static void Seed(Player player, Arguments args) => player.Turn.Random = new Random(args.Int("seed"));

    /// <summary>What has been packaged since the start counts from now on. The client gets it at its next login.</summary>
    [Console("refreshConfig")]
    private static void ReadTablesAgain(Player player, Arguments args) => player.Tables.Forget();

    [Console("grow", "level")]
    private static void Grow(Player player, Arguments args) =>
        player.Raise(new Growing(args.Int("level", player.Level, player.Tables.Lookup<PlayerLevels>().Player.Count)));

    private static (string[] Fields, Action<Player, Arguments> Run) Module(string name) =>
        Catalogue.Modules.TryGetValue(name, out var module) ? module : throw new Refusal(Refused.NotOpen);
}
