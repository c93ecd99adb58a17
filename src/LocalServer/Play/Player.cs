namespace Sixways.LocalServer;

/// <summary>One player during one command: the document to read and change, and what the reply is to say besides.</summary>
public sealed class Player
{
    private readonly List<JsonValue> first = [];
    private readonly List<JsonValue> told = [];
    private readonly List<JsonValue> toldOnline = [];
    private readonly HashSet<Section> resent = [];
    private readonly BagChanges bagChanges = new();
    private bool startsAfresh;
    private List<RewardInfo>? parcel;
    private int? levelFromAfar;
    private long? counted;

    internal Player(Turn turn, Document document) => (Turn, Document) = (turn, document);

    /// <summary>The "gpId".</summary>
    public string Id => Document.Name;

    public Turn Turn { get; }

    public PackagedTables Tables => Turn.Tables;

    public GameSettings Settings => Tables.Settings;

    /// <summary>Server seconds; the same all through a command.</summary>
    public long Now => Turn.Now;

    public Random Random => Turn.Random;

    public int Level =>
        Document.IsWhole ? Tables.Lookup<PlayerLevels>().LevelOf(Count(KnapsackType.PlayerExp)) : levelFromAfar ??= Cast.LevelOf(this);

    public int VipLevel => Tables.Lookup<PlayerLevels>().VipLevelOf(this[Profile.VipScore].GetInt());

    /// <summary>Whether this is one of the computer's players.</summary>
    public bool IsOfTheCast => Id.StartsWith(Cast.IdPrefix, StringComparison.Ordinal);

    /// <summary>
    /// The time that counts, and whose day's page the daily sections are: the present, but while the end of a fight is written down that at
    /// which it began, and while a day is closed its last second.
    /// </summary>
    public ServerCalendar CountedTime => Turn.Calendar with { Now = counted ?? Now };

    internal Document Document { get; }

    /// <summary>The notify items that follow all others, and are not kept.</summary>
    internal IReadOnlyList<JsonValue> ToldOnline => toldOnline;

    /// <summary>The section itself: what is changed in it is stored and told when the command ends well.</summary>
    public JsonValue this[Section section]
    {
        get => PageFor(section) is { } page
            ? page.HasKey(section.Key) ? page[section.Key] : page[section.Key] = JsonValue.Parse(section.Initial)
            : Document.Get(section.Key) ?? Document.Set(section.Key, JsonValue.Parse(section.Initial));
        set
        {
            if (PageFor(section) is { } page)
                page[section.Key] = value;
            else
                Document.Set(section.Key, value);
        }
    }

    /// <summary>The same player among the others of an earlier moment, see <see cref="Turn.At"/>.</summary>
    public Player At(long moment) => Turn.At(moment).Find(Id)!;

    /// <summary>The same when the week of a moment ended, for ranks that are paid once it is over.</summary>
    public Player AtEndOfWeek(long moment) =>
        At(Math.Min(Now, Turn.Calendar.WeekStart(moment) + ServerCalendar.DaysOfWeek * Days.Day - 1));

    /// <summary>Adds to a section that is a number.</summary>
    public void Add(Section section, long amount = 1) => this[section] = this[section].GetLong() + amount;

    /// <summary>What follows is the end of something that began at this moment, and counts for it.</summary>
    internal void CountFor(long begun) => counted = begun;

    /// <summary>What follows counts for the present again. What has been filled on the page of an earlier day comes by letter.</summary>
    internal void CountForNow()
    {
        if (counted is { } begun && begun < Turn.Calendar.Today)
            Days.Close(this, Periods.Numbers(this).DayOf(begun));
        counted = null;
    }

    /// <summary>Does what counts for another moment than all else.</summary>
    internal void CountFor(long moment, Action act)
    {
        var before = counted;
        counted = moment;
        act();
        counted = before;
    }

    /// <summary>
    /// For lists of which the client asks for what is newer than its newest line. A line that is still to come was dated by a wrong clock;
    /// then the client hears of all again, with the right dates.
    /// </summary>
    public long KnownUntil(long moment) => moment < Now + ClockPutBack.Least ? moment : 0;

    /// <summary>Whether the player's level has opened this row of the function table.</summary>
    public bool HasOpen(WndType function) => Level >= Tables.Lookup<Rows>().Functions.GetValueOrDefault((int)function)?.OpenLevel;

    public bool HasJustOpened(WndType function, LevelGained gained) =>
        Tables.Lookup<Rows>().Functions.GetValueOrDefault((int)function) is { } row && gained.Passes(row.OpenLevel);

    /// <summary>Refuses the command unless the player has the function open.</summary>
    public void RequireOpen(WndType function) => Refusal.Unless(HasOpen(function), Refused.NotOpen);

    public long Count(int item) => this[Inventory.Items].Find("type", item).GetLong("num");

