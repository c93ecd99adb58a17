using System.Net;

namespace Sixways.LocalServer;

/// <summary>One command's work. All that it changes, for however many players, is stored together or not at all.</summary>
public sealed class Turn
{
    internal const string SharedDocument = "server";

    private const int SecondsOfNews = 60;

    private readonly Realm realm;
    private readonly Dictionary<string, Player> players = [];
    private readonly bool isKept;
    private Random? ownLuck;
    private long? now;

    internal Turn(Realm realm, Connection? connection = null, string device = "") =>
        (this.realm, Connection, Device, isKept) = (realm, connection, device, true);

    /// <summary>A turn that is never stored, with luck of its own.</summary>
    internal Turn(Realm realm, Random luck) => (this.realm, Device, ownLuck) = (realm, "", luck);

    public ServerOptions Options => realm.Options;

    public PackagedTables Tables => realm.Tables;

    public Random Random
    {
        get => ownLuck ?? realm.Random;
        set => realm.Random = value;
    }

    /// <summary>Server seconds. For an alarm they are its moment, even when it runs late.</summary>
    public long Now => now ??= Present;

    /// <summary>
    /// False for an alarm that is made up long after its moment, as when the machine has slept with the game open: then nobody wants to be
    /// called any more, nor to hear what was said in the heat of it.
    /// </summary>
    public bool IsLive => Present - Now < SecondsOfNews;

    /// <summary>The members of the reply besides its status and notify list.</summary>
    public JsonValue Reply { get; } = JsonValue.Object();

    /// <summary>The computer's players, weakest first. Read them like any player; what is changed in them is not kept.</summary>
    public IReadOnlyList<Player> Cast => field ??= [.. Others.Values.Select(member => Enter(member))];

    /// <summary>The players who are connected just now.</summary>
    public IEnumerable<Player> Online =>
        [.. realm.Connected.Union(Caller == null ? [] : [Caller.Id]).Select(id => Find(id)!).Where(IsOnline)];

    /// <summary>The server's days, weeks and windows, seen from now.</summary>
    public ServerCalendar Calendar => new(Now, Zone);

    /// <summary>The numbers of the server's days, weeks and months. What belongs to one of them is kept with its number.</summary>
    public ServerDays Dates => new(Lobby.OpenedAt(this), Zone);

    /// <summary>The number of the day: how many midnights the server has seen; none, when the clock was fast on its first day.</summary>
    public int Today => Math.Max(0, Dates.DayOf(Now));

    /// <summary>The zone of the first start, which stays: neither a journey nor summer time moves the server's midnight.</summary>
    public int Zone
    {
        get
        {
            var server = Shared("server");
            if (!server.HasKey("zone"))
                server["zone"] = Options.TimeZone;
            return server.GetInt("zone");
        }
    }

    /// <summary>What the work of a <see cref="PreparesAttribute"/> gave.</summary>
    internal object? Prepared { get; init; }

    /// <summary>The player whose notify items go into the reply; those of all others are pushed.</summary>
    internal Player? Caller { get; set; }

    /// <summary>The player whom the command has named by right, whatever became of the command.</summary>
    internal Player? Asker { get; set; }

    /// <summary>The command had run before, and got its old answer.</summary>
    internal bool IsRepeat { get; set; }

    /// <summary>The client has just been started, and asks for all that it should know.</summary>
    internal bool IsLogin { get; init; }

    internal Connection? Connection { get; }

    /// <summary>The digest of the device id in the envelope.</summary>
    internal string Device { get; }

    /// <summary>The address at which the peer has reached this server.</summary>
    internal IPEndPoint Address => Connection!.LocalAddress;

    internal int TablePort => realm.TablePort;

    /// <summary>The notify items of a request that has no player.</summary>
    internal List<JsonValue> Told { get; } = [];

    internal Dictionary<string, Document> Documents { get; private init; } = [];

    internal IEnumerable<Player> Players => players.Values;

    private long Present => SeenAt ?? realm.MachineSeconds + Shared("clock").GetLong("ahead");

    /// <summary>The moment of a turn that looks back, see <see cref="At"/>.</summary>
    private long? SeenAt { get; init; }

