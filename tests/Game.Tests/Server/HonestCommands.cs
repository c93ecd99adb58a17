using System.Reflection;

namespace Sixways.Game.Tests.Server;

/// <summary>
/// An example of every command that a logged-in player can send. The player is of level 50, and rich in currencies. Each feature has its
/// own in a static field of a class in the folder Honest, and no list is shared.
/// </summary>
public static class HonestCommands
{
    public static readonly Dictionary<int, HonestCommand> ByCode = typeof(HonestCommands).Assembly.GetTypes()
        .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        .Where(field => field.FieldType == typeof(HonestCommand[]))
        .SelectMany(field => (HonestCommand[])field.GetValue(null)!)
        .ToDictionary(command => command.Code);

    /// <summary>A player who can send them, named and rich.</summary>
    public static Bot NewPlayer(TestServer server)
    {
        var bot = server.NewPlayer();
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Honest" });
        foreach (var line in (string[])["level 50", "give 10000 9000", "give 10001 9000000", "give 10003 90000"])
            bot.Console(line);
        return bot;
    }
}
