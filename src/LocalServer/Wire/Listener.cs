using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Sixways.LocalServer;

/// <summary>
/// A listening port and the sockets it has accepted. Whatever goes wrong with one peer costs that peer's socket and a log
/// line.
/// </summary>
internal sealed class Listener : IDisposable
{
    private static readonly TimeSpan PauseAfterFailedAccept = TimeSpan.FromMilliseconds(100);

    private readonly TcpListener listener;
    private readonly PeerLog log;
    private readonly CancellationTokenSource stop = new();
    private readonly ConcurrentDictionary<Socket, bool> peers = new();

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

    public void Dispose()
    {
        stop.Cancel();
        listener.Dispose();
        foreach (var socket in peers.Keys)
            socket.Dispose();
    }

    private async Task Attend(Socket socket, Func<Socket, CancellationToken, Task> serve)
    {
        peers[socket] = true;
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
            peers.TryRemove(socket, out _);
            socket.Dispose();
        }
    }
}
