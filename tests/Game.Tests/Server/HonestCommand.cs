namespace Sixways.Game.Tests.Server;

/// <summary>One command as an honest client sends it. Its fields are JSON without the outer braces, with ' for ".</summary>
/// <param name="Before">Lines of the console that make it possible, joined by semicolons.</param>
public sealed record HonestCommand(int Code, string Fields = "", string Before = "")
{
    /// <summary>The commands that lead up to it.</summary>
    public int[] After { get; init; } = [];

    public Action<LocalServer.Player>? Arrange { get; init; }

    /// <summary>Fields in which odd values may be sound ones.</summary>
    public string[] Free { get; init; } = [];

    /// <summary>It may be sent again at once.</summary>
    public bool Repeats { get; init; }

    public JsonValue Json => JsonValue.Parse($"{{{Fields}}}".Replace('\'', '"'));

    /// <summary>Brings a player to where the command can be sent.</summary>
    public void LeadUp(TestServer server, Bot bot)
    {
        foreach (var line in Before.Split(';', StringSplitOptions.RemoveEmptyEntries))
            bot.Console(line);
        if (Arrange != null)
            server.Running.Change(Arrange, bot.PlayerId);
        foreach (var earlier in After)
            bot.Do(earlier, HonestCommands.ByCode[earlier].Json);
    }
}
