/*
 * Measures two costs of the client's network code without a game server. LoginDocument builds a
 * large login answer and times parsing it, with and without unpacking; CommandLeaves connects the
 * client to a listener on the loopback address and times a command on its way there.
 */
using System.Net;
using System.Net.Sockets;

namespace Sixways.Benchmarks;

/// <summary>How fast the client's side of the wire is.</summary>
internal static class NetworkBenchmarks
{
    private const int LoginCharacters = 2_000_000;
    private const double FrameMilliseconds = 16;

    [Benchmark]
    private static void LoginDocument()
    {
        // The length of one sample hero, number 10,000, decides how many are made: at 160
        // characters it would be 12,500 heroes for the 2,000,000 wanted.
        var heroes = JsonValue.Array(Enumerable.Range(0, LoginCharacters / Hero(LoginCharacters / 200).ToJson().Length).Select(Hero));
        var text = new JsonValue { ["sc"] = 0, ["heroes"] = heroes }.ToJson();
        var line = ZipUtility.Zip(text);
        Report($"{text.Length / 1e6:0.0} MB parsed", Milliseconds(() => JsonValue.Parse(text), 30), "ms", 40);
        Report("unpacked and parsed", Milliseconds(() => MessageFactory.Deserialize(line), 30), "ms");
    }

    [Benchmark]
    private static void CommandLeaves()
    {
        using var app = Application.Headless();
        // Port 0 lets the system pick a free one, which is read back for Connect.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        SocketIOManager.Instance.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        using var server = listener.AcceptTcpClient();
        var lines = new LineReader(server.GetStream());
        void Send() => new SocketIOCommand(NetProtocol.BUY_SHOP_ITEM) { BlockType = BlockType.NoBlock, ["goodId"] = 7 }.Send();
        void SendAndReceive()
        {
            // ReadLine blocks until the command has arrived, so each run covers exactly one trip.
            Send();
            lines.ReadLine();
        }
        Report("from Send to the server", Milliseconds(SendAndReceive, 200), "ms", FrameMilliseconds);
        // Nothing reads these lines; only the call to Send is timed.
        Report("of that, on the main thread", Milliseconds(Send, 200), "ms", 1);
    }

    private static JsonValue Hero(int number) => new()
    {
        ["id"] = Guid.NewGuid().ToString("N"),
        ["heroId"] = 70000 + number % 90,
        ["level"] = number % 120,
        ["exp"] = number * 977,
        ["skills"] = JsonValue.Array(new JsonValue { ["id"] = number, ["level"] = 3 }),
        ["equips"] = JsonValue.Array(1, 2, 3000),
        ["locked"] = false,
    };
}