    /// <summary>Gives items of any kind: currencies, experience, heroes, gear, frames. What is <paramref name="shown"/> pops up.</summary>
    public void Give(int item, long count, bool shown = false)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        if (count == 0)
            return;
        if (parcel != null)
        {
            parcel.Add(new() { Type = item, Num = checked((int)count) });
            return;
        }
        var giving = Raise(new Giving(item, count));
        if (!giving.Taken)
            count = Inventory.Change(this, item, count);
        // A hero has a popup of its own.
        if (!giving.Taken || (shown && !KnapsackType.IsHero(item)))
            bagChanges.Add(shown ? NetCall.ON_BAG_ADD_TIP : NetCall.ON_BAG_ADD, item, count);
        Raise(new ItemGained(item, count));
    }

    /// <summary>Whoever has more keeps it.</summary>
    public void FillUp(int item, long cap) => Give(item, Math.Max(0, cap - Count(item)));

    /// <summary>Tells the client of points that have come back by themselves. They are nobody's gift, and count for nothing.</summary>
    public void TellRegrown(int item, long count)
    {
        if (count > 0)
            bagChanges.Add(NetCall.ON_BAG_ADD, item, count);
    }

    public void Give(IEnumerable<RewardInfo> rewards, bool shown = false, int times = 1)
    {
        foreach (var reward in rewards)
            Give(reward.Type, (long)reward.Num * times, shown);
    }

    /// <summary>What was reached and not taken is never lost: whatever this takes for the player comes by letter.</summary>
    public void GiveByLetter(Action take)
    {
        if (parcel != null)
        {
            take();
            return;
        }
        var gifts = parcel = [];
        try
        {
            take();
        }
        finally
        {
            parcel = null;
        }
        if (gifts.Count > 0)
            Post.Send(this, "left", gifts.Heaped());
    }

    /// <summary>Takes items from the bag, or refuses the command when there are too few.</summary>
    public void Spend(int item, long count)
    {
        Refusal.If(count < 0, Refused.BadArguments);
        if (count == 0)
            return;
        Refusal.If(Count(item) < count, Inventory.StatusWhenShortOf(item));
        Inventory.Change(this, item, -count);
        bagChanges.Add(NetCall.ON_BAG_REDUCE, item, count);
        Raise(new ItemSpent(item, count));
    }

    public void Spend(IEnumerable<CostInfo> costs, int times = 1)
    {
        foreach (var cost in costs)
            Spend(cost.Type, (long)cost.Num * times);
    }

    /// <summary>
    /// Adds a notify item that no section's change implies: a result, a list that was asked for. It follows those of the
    /// changes.
    /// </summary>
    public void Tell(int code, JsonValue data) => told.Add(Json.Notice(code, data));

    /// <summary>
    /// Like <see cref="Tell"/>, but only for a player who is connected just now: a line of chat, a boss that has come. The absent find it
    /// in whatever the feature keeps, or never.
    /// </summary>
    public void TellOnline(int code, JsonValue data) => toldOnline.Add(Json.Notice(code, data));

    /// <summary>Adds a notify item that goes before all changes, such as a count that has been set outright.</summary>
    public void TellFirst(int code, JsonValue data) => first.Add(Json.Notice(code, data));

    /// <summary>Puts the whole section into the player update, changed or not.</summary>
    public void Resend(Section section) => resent.Add(section);

    /// <summary>Lets every feature that listens to this kind of event hear it.</summary>
    public TEvent Raise<TEvent>(TEvent happened)
    {
        foreach (var listener in Catalogue.ListenersOf<TEvent>.All)
            listener(this, happened);
        return happened;
    }

    /// <summary>The client is about to get the whole document, so no change of this command needs telling.</summary>
    internal void StartAfresh()
    {
        startsAfresh = true;
        first.Clear();
        told.Clear();
        toldOnline.Clear();
    }

    internal List<JsonValue> NotifyItems(Dictionary<string, string> changes)
    {
        if (startsAfresh)
            return told;
        var update = JsonValue.Object();
        var records = new List<JsonValue>();
        foreach (var section in resent.Union(changes.Keys.Order().Select(key => Catalogue.Sections[key])))
        {
            var before = resent.Contains(section) ? section.Initial : Document.Before(section.Key) ?? section.Initial;
            var changed = changes.TryGetValue(section.Key, out var text) && text != before;
            if (resent.Contains(section) || (changed && section.Notify == Notify.InUpdate))
                update.Add(section.Key, this[section]);
            if (changed)
                records.AddRange(section.Notify.Describe(before, this[section]));
        }
        List<JsonValue> items = [.. first, .. bagChanges.NotifyItems()];
        if (update.GetLength() > 0)
            items.Add(Json.Notice(NetCall.ON_PLAYER_ADD, update));
        // Sections are told in the order of their keys, which brings gear before the heroes that wear it.
        return [.. items, .. records, .. told];
    }

    /// <summary>The page that has a daily section, when the document has that of another day.</summary>
    private JsonValue? PageFor(Section section) => section.Daily ? Days.PageAt(this, CountedTime.Now) : null;
}
