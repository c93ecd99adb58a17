namespace Sixways.LocalServer;

/// <summary>One time that an event runs, in server seconds. What never ends has <see cref="long.MaxValue"/>.</summary>
public readonly record struct EventRun(long Begin, long End);

/// <summary>Something that comes and goes: a line of content/server/events.tsv.</summary>
public sealed class CalendarEvent(Sheet line)
{
    private readonly string from = line["from"];
    private readonly int days = line.Int("days"), every = line.Int("every");

    private readonly Dictionary<string, string> rules = line["more"].Split(", ", StringSplitOptions.RemoveEmptyEntries)
        .Select(rule => rule.Split(' ', 2)).ToDictionary(rule => rule[0], rule => rule.ElementAtOrDefault(1) ?? "");

    public static IReadOnlyList<CalendarEvent> All { get; } = [.. Sheet.Lines("events").Select(line => new CalendarEvent(line))];

    public int Id { get; } = line.Int("id");

    public EventKind Kind { get; } = Enum.Parse<EventKind>(line["kind"], ignoreCase: true);

    public string Name { get; } = line["name"];

    /// <summary>Players below it hear nothing of the event.</summary>
    public int Level { get; } = line.Int("level");

    /// <summary>Where the client shows it: centre, town, altar, welfare or arena.</summary>
    public string Shown { get; } = line["shown"];

    /// <summary>What is counted begins anew each morning.</summary>
    public bool IsDaily => Kind == EventKind.OnlineGifts || rules.ContainsKey("daily");

    /// <summary>The table that has the steps, where the sheet itself has none.</summary>
    public string Table { get; } = line["steps"];

    /// <summary>The steps that stand in the sheet itself; those of a table are none here.</summary>
    public IReadOnlyList<EventStep> Steps { get; } = EventStep.ReadAll(line["steps"]);

    /// <summary>What the first and the hundredth of the others have at the end, for an event with a board.</summary>
    public IReadOnlyList<int> Rivals { get; } = line["rivals"].Split(' ') is [var first, var hundredth] && int.TryParse(first, out var most)
        ? [most, int.Parse(hundredth)]
        : [];

    /// <summary>What the calendar says besides, such as "10:350 13:70" for "odds".</summary>
    public string Rule(string name) => rules.GetValueOrDefault(name, "");

    /// <summary>Those that the player takes part in now.</summary>
    public static IEnumerable<CalendarEvent> Running(Player player, EventKind kind) =>
        All.Where(occasion => occasion.Kind == kind && EventBook.Counts(player, occasion));

    public static CalendarEvent Find(int id) => All.First(occasion => occasion.Id == id);

    /// <summary>The run in which a moment lies, or the last one before it; null before the first.</summary>
    public EventRun? RunAt(Turn turn, long moment)
    {
        var opening = turn.StartOfDay(Lobby.OpenedAt(turn));
        var begin = Enum.TryParse<DayOfWeek>(from, out var weekday) && !int.TryParse(from, out _)
            ? turn.Calendar.WeekStart(opening) + ((int)weekday + 6) % ServerCalendar.DaysOfWeek * Days.Day
            : opening + (int.Parse(from) - 1) * Days.Day;
        if (moment < begin)
            return null;
        if (every > 0)
            begin = moment - (moment - begin) % (every * Days.Day);
        return new(begin, days == 0 ? long.MaxValue : begin + days * Days.Day);
    }

    /// <summary>The second in which the run of now, or the last one, has begun.</summary>
    public long BegunAt(Turn turn) => RunAt(turn, turn.Now)?.Begin ?? 0;

    public bool IsOn(Turn turn) => RunAt(turn, turn.Now) is { } run && turn.Now < run.End;
}

/// <summary>A step that the calendar names itself: a value to reach, or a band of ranks such as 4-10.</summary>
public sealed record EventStep(string Target, IReadOnlyList<RewardInfo> Rewards)
{
    public int Value => int.Parse(Target.Split('-')[0]);

    public bool Holds(int rank) => Target.Split('-') is [var first, var last] && int.Parse(first) <= rank && rank <= int.Parse(last);

    public static IReadOnlyList<EventStep> ReadAll(string cell) => !cell.Contains(':')
        ? []
        : [.. cell.Split("; ").Select(step => step.Split(": ")).Select(step => new EventStep(step[0], Sheet.ItemsOf(step[1])))];
}
