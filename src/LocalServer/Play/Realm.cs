using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace Sixways.LocalServer;

/// <summary>The state of the game and the one road by which it changes: a turn is run, stored, and told. One turn at a time.</summary>
internal sealed partial class Realm : IDisposable
{
    /// <summary>2026 has begun, in UTC.</summary>
    private const long FirstSecond = 1_767_225_600;

    // Whoever needs both takes the second one last.
    private readonly Lock saving = new(), gate = new();
    private readonly Dictionary<string, (Connection Connection, string Device)> online = [];
    private readonly HashSet<int> unknownCodes = [];
    private readonly Dictionary<string, Document> standIns = [];
    private (int Day, OrderedDictionary<string, Document> Members) cast = (-1, []);
    private long? lostSeconds;
    private bool closed;
    private bool lastCheckpointFailed;

    public Realm(ServerOptions options, int tablePort)
    {
        // Two features that claim one code or key stop the start, not the first command.
        RuntimeHelpers.RunClassConstructor(typeof(Catalogue).TypeHandle);
        Options = options;
        TablePort = tablePort;
        Tables = options.Tables ?? PackagedTables.Shipped;
        (Random, LuckOfAlarms) = options.Seed is { } seed ? (new Random(seed), new Random(seed)) : (new Random(), new Random());
        Store = new Store(options.DataFolder, options.Log, Turn.SharedDocument, Accounts.DocumentName);
    }

    public ServerOptions Options { get; }

    public PackagedTables Tables { get; }

    public Store Store { get; }

    public int TablePort { get; }

    public Random Random { get; set; }

    public Random LuckOfAlarms { get; }

    /// <summary>Whoever has a connection, though perhaps not on the device that counts.</summary>
    public IEnumerable<string> Connected => online.Keys;

    /// <summary>
    /// A clock from before this game was made has lost its date, as it does without a battery: the world goes on from the last moment that
    /// it knows.
    /// </summary>
    public long MachineSeconds
    {
        get
        {
            var seconds = Options.Time.GetUtcNow().ToUnixTimeSeconds();
            if (seconds >= FirstSecond)
                return seconds;
            lostSeconds ??= Math.Max(FirstSecond,
                JsonValue.Parse(Store.Open(Turn.SharedDocument).Before("clock") ?? "{}").GetLong("latest")) - seconds;
            return lostSeconds.Value + seconds;
        }
    }

    /// <summary>The computer's players as they are on this day of the server.</summary>
    public OrderedDictionary<string, Document> Cast(long midnight, int day)
    {
        if (cast.Day != day)
            cast = (day, LocalServer.Cast.On(this, midnight, day));
        return cast.Members;
    }

    /// <summary>
    /// In the place of a player who cannot be read, the others meet somebody who has just begun: so ladders, guilds and wars go on.
    /// </summary>
    public Document StandInFor(string id)
    {
        if (!standIns.TryGetValue(id, out var document))
        {
            var turn = new Turn(this, new Random(0));
            var player = turn.Enter(new Document(id));
            Login.Begin(player, Tables.Load<GameConfigMainHero>().Root[0]);
            standIns[id] = document = new Document(id);
            document.Apply(player.Document.Changes());
        }
        return document;
    }

    /// <summary>The connection that takes a player's pushes; none for the absent.</summary>
    public Connection? SeatOf(Player player) =>
        online.TryGetValue(player.Id, out var seat) && Login.IsOn(player, seat.Device) ? seat.Connection : null;

    /// <summary>The slow work that a request needs before it can be answered, such as the hash of a password; most need none.</summary>
    public Func<object>? Preparation(Envelope request)
    {
        if (!Catalogue.Preparations.TryGetValue(request.Command, out var prepare))
            return null;
        lock (gate)
        {
            var turn = new Turn(this);
            try
            {
                return closed ? null : prepare(turn, new Arguments(request.Root));
            }
            catch (Refusal)
            {
                // The handler refuses it as well, and says so.
                return null;
            }
            finally
            {
                turn.Rollback();
            }
        }
    }

