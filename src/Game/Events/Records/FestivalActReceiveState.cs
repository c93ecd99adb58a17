namespace Sixways.Game.Events;

/// <summary>A festival event: when it runs, and how far the player has come. An update holds only what has changed.</summary>
public sealed class FestivalActReceiveState
{
    private readonly List<FestivalTargets> targetList = [];

    public int EventId { get; private set; }

    public EventKind Kind => Occasion.KindOf(EventId);

    public long BeginTime { get; private set; }

    public long EndTime { get; private set; }

    /// <summary>What the event counts: days, prayers or rolls.</summary>
    public int CurrentValue { get; private set; }

    /// <summary>The diamonds bought that count towards the next gear.</summary>
    public int Money { get; private set; }

    public bool finished { get; private set; }

    /// <summary>The gear in progress; after the last one, that.</summary>
    public int CurGear { get; private set; }

    /// <summary>Above 0, the event has a page in the activity centre.</summary>
    public int show { get; private set; }

    /// <summary>Above 0, the event shows itself in a popup.</summary>
    public int box { get; private set; }

    /// <summary>The popup has been queued.</summary>
    public bool hadShow { get; set; }

    /// <summary>Spins made on the Big Wheel, or rolls that can still be bought.</summary>
    public int finishCount { get; private set; }

    public string title { get; private set; } = "";

    /// <summary>What everybody's prayers have come to.</summary>
    public int areaScore { get; private set; }

    public IReadOnlyList<int> receiveInfo { get; private set; } = [];

    public IReadOnlyList<FestivalTargets> targets => targetList;

    /// <summary>The sectors of the event's wheel.</summary>
    public IReadOnlyList<TurntableData> turntableInfo { get; private set; } = [];

    public IReadOnlyList<int> costList { get; private set; } = [];

    /// <summary>The boxes opened for the player's own prayers.</summary>
    public IReadOnlyList<int> gamerProgress { get; private set; } = [];

    /// <summary>The boxes opened for everybody's prayers.</summary>
    public IReadOnlyList<int> areaProgress { get; private set; } = [];

    public bool IsOpen => BeginTime <= ServerClock.Now && ServerClock.Now <= EndTime;

    internal void Init(JsonValue json)
    {
        EventId = json.GetInt("eventId", EventId);
        BeginTime = json.GetLong("beginTime", BeginTime);
        EndTime = json.GetLong("endTime", EndTime);
        CurrentValue = json.GetInt("currentValue", CurrentValue);
        Money = json.GetInt("money", Money);
        if (json.HasKey("finished"))
        {
            finished = json["finished"].GetBoolean();
            CurGear = finished ? CurrentValue : CurrentValue + 1;
        }
        show = json.GetInt("show", show);
        box = json.GetInt("box", box);
        finishCount = json.GetInt("finishCount", finishCount);
        areaScore = json.GetInt("areaScore", areaScore);
        title = json.HasKey("title") ? json["title"].GetText() : title;
        receiveInfo = Numbers(json, "receiveInfo", receiveInfo);
        costList = Numbers(json, "costList", costList);
        gamerProgress = Numbers(json, "gamerProgress", gamerProgress);
        areaProgress = Numbers(json, "areaProgress", areaProgress);
        if (json.HasKey("turntableInfo"))
            turntableInfo = [.. json["turntableInfo"].Select(sector => TurntableData.Load(TurntableType.Normal, sector))];
        if (json.HasKey("targets"))
            ReadTargets(json["targets"]);
    }

    private static IReadOnlyList<int> Numbers(JsonValue json, string key, IReadOnlyList<int> before) =>
        json.HasKey(key) ? [.. json[key].Select(number => number.GetInt())] : before;

    private void ReadTargets(JsonValue array)
    {
        foreach (var (place, target) in array.Index())
        {
            if (place == targetList.Count)
                targetList.Add(new());
            targetList[place].Init(target);
        }
        targetList.RemoveRange(array.GetLength(), targetList.Count - array.GetLength());
    }
}
