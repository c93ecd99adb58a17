/*
 * Speaks to the server in single lines over plain sockets and checks what it answers, refuses,
 * logs and hangs up on. Most tests open connections with server.Connect and need no player; the
 * last one also fetches tables over HTTP. The log serves as a second witness, since refused input
 * has to leave a fixed number of lines there. The server works beside the test, so the log and the
 * heard commands are awaited with a time limit before they are judged.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Sixways.Game.Tests.Server;

public sealed class WireTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void HeartbeatsAndUnknownCommandsAreAnswered()
    {
        var bot = server.Connect();
        bot.Write("H\n"u8);
        Assert.Equal("R", bot.Read());
        // A command that the server does not know still gets status 0 and an empty list, under the
        // opId it came with.
        Assert.Equal("""{"opId":"a","sc":0,"notifyList":[]}""", bot.Send(29999, opId: "a").ToJson());
        bot.Do(29999);
        // The same unknown code was sent twice and is logged once.
        Assert.Single(server.Log);
    }

    [Fact]
    public void TheSignatureCountsOverTheTextAsAnotherPeerWroteIt()
    {
        // The spaces, the escaped letter, the escaped slash and the missing value would not
        // survive being parsed and written anew. The signature can only match if it is reckoned
        // over the text as it came.
        const string root = """{ "a":, "text":"\u0041\/", "command" : 304 }""";
        var bot = server.Connect();
        // Both lines go over one connection, so a wrong signature is answered and does not end it.
        foreach (var (key, status) in new[] { ("wrong", StatusCode.BadSignature), (TestServer.DefaultKey, 0) })
        {
            var sign = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{root}&{key}")));
            bot.Write(Encoding.ASCII.GetBytes(ZipUtility.Zip($$"""{"root":{{root}},"opId":"1","sign":"{{sign}}"}""") + "\r\n"));
            Assert.Equal(status, JsonValue.Parse(bot.Read()).GetInt("sc"));
        }
    }

    [Theory]
    [InlineData("plain")]
    [InlineData("endless")]
    [InlineData("deep")]
    [InlineData("bomb")]
    [InlineData("no command")]
    public void AHostileLineCostsItsConnectionAndOneLogLine(string kind)
    {
        var bot = server.Connect();
        // The endless line is 100 MiB without a line break, the deep one opens 100,000 arrays, and
        // the bomb packs 2 MiB of spaces into a short line. The word hunter2 marks content that
        // must not turn up in the log.
        var line = kind switch
        {
            "plain" => "password hunter2\n"u8.ToArray(),
            "endless" => new byte[100 << 20],
            "deep" => ZipUtility.ZipLine(new string('[', 100_000)),
            "bomb" => ZipUtility.ZipLine(new string(' ', 2 << 20)),
            _ => ZipUtility.ZipLine("""{"root":[hunter2]}"""),
        };
        // The server may hang up while the line is still being sent.
        if (Record.Exception(() => bot.Write(line)) == null && kind != "endless")
            Assert.Null(bot.Read());
        Assert.True(SpinWait.SpinUntil(() => !server.Log.IsEmpty, 30_000));
        Assert.DoesNotContain("hunter2", Assert.Single(server.Log));
        // Only the hostile connection has ended; a new one is served.
        server.Connect().Do(NetProtocol.ON_GET_VERSION);
    }

    [Fact]
    public void OnlyWhoHasTheKeyMaySendLongLinesAndStrangersFillNoLog()
    {
        var clock = new MinuteClock();
        using var busy = new TestServer(options => options with { Time = clock });
        // Hex of random bytes carries four bits in each character, so the 400,000 characters
        // cannot be packed much below 200,000 bytes. A repeated letter would shrink to a short
        // line and test nothing.
        var letter = new JsonValue { ["text"] = Convert.ToHexString(RandomNumberGenerator.GetBytes(200_000)) };
        var known = busy.Connect();
        // The short signed command comes first and makes the connection known. Only then may the
        // long one follow.
        known.Do(NetProtocol.ON_GET_VERSION);
        known.Do(NetProtocol.ON_GET_VERSION, letter);
        // The first refusal is logged, the next two in the same minute are only counted, and the
        // fourth, a minute later, is logged with that count. Four refusals thus make two lines.
        foreach (var minute in (int[])[0, 0, 0, 1])
        {
            clock.Minute = minute;
            Assert.ThrowsAny<IOException>(() => busy.Connect().Do(NetProtocol.ON_GET_VERSION, letter));
        }
        Assert.True(SpinWait.SpinUntil(() => busy.Log.Count == 2, 30_000));
        Assert.EndsWith(" 2 times since the last such line.", busy.Log.Last());
    }

    [Fact]
    public void ACrowdOfStrangersKeepsNobodyOutAndOnlyTheLatestStay()
    {
        // Both connections are the oldest, but only one has sent a signed command. The other has
        // sent a heartbeat, which needs no key and so does not make it known.
        var (known, first) = (server.Connect(), server.Connect());
        known.Do(NetProtocol.ON_GET_VERSION);
        first.Write("H\n"u8);
        Assert.Equal("R", first.Read());
        // These connections say nothing and push out the older strangers, among them the first.
        foreach (var _ in Enumerable.Range(0, 600))
            Assert.True(server.Connect().Socket.Connected);
        server.Connect().Do(NetProtocol.ON_GET_VERSION);
        known.Write("H\n"u8);
        Assert.Equal("R", known.Read());
        // Nothing more is said to him: there is only the end to hear.
        Assert.True(first.Socket.Poll(TimeSpan.FromSeconds(30), SelectMode.SelectRead));
        Assert.Single(server.Log);
    }

    [Fact]
    public void ALineInSingleBytesOnAHalfClosedSocketIsAnswered()
    {
        var bot = server.Connect();
        // Each byte is written by itself, so the server has to gather the line from many reads.
        foreach (var single in bot.Line(NetProtocol.ON_GET_VERSION, null, "a"))
            bot.Write([single]);
        // Only the sending side is closed. The answer must still arrive, and after it the end,
        // which Read gives as null.
        bot.Socket.Shutdown(SocketShutdown.Send);
        Assert.Equal(1, JsonValue.Parse(bot.Read()).GetInt("openSocial"));
        Assert.Null(bot.Read());
    }

    [Fact]
    public void AnswersCanBeMadeLateDoubledLostOrRefused()
    {
        var bot = server.Connect();
        // The answer to 1 is held back until release is called, and those behind it have to wait
        // so that the order is kept.
        var release = server.Faults.AnswerLate(1);
        server.Faults.AnswerTwice(2);
        server.Faults.AnswerNever(3);
        server.Faults.AnswerWithStatus(4, -5);
        foreach (var code in (int[])[1, 2, 3, 4, 3, 4])
            bot.Write(bot.Line(code, null, $"op{code}"));
        // Once the second 3 is heard, the server has read past the held command. Without this
        // wait, the empty socket below could just mean that nothing was read yet.
        Assert.True(SpinWait.SpinUntil(() => server.Faults.Heard(3).Count == 2, 30_000));
        Assert.Equal(0, bot.Socket.Available);

        release();
        // The lost answer and the doubled one concern one command each: the second 3 is answered
        // as usual. Five answers are read, and that to the last 4 is left.
        var answers = Enumerable.Range(0, 5).Select(_ => JsonValue.Parse(bot.Read())).Select(reply => $"{reply["opId"]}:{reply["sc"]}");
        Assert.Equal(["op1:0", "op2:0", "op2:0", "op4:-5", "op3:0"], answers.ToList());
    }

    [Fact]
    public async Task ListedTablesAreServedAndNothingElse()
    {
        var list = server.Connect().Ask(NetProtocol.ON_SYNC_CONFIG_HTTP).Notified(NetCall.GET_CONFIG_DOWN_LIST).Single();
        var registry = PackagedTables.Shipped.Load<GameConfigConfigFile>().Root;
        // Both sides are sorted, so the order of the list does not matter.
        Assert.Equal(
            registry.Select(file => (file.ConfigId, file.ConfigMD5)).Order(),
            list["configs"].Select(file => (file.GetString("configId"), file.GetString("configMD5"))).Order());

        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        http.BaseAddress = new Uri(list.GetString("downloadUrl"));
        var stop = TestContext.Current.CancellationToken;
        var heroes = File.ReadAllBytes(PackagedTables.Shipped.PathOf("GameConfigHero"));
        Assert.Equal(heroes, await http.GetByteArrayAsync("GameConfigHero.json", stop));
        // An unknown name, a way up through the folders, another ending and an empty name. The
        // slash is escaped so that the client does not resolve the path before sending it.
        foreach (var path in (string[])["Unknown.json", "..%2fConfig%2fGameConfigHero.json", "GameConfigHero.bytes", ".json"])
            Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync(path, stop)).StatusCode);
    }

    /// <summary>
    /// Wall time stands still and only the timestamp moves. At a frequency of 1 it counts whole
    /// seconds, so Minute = 1 means that 60 seconds have passed.
    /// </summary>
    private sealed class MinuteClock : TimeProvider
    {
        public long Minute { get; set; }

        public override long TimestampFrequency => 1;

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(TestServer.Start);

        public override long GetTimestamp() => Minute * 60;
    }
}
