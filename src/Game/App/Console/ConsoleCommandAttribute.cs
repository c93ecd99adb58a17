namespace Sixways.Game.App;

/// <summary>Makes <c>static string (string[] words)</c> a command of the developers' console. It returns what the console shows.</summary>
/// <param name="usage">The command's name, then its arguments in capitals: "open FUNCTION".</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ConsoleCommandAttribute(string usage) : MarkAttribute
{
    public string Usage => usage;

    /// <summary>It does nothing before the login.</summary>
    public bool NeedsPlayer { get; init; }

    public string Name => usage.Split(' ')[0];
}
