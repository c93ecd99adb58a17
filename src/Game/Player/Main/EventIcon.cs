namespace Sixways.Game.Player;

/// <summary>What an event or an offer shows in the main screen's row while it runs.</summary>
/// <param name="Caption">The text itself, not its key.</param>
public sealed record EventIcon(string Picture, string Caption, Action Open)
{
    private const string OfFunction = "menu_item_";

    public bool IsRed { get; init; }

    /// <summary>
    /// The key of what explains it under a resting pointer. A function's picture brings the function's own words; one that several share
    /// needs others.
    /// </summary>
    public string HintKey { get; init; } =
        Picture.StartsWith(OfFunction, StringComparison.Ordinal) ? $"function_desc_{Picture[OfFunction.Length..]}" : $"icon_hint_{Picture}";

    /// <summary>The server's second to count down to; 0 for no countdown.</summary>
    public long EndTime { get; init; }

    /// <summary>The key of a text with a place for minutes and seconds, where the countdown does not always lead to the end.</summary>
    public string TimeKey { get; init; } = "";
}

/// <summary>Marks <c>static EventIcon? Method()</c>, which the row asks once a second; null hides the icon.</summary>
/// <param name="order">Lower ones stand further right.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ShowsIconAttribute(int order) : MarkAttribute
{
    public int Order => order;
}