    /// <summary>Runs a command, unless it has run before, and hands its answer to <paramref name="send"/> before any later push.</summary>
    public void Answer(Envelope request, Connection connection, object? prepared, Action<string> send)
    {
        lock (gate)
        {
            if (closed)
                return;
            // Whoever stands at the gate needn't wait for the world to catch up.
            if (connection.IsLasting)
                RunAlarms();
            var turn = new Turn(this, connection, Digest(request.Json.GetString(NetStatus.MAC_ADDRESS)))
            {
                Prepared = prepared,
                IsLogin = IsLogin(request),
            };
            var isBack = connection.IsLasting && online.GetValueOrDefault(request.GpId).Connection != connection;
            try
            {
                send(Run(request, turn));
            }
            catch (Refusal refusal)
            {
                send(Replies.To(request, refusal.Status, refusal.Concerned == "" ? null : new() { ["er"] = refusal.Concerned }));
            }
            catch (Exception error)
            {
                Options.Log($"Command {request.Command} failed: {Told(error)}");
                send(Replies.To(request, error is IOException ? Refused.NotSaved : StatusCode.UnknownError));
            }
            finally
            {
                turn.Rollback();
            }
            // A repeated answer counts its gains again, on top of counts that were told a moment ago.
            if (turn.Asker != null && (isBack || (turn.IsRepeat && connection.IsLasting)))
                WelcomeBack(turn.Asker.Id, connection, turn.Device, wasAway: isBack && !turn.IsLogin);
        }
        if (Store.IsDueForCheckpoint && !lastCheckpointFailed)
            Checkpoint();
    }

    /// <summary>Runs work that no client asked for on a player, who is told of it by a push.</summary>
    public T Play<T>(string? playerId, Func<Player, T> work)
    {
        lock (gate)
        {
            ObjectDisposedException.ThrowIf(closed, this);
            RunAlarms();
            var turn = new Turn(this);
            try
            {
                var player = turn.Find(playerId ?? turn.Shared("logins").GetString("latest"))
                    ?? throw new InvalidOperationException("There is no such player: log in first.");
                Days.CatchUp(player);
                var result = work(player);
                Finish(turn, null);
                return result;
            }
            finally
            {
                turn.Rollback();
            }
        }
    }

    public void Leave(Connection connection)
    {
        lock (gate)
        {
            foreach (var (playerId, _) in online.Where(entry => entry.Value.Connection == connection).ToList())
                online.Remove(playerId);
        }
    }

    /// <summary>The gate is free while the disk takes its time.</summary>
    public void Checkpoint()
    {
        lock (saving)
        {
            try
            {
                Store.Checkpoint checkpoint;
                lock (gate)
                {
                    if (closed)
                        return;
                    checkpoint = Store.Begin();
                }
                Store.Write(checkpoint);
                lock (gate)
                    Store.End(checkpoint);
                lastCheckpointFailed = false;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                if (!lastCheckpointFailed)
                    Options.Log($"The documents could not be saved, the journal keeps their changes: {error.Message}");
                lastCheckpointFailed = true;
            }
        }
    }

    public void Dispose()
    {
        lock (saving)
        {
            lock (gate)
            {
                closed = true;
                Store.Dispose();
            }
        }
    }

    private static bool IsLogin(Envelope request) => request.Command is NetProtocol.GET_USER_INFO or NetProtocol.CREATE_USER_INFO;

    // A full disk is the machine's fault, and says all in one line.
    private static string Told(Exception error) => error is IOException ? error.Message : error.ToString();

