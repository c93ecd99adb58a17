namespace Sixways.Game.Events;

// Which events have a button in town, by the server's time sync.
public sealed partial class ActivityManager
{
    private readonly HashSet<int> buttons = [];

    /// <summary>The server's seconds of the weekend packs' first and last moment.</summary>
    private long promotionBeginTime, promotionEndTime;

    public bool HasButton(int eventId) => eventId == OperateEvenType.PromotionGift
        ? promotionBeginTime <= ServerClock.Now && ServerClock.Now <= promotionEndTime
        : buttons.Contains(eventId);

    /// <summary>A missing key leaves its button as it is.</summary>
    public void TakeSwitches(JsonValue sync)
    {
        foreach (var (key, eventId) in EventButtons.Switches.Where(entry => sync.HasKey(entry.Key)))
        {
            buttons.Remove(eventId);
            if (sync.GetInt(key) > 0)
                buttons.Add(eventId);
        }
        if (sync.GetString("promotion").Split(',') is [var begin, var end, ..]
            && long.TryParse(begin, out var from) && long.TryParse(end, out var to))
            (promotionBeginTime, promotionEndTime) = (from, to);
    }
}
