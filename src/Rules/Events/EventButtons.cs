using static Sixways.Rules.OperateEvenType;

namespace Sixways.Rules;

/// <summary>The events whose buttons in town the server switches with its time sync, by the keys there.</summary>
public static class EventButtons
{
    public static IReadOnlyList<(string Key, int EventId)> Switches { get; } =
        [("fr", ElevenMall), ("wish", PrayActivity), ("wish2", PrayActivity2), ("wish3", PrayActivity3)];
}
