/*
 * Checks the services around the engine: finding and loading assets, stored preferences, sound
 * timing, opening links and web requests. Asset and preference tests write real files and look at
 * what loading makes of missing or damaged ones. Web tests run a small TCP server on the loopback
 * address and send hand-written answers, so they can announce a wrong length or fall silent. A
 * request is finished when Done turns true, which the tests await by stepping the application.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Sixways.Engine.Tests.Core;

public class ServiceTests : EngineTest
{
    [Fact]
    public void AssetsAreFoundByShortNameAndNeverOutsideTheContent()
    {
        AddFile("Note.txt", "hello"u8.ToArray());
        File.WriteAllText(Path.Combine(Application.DataPath, "secret.txt"), "secret");
        // Folder, letter case and extension of the request do not matter: this finds Note.txt by
        // its bare name. The wanted type does matter, so the same name gives no Texture.
        Assert.Equal("hello", Resources.Load<TextAsset>("Any/Folder/NOTE")!.Text);
        Assert.Null(Resources.Load<Texture>("Note"));
        // The secret file exists, but neither a path upwards nor an absolute path may lead out of
        // the content folder.
        Assert.Null(Resources.Load<TextAsset>("../secret"));
        Assert.Null(Resources.Load<TextAsset>(Path.Combine(Application.DataPath, "secret.txt")));
    }

    [Theory]
    [InlineData("broken.png", typeof(Texture))]
    [InlineData("broken.wav", typeof(AudioClip))]
    [InlineData("broken.xml", typeof(Template))]
    public void ADamagedAssetIsNullAndOneLineOfTheLog(string file, Type kind)
    {
        AddFile(file, "rubbish"u8.ToArray());
        Assert.Null(Resources.Load(kind, "broken"));
        // The second load also gives null but must not write a second line to the log.
        Assert.Null(Resources.Load(kind, "broken"));
        ExpectError("'broken' is damaged");
    }

    /// <summary>
    /// The rows stand for a file cut off in the middle, an empty file and, with null, no file at
    /// all.
    /// </summary>
    [Theory]
    [InlineData("{\"cut")]
    [InlineData("")]
    [InlineData(null)]
    public void PreferencesOutliveTheApplicationAndTheirOwnDamage(string? damage)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var (file, device) = (Path.Combine(folder, "preferences.json"), "");
        // The first run settles the device id. It must come back the same after the preferences
        // file is gone or spoilt, so it cannot depend on that file alone.
        using (Application.Headless(dataPath: folder))
            device = Application.DeviceId;
        File.Delete(file);
        if (damage != null)
            File.WriteAllText(file, damage);
        using (Application.Headless(dataPath: folder))
            Assert.Equal(device, Application.DeviceId);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void ASoundLastsItsLengthOnRealTimeWithoutASoundCard()
    {
        var source = SceneObject.Create("sound").Add<AudioSource>();
        source.Clip = Resources.Load<AudioClip>(Resources.Files(".wav").First())!;
        // A stopped game clock must not hold up the sound.
        Clock.Scale = 0;
        source.Play(delay: 1);
        // The first frame uses up the delay. After 0.9 of the clip's length it still plays, and
        // after 1.1 it has ended.
        App.Step(1, 1);
        App.Step(1, source.Clip.Length * 0.9f);
        Assert.True(source.IsPlaying);
        App.Step(1, source.Clip.Length * 0.2f);
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    [InlineData("https://example.org/", true)]
    public void OnlyWebLinksOpen(string link, bool opens) => Assert.Equal(opens, Application.OpenLink(link));

    /// <summary>
    /// A 404 gives the sink nothing, neither length nor bytes. When 9000 bytes are announced and
    /// 5000 come, the sink keeps the bytes it got but hears no end, and the request reports a
    /// network error.
    /// </summary>
    [Theory]
    [InlineData(200, 5000, "length 5000, end", false)]
    [InlineData(404, 5000, "", false)]
    [InlineData(200, 9000, "length 9000", true)]
    public async Task ASinkHearsTheEndOfWholeGoodAnswersOnly(int code, int announced, string heard, bool networkError)
    {
        // Port 0 lets the system choose a free port, which LocalEndpoint then tells.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // The server needs a thread of its own, because this one is busy stepping the application.
        var served = Task.Run(() => Serve(listener, $"HTTP/1.1 {code} X\r\nContent-Length: {announced}\r\n\r\n{new string('x', 5000)}"));
        var sink = new CountingSink();
        var headers = new Dictionary<string, string> { ["content-type"] = "a/b" };
        var request = WebRequest.Get($"http://{listener.LocalEndpoint}/", headers, sink);
        App.Until(() => request.Done, within: 30);
        Assert.Contains("Content-Type: a/b", await served);
        Assert.Equal((heard, code == 200 ? 5000 : 0), (string.Join(", ", sink.Events), sink.Bytes));
        Assert.Equal((code, code != 200, networkError), (request.Code, request.HttpError, request.NetworkError));
    }

    [Theory]
    [InlineData("", "", true)]
    [InlineData("HTTP/1.1 200 X\r\nContent-Length: 9\r\n\r\nhalf", "half", true)]
    [InlineData("HTTP/1.1 200 X\r\nContent-Length: 5\r\n\r\nwhole", "whole", false)]
    public void APostSendsItsFormAndFailsWhenTheAnswerStalls(string answer, string text, bool stalls)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        if (stalls)
            WebRequest.LongestStall = TimeSpan.FromSeconds(3);
        var request = WebRequest.Post($"http://{listener.LocalEndpoint}/", "a=1&b=2");
        // Accepting blocks this thread and no frame is stepped meanwhile, so the request has to be
        // sent without the help of the frame loop.
        using var client = listener.AcceptTcpClient();
        var heard = new byte[1024];
        var length = 0;
        // TCP may deliver the request in pieces, so reading goes on until the body has arrived.
        // ReadAtLeast throws if the connection ends early, which keeps the loop from running
        // forever.
        while (!heard.AsSpan(0, length).EndsWith("\r\n\r\na=1&b=2"u8))
            length += client.GetStream().ReadAtLeast(heard.AsSpan(length), 1);
        client.GetStream().Write(Encoding.ASCII.GetBytes(answer));
        App.Until(() => request.Done, within: 30);
        Assert.Contains("application/x-www-form-urlencoded", Encoding.ASCII.GetString(heard));
        // The client stays open to the end of the test, so the failure is a stall and not a closed
        // connection. The part that arrived, such as "half", remains readable.
        Assert.Equal((text, stalls, stalls ? "The transfer stalled." : ""), (request.Text, request.NetworkError, request.Error));
    }

    /// <summary>
    /// Reads the request up to the blank line after its headers, then answers. Leaving the method
    /// closes the connection, which is what cuts short an answer that announced more than it holds.
    /// </summary>
    private static List<string> Serve(TcpListener listener, string answer)
    {
        using var client = listener.AcceptTcpClient();
        var reader = new StreamReader(client.GetStream());
        List<string> lines = [];
        while (reader.ReadLine() is { Length: > 0 } line)
            lines.Add(line);
        client.GetStream().Write(Encoding.ASCII.GetBytes(answer));
        return lines;
    }

    private sealed class CountingSink() : DownloadSink(new byte[100])
    {
        public List<string> Events { get; } = [];
        public int Bytes { get; private set; }

        protected internal override void OnLength(long length) => Events.Add($"length {length}");

        /// <summary>
        /// Only the first length bytes belong to the chunk; the reused buffer of 100 may hold older
        /// bytes behind them. The result is true as soon as any "x" has been counted.
        /// </summary>
        protected internal override bool OnChunk(byte[] data, int length) => (Bytes += data.AsSpan(0, length).Count((byte)'x')) > 0;

        protected internal override void OnEnd() => Events.Add("end");
    }
}
