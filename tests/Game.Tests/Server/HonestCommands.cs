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
}
