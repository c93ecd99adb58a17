using System.Reflection;

namespace Sixways.Game.App;

/// <summary>Opens and closes the developers' console on F1, and runs its lines: the client's own commands, or else the server's.</summary>
public sealed class DeveloperConsole : Component
{
    private static readonly Lazy<List<(MethodInfo Method, ConsoleCommandAttribute Mark)>> Commands =
        new(() => [.. Catalogue.Marked<ConsoleCommandAttribute>().OrderBy(found => found.Mark.Name)]);

    public static bool IsAllowed => Scenes.Find<DeveloperConsole>() is not null;

    /// <summary>Without this call the game has no console.</summary>
    public static void Allow() => Lasting<DeveloperConsole>.Instance.Enabled = true;

    /// <param name="answer">Gets what is to be shown, now or when the server has answered.</param>
    public static void RunLine(string line, Action<string> answer)
    {
        if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, .. var words])
            return;
        if (Commands.Value.Find(command => command.Mark.Name == name) is ({ } method, { } mark))
        {
            answer(RunHere(mark, method, words));
            return;
        }
        if (name == "help")
            answer(string.Join(",  ", Commands.Value.Select(command => command.Mark.Usage)));
        if (PlayerInfo.Instance.GpId == "")
            answer("The server's commands need a player in the game.");
        else
            RunOnServer(line.Trim(), answer);
    }

    protected override void OnFrame()
    {
        if (Keys.Struck(Key.F1) && !SVSceneManager.GetInstance().IsLoadingScene())
            ConsolePanel.Toggle();
    }

    private static string RunHere(ConsoleCommandAttribute mark, MethodInfo method, string[] words)
    {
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

    [ConsoleCommand("open FUNCTION")]
    private static string Open(string[] words) =>
        GotoFucManager.Instance.GotoFunctionOfId(Enum.Parse<WndType>(words[0], ignoreCase: true)) ? "Opened." : "That function is closed.";

    [ConsoleCommand("logout")]
    private static string Logout(string[] words)
    {
        SVSceneManager.GetInstance().Logout();
        return "";
    }
}
