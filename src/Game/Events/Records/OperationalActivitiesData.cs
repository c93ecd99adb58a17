using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>An event that counts what the player pays or does, or ranks all players by it.</summary>
public sealed class OperationalActivitiesData(JsonValue json)
{
    private readonly HashSet<int> receivedInfo = [.. json["receivedInfo"].Select(gear => gear.GetInt())];

    public int eventId { get; } = json.GetInt("eventId");

    public EventKind Kind => Occasion.KindOf(eventId);

    public long beginTime { get; } = json.GetLong("beginTime");

    /// <summary>The second at which the counting ends; rewards can be taken until <see cref="endTime"/>.</summary>
    public long endEventTime { get; private set; } = json.GetLong("endEventTime");

    public long endTime { get; private set; } = json.GetLong("endTime");

    public LanguageInfo? eventName { get; } = json["eventName"].FirstOrDefault() is { } name ? new(name) : null;

    public IReadOnlyList<OperationalActivitiesRawardData> rewardInfo { get; } =
        [.. json["targets"].Select(OperationalActivitiesRawardData.Load).OfType<OperationalActivitiesRawardData>()];

    /// <summary>Below 0 for a player who is not on the board.</summary>
    public int myRank { get; private set; } = json.GetInt("value");

    /// <summary>The sum by which players are ranked.</summary>
    public int myConsum { get; private set; } = json.GetInt("score");

    /// <summary>What has been counted; in a ranking, the rank as it was when the events were loaded.</summary>
    public int value { get; } = json.GetInt("value");

    public bool IsReceive(int gear) => receivedInfo.Contains(gear);

    public bool IsRed() => rewardInfo.Any(row => !IsReceive(row.gear) && value >= row.targetValue);

    /// <summary>The server tells of it no more.</summary>
    internal void Close() => (endEventTime, endTime) = (Math.Min(endEventTime, ServerClock.Now), Math.Min(endTime, ServerClock.Now));

    internal void UpdateRank(int rank, int score) => (myRank, myConsum) = (rank, score);
}

/// <summary>One step: a value to reach, or a band of ranks from <c>targetValue_min</c> to <c>targetValue_max</c>.</summary>
public sealed record OperationalActivitiesRawardData(
    int gear, int targetValue_min, int targetValue_max, IReadOnlyList<RewardInfo> rewardList)
{
    public int targetValue => targetValue_min;

    /// <summary>Null for a step whose target cannot be read; the others still count.</summary>
    public static OperationalActivitiesRawardData? Load(JsonValue json)
    {
        var text = json.GetString("targetValue");
        var numbers = text.Split('-');
        if (int.TryParse(numbers[0], out var least) && int.TryParse(numbers.ElementAtOrDefault(1) ?? "0", out var most))
            return new(json.GetInt("gear"), least, most, RewardTip.TransformToReward(json["rewardInfo"]));
        WQDebug.LogError($"[ActivityManager] No target: {text}");
        return null;
    }
}
