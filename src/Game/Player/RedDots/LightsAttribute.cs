namespace Sixways.Game.Player;

/// <summary>
/// Marks <c>bool Method()</c> as a reason for the red dot of a function. It is static or belongs to a class with a static
/// <c>Instance</c>, and may be private. It is asked again after one of these messages, and at every return to the main screen.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class LightsAttribute(WndType function, params string[] messages) : MarkAttribute
{
    public WndType Function => function;

    public IReadOnlyList<string> Messages => messages;
}
