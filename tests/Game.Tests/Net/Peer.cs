using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Sixways.Game.Tests.Net;

/// <summary>A server that does what a test's script says, on a thread for each connection.</summary>
internal sealed class Peer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentQueue<Call> calls = [];

    public Peer(Action<Call> script)
    {
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        InBackground(() =>
        {
            while (true)
            {
                var call = new Call(this, listener.AcceptSocket(), calls.Count + 1);
                calls.Enqueue(call);
                InBackground(() => script(call));
            }
        });
    }

    public int Port { get; }

    public int CallCount => calls.Count;

    /// <summary>The lines that were read, unpacked.</summary>
    public ConcurrentQueue<string> Heard { get; } = [];

    /// <summary>A port on which nobody listens.</summary>
    public static int ClosedPort => 1;

    public static void InBackground(Action work) => new Thread(() =>
    {
        try
        {
            work();
        }
        catch (Exception failure) when (failure is IOException or SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The other end has hung up, which ends every script.
        }
    }) { IsBackground = true }.Start();

    public void Dispose()
    {
        listener.Dispose();
        foreach (var call in calls)
            call.Socket.Dispose();
    }

    /// <summary>One connection; the first has the number 1.</summary>
    public sealed class Call(Peer peer, Socket socket, int number)
    {
        private readonly LineReader reader = new(new NetworkStream(socket));

        public Peer Peer => peer;

        public Socket Socket => socket;

        public int Number => number;

        public string ReadLine()
        {
            var line = reader.ReadLine() ?? throw new EndOfStreamException();
            var text = line == "H" ? line : ZipUtility.UnZip(line);
            peer.Heard.Enqueue(text);
            return text;
        }

        public Envelope Read() => Envelope.Read(ReadLine());

        public void Write(string raw) => socket.Send(Encoding.UTF8.GetBytes(raw));

        public void Say(string text) => socket.Send(ZipUtility.ZipLine(text));

        public void Answer(Envelope command, int status = 0, string items = "") =>
            Say($$"""{"opId":"{{command.OpId}}","sc":{{status}},"notifyList":[{{items}}]}""");

        /// <summary>Answers every command with the status that its field "sc" asks for.</summary>
        public void AnswerAll(string items = "")
        {
            while (Read() is var command)
                Answer(command, command.Root.GetInt("sc"), items);
        }

        public void Listen()
        {
            while (true)
                ReadLine();
        }
    }
}
