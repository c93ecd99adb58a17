/*
 * Runs a private dbus-daemon and answers calls on it, so that a test sees what a program asks of
 * its desktop. The constructor starts the daemon, connects, takes the service's name and only then
 * points the environment variable at the new bus. Programs that look the address up afterwards
 * reach this one, and their last call stays in Call. Dispose puts the variable back and ends the
 * daemon.
 */
using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Sixways.Game.Tests.Window;

/// <summary>A desktop's message bus of one's own, with one service on it that notes the last call.</summary>
internal sealed class MessageBus : IPathMethodHandler, IDisposable
{
    private const string Variable = "DBUS_SESSION_BUS_ADDRESS";

    private readonly string? before = Environment.GetEnvironmentVariable(Variable);
    private readonly Process process;
    private readonly DBusConnection connection;

    public MessageBus(string service)
    {
        // The object's path follows from the service's name: "org.freedesktop.ScreenSaver" gives
        // "/org/freedesktop/ScreenSaver".
        Path = "/" + service.Replace('.', '/');
        process = Process.Start(new ProcessStartInfo("dbus-daemon", "--session --nofork --print-address")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // The daemon prints its address as its first line, so this waits until it is up.
        var address = process.StandardOutput.ReadLine()!;
        connection = new(address);
        connection.ConnectAsync().AsTask().Wait();
        // The handler is in place before the name is taken, so that whoever finds the service also
        // gets an answer.
        connection.AddMethodHandler(this);
        connection.RequestNameAsync(service).Wait();
        Environment.SetEnvironmentVariable(Variable, address);
    }

    public string Path { get; }

    public bool HandlesChildPaths => false;

    /// <summary>What was called, with the first word that was said, and by whom.</summary>
    public (string Method, string Word, string Caller)? Call { get; private set; }

    public bool IsThere(string guest) => connection.ListServicesAsync().Result.Contains(guest);

    public ValueTask HandleMethodAsync(MethodContext context)
    {
        var call = context.Request;
        // The body has to begin with a string. A later call replaces an earlier one.
        Call = (call.MemberAsString!, call.GetBodyReader().ReadString(), call.SenderAsString!);
        using var reply = context.CreateReplyWriter("u");
        reply.WriteUInt32(1);
        context.Reply(reply.CreateMessage());
        return default;
    }

    public void Dispose()
    {
        // Null, when there was no such variable before, removes it again.
        Environment.SetEnvironmentVariable(Variable, before);
        connection.Dispose();
        process.Kill();
        process.Dispose();
    }
}
