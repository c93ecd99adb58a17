using System.Diagnostics;
using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Server;

/// <summary>
/// A player whose server is killed again and again. He sends all commands that an honest client can send, keeps the account of his bag by
/// what he is told, and looks after every answer and every death whether the server holds just that.
/// </summary>
/// <param name="folder">The saved players; nobody else may have them open.</param>
internal sealed partial class Survivor(string folder, int seed) : IDisposable
{
    private const int LongestQuiet = 1000, LongestStart = 600, Range = 100;

    /// <summary>What goes on by itself while nobody plays: time, and counters of what others do, such as becoming a friend.</summary>
    private static readonly string[] Running = ["totalOnlineTime", "autoRecoverProp", "operateTaskInfo"];

    /// <summary>
    /// The day stays what it is, so that all that a player has can be compared. A team is left out: its battles begin by themselves.
    /// </summary>
    private static readonly List<HonestCommand> Commands =
    [
        .. HonestCommands.ByCode.Values.Where(command => command.Arrange == null && command.Code / Range != NetProtocol.TEAM_LOAD / Range
            && !MovesTheClock().IsMatch(command.Before)),
    ];

    private readonly Random dice = new(seed);
    private readonly HashSet<int> countable = [];
    private Process? server;
    private Bot? bot;
    private string playerId = "";
    private JsonValue held = JsonValue.Object();
    private (int Code, JsonValue Fields, string OpId)? underWay;

    /// <summary>Commands that were answered with success.</summary>
    public int Confirmed { get; private set; }

    /// <summary>Commands whose answer the killed server still owed.</summary>
    public int SentAgain { get; private set; }

    public int Deaths { get; private set; }

    /// <summary>What the servers have said on their error output.</summary>
    public List<string> Log { get; } = [];

    public void Dispose()
    {
        bot?.Dispose();
        Kill();
    }

    /// <summary>Starts the server, plays until it is killed at some moment, and does so again as often as asked.</summary>
    public void Live(int lives)
    {
        for (var life = 0; life < lives; life++)
        {
            switch (dice.Next(4))
            {
                case 0:
                    DieAtTheStart();
                    break;
                case 1:
                    PlayUntil(KillAtACheckpoint);
                    break;
                default:
                    PlayUntil(() => KillAfter(dice.Next(LongestQuiet)));
                    break;
            }
        }
        // The last word has the living.
        Start();
        LookAfterDeath();
        Kill();
    }

    private void DieAtTheStart()
    {
        Launch();
        KillAfter(dice.Next(LongestStart));
    }

    private void PlayUntil(Action kill)
    {
        Start();
        LookAfterDeath();
        var killer = Task.Run(kill);
        try
        {
            while (true)
                SendOne();
        }
        catch (Exception fault) when (fault is IOException or SocketException)
        {
            // What was under way is sent again in the next life.
        }
        killer.Wait();
    }

    private void SendOne()
    {
        var command = Commands[dice.Next(Commands.Count)];
        foreach (var line in command.Before.Split(';', StringSplitOptions.RemoveEmptyEntries))
            Send(NetProtocol.CONSOLE_OPERATION, new() { ["module"] = line });
        foreach (var earlier in command.After)
            Send(earlier, HonestCommands.ByCode[earlier].Json);
        Send(command.Code, command.Json);
    }

    private void Send(int code, JsonValue fields)
    {
        underWay = (code, fields, Guid.NewGuid().ToString("N"));
        var expected = Bag(held);
        var reply = SendWhatIsUnderWay();
        if (reply.GetInt("sc") == 0)
            Confirmed++;
        held = Reload(expected, reply);
        Compare(expected, Bag(held), reply, $"after {code} {fields.ToJson()}");
        underWay = null;
    }

    private JsonValue SendWhatIsUnderWay()
    {
        var (code, fields, opId) = underWay!.Value;
        try
        {
            return bot!.Send(code, fields, opId);
        }
        catch (IOException fault)
            when (fault.InnerException is SocketException { SocketErrorCode: SocketError.TimedOut or SocketError.WouldBlock })
        {
            throw new TimeoutException($"The server lives and does not answer {code} {fields.ToJson()}.", fault);
        }
    }

    /// <summary>The login data as they are now. Whatever has been told until then changes what is expected in the bag.</summary>
    private JsonValue Reload(SortedDictionary<int, long> expected, params JsonValue[] told)
    {
        var reply = bot!.Do(NetProtocol.GET_USER_INFO);
        foreach (var line in bot.Pushes.Concat(told).Append(reply))
            Take(line, expected);
        bot.Pushes.Clear();
        var data = reply.Notified(NetCall.SERVER_CREATE_USER_INFO).Single();
        // A point may grow back at any moment.
        data["bagInfo"].RemoveAll(item => data["autoRecoverProp"].HasKey(item.GetString("type")));
        return data;
    }