    private string Run(Envelope request, Turn turn)
    {
        var args = new Arguments(request.Root);
        var open = Catalogue.Requests.GetValueOrDefault(request.Command);
        var command = Catalogue.Commands.GetValueOrDefault(request.Command);
        if (open == null && command == null)
        {
            if (unknownCodes.Count < short.MaxValue && unknownCodes.Add(request.Command))
                Options.Log($"Command {request.Command} is not known here, and gets an empty answer.");
            return Replies.To(request, StatusCode.Success);
        }

        var player = open == null ? Login.Identify(turn, request.GpId) : null;
        turn.Asker = player;
        var owner = player?.Document ?? turn.Open(Accounts.DocumentName);
        var operation = Digest($"{request.Command} {request.OpId} {turn.Device}");
        if (owner.HasRun(operation))
        {
            if (owner.AnswerTo(operation) is { } repeated)
            {
                turn.IsRepeat = true;
                return repeated;
            }
            // What the answer said is forgotten, so the peer's new connection is told how everything stands.
            if (player != null)
                Unconfirmed.NoteAll(player);
            return Finish(turn, request);
        }

        if (player != null)
        {
            turn.Caller = player;
            var isNewDay = Days.CatchUp(player);
            try
            {
                command!(player, args);
            }
            catch (Refusal refusal) when (isNewDay)
            {
                throw new Refusal(StatusCode.OnYesterdaysPage(refusal.Status), refusal.Concerned);
            }
            player.CountForNow();
            player.Raise(new CommandDone(request.Command));
        }
        else
            open!(turn, args);
        // The login data are large, and must be today's when they are asked for again.
        var remember = request.OpId.Length > 0 && !IsLogin(request);
        return Finish(turn, request, remember ? (owner, operation) : null);
    }

    private string Finish(Turn turn, Envelope? request, (Document Owner, string Operation)? memory = null)
    {
        var caller = turn.Caller;
        var isLasting = caller != null && turn.Connection!.IsLasting;
        var items = isLasting && !turn.IsLogin ? Outbox.Take(caller!) : [];
        var changes = turn.Documents.Values.ToDictionary(document => document, document => document.Changes());
        var pushes = new List<(Connection Connection, string Text)>();
        foreach (var player in turn.Players.Where(player => changes.ContainsKey(player.Document)))
        {
            var news = player.NotifyItems(changes[player.Document]);
            if (player == caller)
                items.AddRange([.. news, .. player.ToldOnline]);
            if (player == caller || news.Count + player.ToldOnline.Count == 0)
                continue;
            if (SeatOf(player) is { } seat)
                pushes.Add((seat, Replies.Push([.. news, .. player.ToldOnline])));
            else if (news.Count > 0)
                Outbox.Keep(player, news);
            Unconfirmed.Note(player, changes[player.Document].Keys);
            changes[player.Document] = player.Document.Changes();
        }

        if (isLasting)
            turn.Reply[NetStatus.TIME] = turn.Now;
        var answer = request == null ? "" : Replies.To(request, StatusCode.Success, turn.Reply, [.. items, .. turn.Told]);
        Store.Commit(changes, memory is var (owner, operation) ? (owner, operation, answer) : null);
        foreach (var (connection, text) in pushes)
            connection.Send(text);
        if (isLasting)
            Attach(caller!.Id, turn.Connection!, turn.Device);
        return answer;
    }

    /// <summary>Tells a player on a new connection what the old one may have lost, and takes the new one for the pushes.</summary>
    private void WelcomeBack(string playerId, Connection connection, string device, bool wasAway)
    {
        var turn = new Turn(this, connection, device);
        try
        {
            var player = turn.Find(playerId)!;
            if (wasAway)
                player.Raise(new LineRestored());
            List<JsonValue> items = [.. Outbox.Take(player), .. Unconfirmed.Retell(player)];
            items.AddRange([.. player.NotifyItems(player.Document.Changes()), .. player.ToldOnline]);
            if (items.Count > 0)
            {
                Store.Commit(new Dictionary<Document, Dictionary<string, string>> { [player.Document] = player.Document.Changes() }, null);
                connection.Send(Replies.Push(items));
            }
            Attach(playerId, connection, device);
        }
        catch (Exception error) when (error is not IOException)
        {
            // The player goes on without the news, not without a line.
            Options.Log($"The news for a new connection failed: {Told(error)}");
        }
        finally
        {
            turn.Rollback();
        }
    }

    private void Attach(string playerId, Connection connection, string device)
    {
        foreach (var (other, _) in online.Where(entry => entry.Value.Connection == connection && entry.Key != playerId).ToList())
            online.Remove(other);
        online[playerId] = (connection, device);
    }

    private static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 16);
}
