using Tmds.DBus.Protocol;

namespace Sixways.Engine;

/// <summary>Asks the desktop to keep the screen on until this is disposed. Wayland desktops don't notice an X11 game otherwise.</summary>
internal sealed class WakeRequest : IDisposable
{
    private const string Service = "org.freedesktop.ScreenSaver";

    // The desktop drops the request when the connection ends, also that of a game that has crashed.
    private readonly DBusConnection desktop;

    private WakeRequest(string address) => desktop = new(address);

    /// <summary>Null where there is no desktop to ask.</summary>
    public static WakeRequest? Send()
    {
        if (Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is not { Length: > 0 } address)
            return null;
        var request = new WakeRequest(address);
        Task.Run(request.Ask);
        return request;
    }

    public void Dispose() => desktop.Dispose();

    private async Task Ask()
    {
        try
        {
            await desktop.ConnectAsync();
            await desktop.CallMethodAsync(Message());
        }
        catch (ObjectDisposedException)
        {
            // The player has turned to another window already.
        }
        catch (DBusExceptionBase failure)
        {
            Log.Info($"The desktop takes no request to leave the screen on: {failure.Message}");
        }
    }

    private MessageBuffer Message()
    {
        using var writer = desktop.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, "/org/freedesktop/ScreenSaver", Service, "Inhibit", "ss");
        writer.WriteString("Sixways");
        writer.WriteString("The game is being watched");
        return writer.CreateMessage();
    }
}
