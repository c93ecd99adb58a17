namespace Sixways.Game.Ui;

/// <summary>
/// Marks the static method that opens a function's screen. It takes nothing or the jump's values (<c>IReadOnlyList&lt;int&gt;</c>);
/// where it can end otherwise than by opening the screen, it returns a <see cref="JumpResult"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class FunctionAttribute(WndType function) : MarkAttribute
{
    public WndType Function => function;
}

/// <summary>Marks <c>static bool (IReadOnlyList&lt;int&gt; values, bool tip)</c>: whether the place that the values name is open.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FunctionCheckAttribute(WndType function) : MarkAttribute
{
    public WndType Function => function;
}

public enum JumpResult
{
    Made,

    /// <summary>It counts as made, but those who wait for a jump are not told.</summary>
    MadeQuietly,
    Refused,
}
