namespace Sixways.Game.Events;

/// <summary>How far the player has come in one of the permanent events.</summary>
public sealed class ActivityReceiveState
{
    private readonly HashSet<int> receiveInfo = [];
    private long toldAt;
    private int told;

    public int EventId { get; private set; }

    public int BoughtCount { get; private set; }

    public bool Bought { get; private set; }

    /// <summary>Levels rise and minutes pass between two words of the server.</summary>
    public int CurrentValue => Occasion.KindOf(EventId) switch
    {
        EventKind.LevelGifts or EventKind.GrowthFund => PlayerInfo.Instance.Level,
        EventKind.OnlineGifts => told + (int)Math.Max(0, ServerClock.Now - toldAt),
        _ => told,
    };

    public bool IsReceive(int gear) => receiveInfo.Contains(gear);

    internal void Init(JsonValue json)
    {
        (EventId, told, toldAt) = (json.GetInt("eventId"), json.GetInt("currentValue"), ServerClock.Now);
        receiveInfo.Clear();
        receiveInfo.UnionWith(json["receiveInfo"].Select(gear => gear.GetInt()));
        if (json.HasKey("boughtCount"))
            BoughtCount = json.GetInt("boughtCount");
        if (json.HasKey("bought"))
            Bought = json["bought"].GetBoolean();
    }
}
