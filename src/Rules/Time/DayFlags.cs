namespace Sixways.Rules;

/// <summary>Open weekdays as the settings write them: one number a day from Monday on, 1 or more for open. No list opens all.</summary>
public readonly record struct DayFlags(IReadOnlyList<int>? FromMonday)
{
    public bool OpensAll => FromMonday is null or [];

    /// <param name="weekday">Monday is 1, Sunday 7.</param>
    public bool Has(int weekday) => FromMonday?.ElementAtOrDefault(weekday - 1) >= 1;
}
