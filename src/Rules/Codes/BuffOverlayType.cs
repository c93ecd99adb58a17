namespace Sixways.Rules;

/// <summary>How a new buff meets a live one of the same type.</summary>
public enum BuffOverlayType
{
    COVER = 1,
    TIME_PART = 2,
    TIME_OVERLAY = 3,
    TIME_LONGER = 4,
    INTERVAL_OPERANT = 5,
    HAVE_SAME_UNOPERANT = 6,
}