    /// <summary>
    /// As they are at present, also for an alarm of a day long ago: to assemble them for each missed day would hold up the login.
    /// </summary>
    private OrderedDictionary<string, Document> Others => realm.Cast(StartOfDay(Present), DayOfTheCast);

    /// <summary>The day on which the cast are seen.</summary>
    internal int DayOfTheCast => Math.Max(0, Dates.DayOf(Present));

    /// <summary>
    /// The same players at an earlier moment, among the cast as they were then: to read who stood where when something ended. By the time
    /// it is written down, the others have grown.
    /// </summary>
    public Turn At(long moment) => new(realm) { Documents = Documents, SeenAt = moment };

    /// <summary>An object that belongs to no one player, such as a season or the guilds. It is stored like a player's section.</summary>
    public JsonValue Shared(string key)
    {
        var document = Open(SharedDocument);
        return document.Get(key) ?? document.Set(key, JsonValue.Object());
    }

    /// <summary>The names of all that is stored so.</summary>
    internal IReadOnlyList<string> SharedKeys => Open(SharedDocument).Keys;

    /// <summary>A real player, who is told of what this turn changes, or a member of the cast.</summary>
    public Player? Find(string id)
    {
        if (players.TryGetValue(id, out var player))
            return player;
        if (id.StartsWith(LocalServer.Cast.IdPrefix, StringComparison.Ordinal))
            return Others.TryGetValue(id, out var member) ? Enter(member) : null;
        var exists = id.StartsWith(Accounts.PlayerIdPrefix, StringComparison.Ordinal) && realm.Store.Has(id);
        if (exists && IsDamaged(id))
            return Enter(realm.StandInFor(id));
        return exists && Open(id).Before(Profile.Id.Key) != null ? Enter(Open(id)) : null;
    }

    /// <summary>Whether a player's document cannot be read. What is changed in him is not kept.</summary>
    internal bool IsDamaged(string id) => realm.Store.IsDamaged(id);

    public bool IsOnline(Player player) => player == Caller || realm.SeatOf(player) != null;

    /// <summary>
    /// Whether the player has been here since the last command. A login ends an absence; a line that is built anew does not.
    /// </summary>
    public bool WasOnline(Player player) => player == Caller && Connection is { IsLasting: true }
        ? !IsLogin || realm.SeatOf(player) == Connection
        : realm.SeatOf(player) != null;

    /// <summary>Runs an alarm at this moment, if it wouldn't run sooner: for what a command has begun and time will end.</summary>
    public void Wake(Func<Turn, long> alarm, long moment) => Alarms.Hasten(this, Alarms.NameOf(alarm.Method), moment);

    /// <summary>Moves the server's clock for good, and runs the alarms on the way at their moments.</summary>
    public void MoveClock(long to)
    {
        if (to < Now)
            Alarms.PutBack(this, to, new(Now - to));
        while (Alarms.Next(this, to, []) is { } next)
            Run(next);
        Shared("clock")["ahead"] = to - realm.MachineSeconds;
        now = to;
    }

    /// <summary>The server seconds at which the server's day of a moment begins.</summary>
    public long StartOfDay(long seconds) => Calendar.DayStart(seconds);

    public bool IsToday(long seconds) => StartOfDay(seconds) == StartOfDay(Now);

    internal Document Open(string name)
    {
        if (!Documents.TryGetValue(name, out var document))
            Documents[name] = document = isKept ? realm.Store.Open(name) : realm.Store.Open(name).Copy();
        return document;
    }

    /// <summary>Alarms have luck of their own, so that a player's doesn't hang on the second in which a command comes.</summary>
    internal void Run((string Name, long Moment) alarm)
    {
        (now, ownLuck) = (alarm.Moment, realm.LuckOfAlarms);
        Alarms.Run(this, alarm.Name, alarm.Moment);
        ownLuck = null;
    }

    internal Player Enter(Document document) => players.TryGetValue(document.Name, out var player)
        ? player
        : players[document.Name] = new Player(this, document);

    /// <summary>Drops whatever has not been committed.</summary>
    internal void Rollback()
    {
        foreach (var document in Documents.Values.Union(Players.Select(player => player.Document)))
            document.Rollback();
    }
}
