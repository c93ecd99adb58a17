namespace Sixways.LocalServer;

/// <summary>
/// The days, weeks, months and runs of events that have begun for a player, by their numbers. Each begins once. Only a clock that was wrong
/// comes back to one, and then it goes on as it was left: nothing in it is given twice, and nothing is lost.
/// </summary>
internal static class Periods
{
    /// <summary>Of those that are over. Pages of days to come, which a fast clock has shown, wait for their day.</summary>
    private const int PagesKept = 5;

    /// <summary>The number of the present one, by the name of what begins with it.</summary>
    private static readonly Section Present = new("periods", "{}") { Notify = Notify.Private };

    /// <summary>
    /// By name, which have "begun", as the first and the last of each row of them, and the "pages" that were left latest.
    /// </summary>
    private static readonly Section Past = new("periodsPast", "{}") { Notify = Notify.Private };

    /// <summary>
    /// Numbers that count from 1970. Those of <see cref="Turn.Dates"/> would do but for a server that has opened by a fast clock: its
    /// opening moves.
    /// </summary>
    public static ServerDays Numbers(Player player) => new(0, player.Turn.Zone);

    /// <summary>Goes on to a period, whose sections are as they were left, or as others have begun them; else they are empty.</summary>
    /// <param name="before">The period in which the player is, for a save from before these were counted.</param>
    /// <returns>Whether it begins now.</returns>
    public static bool Begin(Player player, string name, int number, IReadOnlyCollection<Section> sections, int? before = null)
    {
        var last = Last(player, name);
        if (last == null && before is { } known)
        {
            Once(player, name, known);
            player[Present][name] = known;
            last = known;
        }
        if (last == number)
            return false;
        if (last is { } left)
            Leave(player, name, left, JsonValue.GetJsonByDictionary(
                sections.Select(section => KeyValuePair.Create(section.Key, PartOf(player, section)))));
        player[Present][name] = number;
        var begins = Once(player, name, number);
        // One that was left long ago has no page any more, and takes over the present one.
        if ((Return(player, name, number) ?? (begins ? JsonValue.Object() : null)) is { } page)
        {
            foreach (var section in sections)
                Restore(player, section, page);
        }
        return begins;
    }

    /// <summary>The period in which the player was last; null before the first.</summary>
    public static int? Last(Player player, string name) => player[Present].HasKey(name) ? player[Present].GetInt(name) : null;

    /// <summary>Whether something of this period comes for the first time, for what needs no more than that.</summary>
    public static bool Once(Player player, string name, int number)
    {
        if (HasBegun(player, name, number))
            return false;
        AddTo(player, name, number);
        return true;
    }

    public static bool HasBegun(Player player, string name, int number) => Rows(player, name).Any(row => Holds(row, number));

    /// <summary>The same for what begins each week and has no sections of its own.</summary>
    public static bool BeginWeek(Player player, string name, int? before = null) =>
        Begin(player, name, Numbers(player).WeekOf(player.Now), [], before);

    /// <summary>How many have begun without a gap, up to and with this one.</summary>
    public static int InARow(Player player, string name, int number) =>
        Rows(player, name).Where(row => Holds(row, number)).Select(row => number - row[0].GetInt() + 1).FirstOrDefault();

    /// <summary>How long before this one the last one has begun; 0 for the first of all.</summary>
    public static int SinceTheLast(Player player, string name, int number) => InARow(player, name, number) > 1
        ? 1
        : Rows(player, name).Select(row => number - row[1].GetInt()).Where(gap => gap > 0).DefaultIfEmpty().Min();

    /// <summary>Puts a page away for the case that the clock comes back to it.</summary>
    public static void Leave(Player player, string name, int number, JsonValue page)
    {
        var pages = player[Past].EnsureObject(name).EnsureObject("pages");
        pages.Remove($"{number}").Add($"{number}", page.DeepCopy());
        var over = pages.GetKeys().Select(int.Parse).Where(left => left <= number).Order().ToList();
        foreach (var oldest in over.Take(over.Count - PagesKept))
            pages.Remove($"{oldest}");
    }

    /// <summary>The page as it was left, to read or change; an empty one for what was left long ago.</summary>
    public static JsonValue PageOf(Player player, string name, int number) =>
        player[Past].EnsureObject(name).EnsureObject("pages").EnsureObject($"{number}");

    /// <summary>The numbers of those that have a page.</summary>
    public static IEnumerable<int> PagesOf(Player player, string name) => player[Past][name]["pages"].GetKeys().Select(int.Parse);

    /// <summary>The same only to read; null when there is none.</summary>
    public static JsonValue? Find(Player player, string name, int number) =>
        player[Past][name]["pages"].Get($"{number}") is var page && page.IsNull() ? null : page;

    /// <summary>Takes such a page out again; null when there is none.</summary>
    public static JsonValue? Return(Player player, string name, int number)
    {
        var page = Find(player, name, number);
        player[Past][name]["pages"].Remove($"{number}");
        return page;
    }

    /// <summary>What of a section is the period's own: all of it, or its <see cref="Section.DailyCounts"/>.</summary>
    private static JsonValue PartOf(Player player, Section section) => section.DailyCounts.Count == 0
        ? player.Document.Get(section.Key) ?? JsonValue.Parse(section.Initial)
        : JsonValue.GetJsonByDictionary(
            Counts(player[section], section).Select(count => KeyValuePair.Create(count.Place, count.Holder[count.Name])));

    private static void Restore(Player player, Section section, JsonValue page)
    {
        if (section.DailyCounts.Count == 0)
            player.Document.Set(section.Key, page.HasKey(section.Key) ? page[section.Key] : JsonValue.Parse(section.Initial));
        foreach (var (place, holder, name) in Counts(player[section], section).ToList())
            holder[name] = page[section.Key].GetLong(place);
    }

    private static IEnumerable<(string Place, JsonValue Holder, string Name)> Counts(JsonValue value, Section section, string place = "")
    {
        var members = value.IsArray() ? value.Select((member, index) => KeyValuePair.Create($"{index}", member)) : value.Members;
        return members.SelectMany(member => section.DailyCounts.Contains(member.Key)
            ? [($"{place}/{member.Key}", value, member.Key)]
            : Counts(member.Value, section, $"{place}/{member.Key}"));
    }

    private static JsonValue Rows(Player player, string name) => player[Past].EnsureObject(name).EnsureArray("begun");

    private static bool Holds(JsonValue row, int number) => row[0].GetInt() <= number && number <= row[1].GetInt();

    private static void AddTo(Player player, string name, int number)
    {
        var rows = Rows(player, name);
        var (before, after) =
            (rows.FirstOrDefault(row => row[1].GetInt() == number - 1), rows.FirstOrDefault(row => row[0].GetInt() == number + 1));
        rows.RemoveAll(row => row == before || row == after);
        rows.Add(JsonValue.Array(new[] { before?[0].GetInt() ?? number, after?[1].GetInt() ?? number }));
    }
}