    /// <summary>
    /// All is as it was confirmed. Only the command that was under way may have run: then it runs no more when it is sent again, and else
    /// it runs now.
    /// </summary>
    private void LookAfterDeath()
    {
        if (held.GetLength() == 0)
        {
            held = Reload([]);
            return;
        }
        var expected = Bag(held);
        var now = Reload(expected);
        var changed = Differences(held, now);
        if (underWay is not { } command)
            Assert.True(changed.Count == 0, $"After a quiet death: {string.Join('\n', changed)}");
        else
        {
            SentAgain++;
            var reply = SendWhatIsUnderWay();
            var later = Reload([]);
            var changedNow = Differences(now, later);
            Assert.True(changed.Count == 0 || changedNow.Count == 0,
                $"{command.Code} {command.Fields.ToJson()} ran twice, or confirmed things are lost:\n"
                    + $"{string.Join('\n', changed)}\nand then\n{string.Join('\n', changedNow)}");
            (expected, now) = (Bag(held), later);
            Take(reply, expected);
            Compare(expected, Bag(now), reply, $"after {command.Code} {command.Fields.ToJson()} was sent again");
        }
        (held, underWay) = (now, null);
    }

    private static Dictionary<string, string> Differences(JsonValue before, JsonValue now) => before.GetKeys().Union(now.GetKeys())
        .Except(Running).Where(key => !before[key].Equals(now[key]))
        .ToDictionary(key => key, key => $"was {before[key].ToJson()} and is {now[key].ToJson()}");

    private SortedDictionary<int, long> Bag(JsonValue data)
    {
        var bag = new SortedDictionary<int, long>(data["bagInfo"].ToDictionary(item => item.GetInt("type"), item => item.GetLong("num")));
        countable.UnionWith(bag.Keys);
        return bag;
    }

    private static void Take(JsonValue line, SortedDictionary<int, long> bag)
    {
        foreach (var item in line.Notified(NetCall.ON_UPDATE_BAG_INFO).SelectMany(items => items))
            bag[item.GetInt("type")] = item.GetLong("num");
        foreach (var entry in line.Notified(NetCall.ON_BAG_CHANGE).SelectMany(entries => entries))
        {
            foreach (var item in entry["data"])
            {
                var change = item.GetLong("num") * (entry.GetInt("cmd") == NetCall.ON_BAG_REDUCE ? -1 : 1);
                bag[item.GetInt("type")] = bag.GetValueOrDefault(item.GetInt("type")) + change;
            }
        }
    }

    /// <summary>
    /// Heroes and gear are told like items, and held elsewhere. A battle between camps is settled, and paid, as soon as the data are asked
    /// for.
    /// </summary>
    private void Compare(SortedDictionary<int, long> expected, SortedDictionary<int, long> now, JsonValue reply, string when)
    {
        if (reply.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Count > 0)
            return;
        foreach (var item in expected.Keys.Union(now.Keys).Where(countable.Contains))
        {
            var (confirmed, kept) = (expected.GetValueOrDefault(item), now.GetValueOrDefault(item));
            Assert.True(confirmed == kept, $"Of item {item}, {confirmed} were confirmed and {kept} are held, {when}.");
        }
    }

    private void Start()
    {
        Launch();
        var port = int.Parse(server!.StandardOutput.ReadLine()!.Split(':')[^1]);
        bot?.Dispose();
        bot = new Bot(port, TestServer.DefaultKey, "survivor") { PlayerId = playerId };
        if (playerId != "")
            return;
        playerId = bot.EnterAsGuest().PlayerId;
        foreach (var line in (string[])["grow 60", "give 10000 9000", "give 10001 9000000", "give 10003 90000"])
            bot.Console(line);
    }

    private void Launch()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "..", "..", "LocalServer", "current", "Sixways.LocalServer");
        string[] arguments = ["--data", folder, "--sign-key", TestServer.DefaultKey, "--console", "on"];
        server = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardInput = true,
            RedirectStandardError = true,
        })!;
        server.ErrorDataReceived += (_, line) =>
        {
            if (line.Data is { } text)
                Log.Add(text);
        };
        server.BeginErrorReadLine();
    }

    private void KillAfter(int milliseconds)
    {
        Thread.Sleep(milliseconds);
        Kill();
    }

    /// <summary>Waits for the first file that is being written beside its old one.</summary>
    private void KillAtACheckpoint()
    {
        while (Directory.GetFiles(folder, "*.new").Length == 0 && !server!.HasExited)
            Thread.Sleep(0);
        Kill();
    }

    private void Kill()
    {
        Deaths++;
        server?.Kill();
        server?.WaitForExit();
    }

    [GeneratedRegex("wait|day|clock")]
    private static partial Regex MovesTheClock();
}
