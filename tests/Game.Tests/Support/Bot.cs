using System.Net.Sockets;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Support;

/// <summary>
/// A bare client of the wire, without the engine: it sends a command and waits for the answer. For tests of the server's
/// rules.
/// </summary>
public sealed class Bot(int port, string signKey, string device) : IDisposable
{
    private const int PatienceMilliseconds = 30_000;

    private TcpClient? socket;
    private LineReader? reader;

    public string LoginId { get; set; } = "";

    public string PlayerId { get; set; } = "";

    /// <summary>The login data as they came last.</summary>
    public JsonValue Data { get; private set; } = JsonValue.Object();

    /// <summary>The lines without an operation id that came while an answer was awaited.</summary>
    public List<JsonValue> Pushes { get; } = [];

    public Socket Socket => Connected().Client;

    /// <summary>Goes through the guest's login, and creates the role when there is none.</summary>
    public Bot EnterAsGuest()
    {
        LoginId = Ask(NetProtocol.ON_THIRD_LOGIN, new() { ["account"] = "quick_" + device, ["accountType"] = 105 }).GetString("uid");
        return Enter();
    }

    /// <summary>Logs in with <see cref="LoginId"/>.</summary>
    public Bot Enter()
    {
        var login = Ask(NetProtocol.ON_LOGIN, new() { ["loginId"] = LoginId, ["areaId"] = 1 });
        PlayerId = login.GetString("gpId");
        if (login.GetInt("exist") == 1)
            Reload();
        else
            Take(Do(NetProtocol.CREATE_USER_INFO, new() { ["loginId"] = LoginId, ["areaId"] = 1, ["heroId"] = 1000 }));
        return this;
    }

    /// <summary>Asks for the login data again.</summary>
    public JsonValue Reload() => Take(Do(NetProtocol.GET_USER_INFO));

    /// <summary>Sends a command and gives its reply, whatever the status.</summary>
    public JsonValue Send(int command, JsonValue? fields = null, string? opId = null)
    {
        opId ??= Guid.NewGuid().ToString("N");
        Write(Line(command, fields, opId));
        while (Read() is { } text)
        {
            var line = JsonValue.Parse(text);
            if (line.GetString("opId") == opId)
                return line;
            Pushes.Add(line);
        }
        throw new IOException("The server has closed the connection.");
    }

    /// <summary>Sends a command that must succeed.</summary>
    public JsonValue Do(int command, JsonValue? fields = null) => Send(command, fields) is var reply && reply.GetInt("sc") == 0
        ? reply
        : throw new InvalidOperationException($"Command {command} was refused with {reply["sc"]}.");

    /// <summary>Runs a line of the console, such as "give 10000 50".</summary>
    public JsonValue Console(string line) => Do(NetProtocol.CONSOLE_OPERATION, new() { ["module"] = line });

    /// <summary>Reports the camp battle of a reply as the client would, and says whether it is won.</summary>
    public bool FightOut(JsonValue reply)
    {
        var document = reply.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();
        var battle = CampBattles.Compute(PackagedTables.Shipped, document);
        var isWin = battle.IsWonBy(PlayerId, guildId: "");
        Do(NetProtocol.ON_SUBMIT_BATTLE_RESULT, new()
        {
            ["battleId"] = document["battleId"], ["isWin"] = isWin ? 1 : 0, ["flag"] = battle.Check,
            ["checkWin"] = PvpBattleManager.CheckWin(battle.Check, isWin),
        });
        return isWin;
    }

    /// <summary>A short request: one line each way, on a connection of its own.</summary>
    public JsonValue Ask(int command, JsonValue? fields = null, string? opId = null)
    {
        using var once = new Bot(port, signKey, device);
        once.Write(Line(command, fields, opId ?? Guid.NewGuid().ToString("N"), isShort: true));
        return JsonValue.Parse(once.Read());
    }

    public JsonValue Order(int product, string gift = "") =>
        Ask(NetProtocol.ON_GET_ORDER_NO, new() { ["loginId"] = LoginId, ["goodId"] = product, ["giftId"] = gift });

    /// <summary>Orders a product of the platform's store and confirms the payment, for which there is always enough play money.</summary>
    public void Pay(int product, string gift = "")
    {
        Console("purse 100");
        var order = Order(product, gift);
        Assert.Equal(0, order.GetInt("sc"));
        Assert.Equal(0, Ask(NetProtocol.ON_PAY_GOOGLE_PLAY, new() { ["orderNo"] = order["orderNo"] }).GetInt("sc"));
    }

    /// <summary>How many of an item the server says the player has.</summary>
    public long Count(int item) => Reload()["bagInfo"].FirstOrDefault(entry => entry.GetInt("type") == item).GetLong("num");

    public byte[] Line(int command, JsonValue? fields, string opId, bool isShort = false)
    {
        var sender = new JsonValue { ["gpId"] = PlayerId, ["mac"] = device };
        if (!isShort)
            sender["versionCode"] = 22;
        return ZipUtility.ZipLine(Envelope.Seal(sender, command, fields?.DeepCopy() ?? JsonValue.Object(), opId, signKey).ToJson());
    }

    public void Write(ReadOnlySpan<byte> bytes) => Connected().GetStream().Write(bytes);

    /// <summary>The next line, unpacked; null when the server has closed the connection.</summary>
    public string? Read()
    {
        Connected();
        return reader!.ReadLine() is { } line ? ZipUtility.UnZip(line) : null;
    }

    /// <summary>Drops the connection; the next command makes a new one.</summary>
    public void Dispose()
    {
        socket?.Dispose();
        socket = null;
    }

    private JsonValue Take(JsonValue reply)
    {
        Data = reply.Notified(NetCall.SERVER_CREATE_USER_INFO).Single();
        PlayerId = Data.GetString("gpId");
        return Data;
    }

    private TcpClient Connected()
    {
        if (socket == null)
        {
            socket = new TcpClient("127.0.0.1", port) { NoDelay = true, ReceiveTimeout = PatienceMilliseconds };
            reader = new LineReader(socket.GetStream());
        }
        return socket;
    }
}
