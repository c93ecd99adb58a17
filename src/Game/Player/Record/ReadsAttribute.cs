namespace Sixways.Game.Player;

/// <summary>
/// Hands the method a section of the player's data, at login and with every update that holds it. Who names several sections gets a
/// document of those that have come, and of no others. The method is static or belongs to a class with a static <c>Instance</c>, and
/// may be private.
/// </summary>
/// <param name="sections">The keys, as the server's sections have them. A null value counts as a missing key.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReadsAttribute(params string[] sections) : MarkAttribute
{
    public IReadOnlyList<string> Sections => sections;

    /// <summary>A section whose readers come first.</summary>
    public string? After { get; set; }
}

/// <summary>Runs the method at login when all of the player's data have been read: to ask the server for more, or to greet.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnLoginAttribute(int order = 0) : MarkAttribute
{
    public int Order => order;
}
