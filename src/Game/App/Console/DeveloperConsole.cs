/*
 * Finds the client's commands by their ConsoleCommand mark and matches the first word of a line
 * against them. A known name runs here through RunHere; an unknown one goes whole to the server
 * through RunOnServer. Both give their text to the answer callback, the server's only when its
 * reply arrives.
 */
using System.Reflection;

namespace Sixways.Game.App;

/// <summary>Opens and closes the developers' console on F1, and runs its lines: the client's own commands, or else the server's.</summary>
public sealed class DeveloperConsole : Component
{
    /// <summary>
    /// The marked methods are gathered on first use and sorted by name, which is also the order in
    /// which help lists them.
    /// </summary>
    private static readonly Lazy<List<(MethodInfo Method, ConsoleCommandAttribute Mark)>> Commands =
        new(() => [.. Catalogue.Marked<ConsoleCommandAttribute>().OrderBy(found => found.Mark.Name)]);

    public static bool IsAllowed => Scenes.Find<DeveloperConsole>() is not null;

    /// <summary>Without this call the game has no console.</summary>
    public static void Allow() => Lasting<DeveloperConsole>.Instance.Enabled = true;

    /// <param name="answer">Gets what is to be shown, now or when the server has answered.</param>
    public static void RunLine(string line, Action<string> answer)
    {
        // Empty entries are removed, so a blank line ends here and repeated spaces make no empty
        // arguments.
        if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, .. var words])
            return;
        // Without a match Find returns the default tuple, so mark and method are both null.
        var (method, mark) = Commands.Value.Find(command => command.Mark.Name == name);
        // There is no return after the list: with a player in the game, help also goes on to the
        // server.
        if (name == "help")
            answer(string.Join(",  ", Commands.Value.Select(command => command.Mark.Usage)));
        // A null mark also fits this pattern, so a line meant for the server is refused until
        // there is a player.
        if (PlayerInfo.Instance.GpId == "" && mark is not { NeedsPlayer: false })
            answer("That needs a player in the game.");
        else if (mark is null)
            RunOnServer(line.Trim(), answer);
        else
            answer(RunHere(mark, method, words));
    }

    /// <summary>Opens a function's screen, or tells why it stays closed.</summary>
    public static string Open(WndType function) =>
        !FunctionTargets.HasScreen(function) ? "That function has no screen of its own."
        : GotoFucManager.Instance.GotoFunctionOfId(function) ? "Opened."
        : GotoFucManager.Instance.IsLevelFull(function) ? "It is not here now." : GotoFucManager.Instance.WhyClosed((int)function);

    protected override void OnFrame()
    {
        if (Keys.Struck(Key.F1) && !SVSceneManager.GetInstance().IsLoadingScene())
            ConsolePanel.Toggle();
    }

    private static string RunHere(ConsoleCommandAttribute mark, MethodInfo method, string[] words)
    {
        // Bad arguments surface as these exceptions: "open" alone fails on words[0] and shows
        // "Usage: open FUNCTION", as does an unknown function name. Other exceptions pass through
        // to the caller.
        try
        {
            return method.CreateDelegate<Func<string[], string>>()(words);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException or IndexOutOfRangeException or ArgumentException)
        {
            return "Usage: " + mark.Usage;
        }
    }

    private static void RunOnServer(string line, Action<string> answer)
    {
        void OnDone(JsonValue reply) => answer.Call(reply.HasKey("text") ? reply["text"].GetText() : "Done.");
        void OnRefused(JsonValue reply) => answer.Call($"Refused with {reply[NetStatus.SC]}. Type help for the commands.");
        new SocketIOCommand(NetProtocol.CONSOLE_OPERATION, OnDone, OnRefused)
        {
            DoGlobalHandle = false,
            ["module"] = JsonValue.Text(line),
        }.Send();
    }

    [ConsoleCommand("open FUNCTION", NeedsPlayer = true)]
    private static string Open(string[] words) => Open(Enum.Parse<WndType>(words[0], ignoreCase: true));

    [ConsoleCommand("logout", NeedsPlayer = true)]
    private static string Logout(string[] words)
    {
        SVSceneManager.GetInstance().Logout();
        return "";
    }
}
