namespace Sixways.LocalServer;

/// <summary>
/// One key of a player's document, declared as a static field of the feature that owns it. A player who lacks it, new or old, gets
/// the JSON text <paramref name="initial"/>.
/// </summary>
public sealed class Section(string key, string initial)
{
    public string Key => key;

    public string Initial => initial;

    /// <summary>How the client learns of a change. Unless said otherwise: the whole section, in the player update.</summary>
    public Notify Notify { get; init; } = Notify.InUpdate;

    /// <summary>Whether it holds ends that were promised, such as that of a month card. They stay when the clock is put back.</summary>
    public bool Expires { get; init; }

    /// <summary>Whether it stands on the page of a day. Each day begins with <see cref="Initial"/>.</summary>
    public bool Daily { get; init; }

    /// <summary>
    /// The numbers of a day in a section that holds other things besides, wherever they stand in it: the daily reset puts 0 in their place.
    /// </summary>
    public IReadOnlyList<string> DailyCounts { get; init; } = [];
}
