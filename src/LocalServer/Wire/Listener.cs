using System.Net;
using System.Net.Sockets;

namespace Sixways.LocalServer;

/// <summary>
/// A listening port and the sockets it has accepted. Whatever goes wrong with one peer costs that peer's socket and a log
/// line.
/// </summary>
internal sealed class Listener : IDisposable
{
    /// <summary>A process that can open no more files ends, and some systems allow it only some thousands.</summary>
    private const int MostStrangers = 500;

    private static readonly TimeSpan PauseAfterFailedAccept = TimeSpan.FromMilliseconds(100);

    private readonly TcpListener listener;
    private readonly PeerLog log;
    private readonly CancellationTokenSource stop = new();

    // In the order in which they came. Strangers, who have not shown that they know the key, are true.
    private readonly OrderedDictionary<Socket, bool> peers = [];

    public Listener(IPAddress address, int port, PeerLog log)
    {
        this.log = log;
        listener = new TcpListener(address, port);
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    public int Port { get; }

    public void Serve(Func<Socket, CancellationToken, Task> serve) => _ = Task.Run(async () =>
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                var socket = await listener.AcceptSocketAsync(stop.Token);
                Receive(socket);
                _ = Task.Run(() => Attend(socket, serve));
            }
            catch (SocketException error) when (!stop.IsCancellationRequested)
            {
                log.Say("A connection could not be accepted", $": {error.Message}.");
                await Task.Delay(PauseAfterFailedAccept);
            }
            catch (Exception) when (stop.IsCancellationRequested)
            {
                return;
            }
        }
    });

    /// <summary>The peer knows the key. From now on it makes room for nobody.</summary>
    public void Trust(Socket socket)
    {
        lock (peers)
        {
            if (peers.ContainsKey(socket))
                peers[socket] = false;
        }
    }

    public void Dispose()
    {
        stop.Cancel();
        listener.Dispose();
        List<Socket> last;
        lock (peers)
            last = [.. peers.Keys];
        last.ForEach(socket => socket.Dispose());
    }

    /// <summary>A ceiling would keep out the player, who comes after them.</summary>
    private void Receive(Socket socket)
    {
        Socket oldest;
        lock (peers)
        {
            peers.Add(socket, true);
            var strangers = peers.Where(peer => peer.Value).ToList();
            if (strangers.Count <= MostStrangers)
                return;
            oldest = strangers[0].Key;
            peers.Remove(oldest);
        }
        oldest.Dispose();
        log.Say($"More than {MostStrangers} strangers are connected. The one who came first is sent away.");
    }

    private async Task Attend(Socket socket, Func<Socket, CancellationToken, Task> serve)
    {
        try
        {
            socket.NoDelay = true;
            await serve(socket, stop.Token);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The peer has gone, or the server is stopping: both are the ordinary end of a connection.
        }
        catch (Exception error)
        {
            log.Say("A connection was closed", $": {error.Message}");
        }
        finally
        {
            lock (peers)
                peers.Remove(socket);
            socket.Dispose();
        }
    }
}
