using System.Net.Sockets;
using System.Text;

namespace Sixways.Game.Net;

/// <summary>A TCP connection that carries lines. Every call blocks, so none is for the main thread, except <see cref="Dispose"/>.</summary>
public sealed class LineConnection : IDisposable
{
    private const int KnockPause = 100;

    private readonly NetworkStream stream;
    private readonly LineReader reader;

    private LineConnection(Socket socket)
    {
        stream = new NetworkStream(socket, ownsSocket: true);
        reader = new LineReader(stream);
    }

    /// <summary>Connects within the time-out; while the port refuses, it is tried again for as long as the patience lasts.</summary>
    public static LineConnection Open(string host, int port, int timeOut, int patience, CancellationToken cancellation = default)
    {
        var giveUpAt = Environment.TickCount64 + patience;
        while (true)
        {
            try
            {
                return Connect(host, port, timeOut, cancellation);
            }
            catch (SocketException) when (Environment.TickCount64 + KnockPause < giveUpAt)
            {
                cancellation.WaitHandle.WaitOne(KnockPause);
            }
        }
    }

    public void WriteLine(string text, bool zip) => stream.Write(zip ? ZipUtility.ZipLine(text) : Encoding.UTF8.GetBytes(text + "\n"));

    public string ReadLine() => reader.ReadLine() ?? throw ClosedByPeer();

    /// <summary>The time-out is for the whole line: a peer cannot stretch it by dripping bytes.</summary>
    public string ReadLine(int timeOut)
    {
        using var limit = new CancellationTokenSource(timeOut);
        return reader.ReadLineAsync(limit.Token).AsTask().GetAwaiter().GetResult() ?? throw ClosedByPeer();
    }

    /// <summary>Also ends a read or write in which another thread waits.</summary>
    public void Dispose() => stream.Dispose();

    private static LineConnection Connect(string host, int port, int timeOut, CancellationToken cancellation)
    {
        // A line goes out in one write, so holding it back to gather more would only delay it.
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, SendTimeout = timeOut };
        try
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
            limit.CancelAfter(timeOut);
            socket.ConnectAsync(host, port, limit.Token).AsTask().GetAwaiter().GetResult();
            // Knocking at a free loopback port can meet itself, and would then keep the server from coming back.
            return Equals(socket.LocalEndPoint, socket.RemoteEndPoint)
                ? throw new SocketException((int)SocketError.ConnectionRefused)
                : new LineConnection(socket);
        }
        catch
        {
            socket.Close(0);
            throw;
        }
    }

    private static EndOfStreamException ClosedByPeer() => new("The server closed the connection.");
}
