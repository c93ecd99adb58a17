using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;

namespace Sixways.Engine;

/// <summary>The running program. There is one at a time; the next one in the same process starts clean.</summary>
public sealed partial class Application : IDisposable
{
    public const string Identifier = "sixways";

    private static Application? current;

    private readonly bool ownsDataPath;

    private Application(string content, string? dataPath)
    {
        current?.End();
        current = this;
        StartClean();
        Resources.Folder = FindContent(content);
        ownsDataPath = dataPath == null;
        // The folder holds the key to the player's account, so other users may not read it. A folder that the player has chosen keeps its
        // rights.
        DataPath = (dataPath == null
            ? Directory.CreateTempSubdirectory("sixways-")
            : WholeFile.MakeFolder(dataPath, close: dataPath == UsualDataPath)).FullName;
        Log.Written += Remember;
    }

    /// <summary>Raised for every new application, before anything runs in it; listeners stay for the whole process.</summary>
    public static event Action? Beginning;

    /// <summary>Raised once, after the last component has left; listeners are dropped then.</summary>
    public static event Action? Ended;

    public static string Version { get; } = typeof(Application).Assembly.GetName().Version!.ToString(3);

    /// <summary>The folder for all that the game keeps on this machine.</summary>
    public static string DataPath { get; private set; } = Path.GetTempPath();

    /// <summary>Where a player's data belongs on this desktop.</summary>
    public static string UsualDataPath => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), Identifier);

    /// <summary>A random name of this installation, which says nothing about the machine.</summary>
    public static string DeviceId
    {
        get
        {
            const string key = "device_id";
            if (Preferences.Get(key) == "")
                Preferences.Set(key, Guid.NewGuid().ToString("N"));
            return Preferences.Get(key);
        }
    }

    /// <summary>The desktop's language and country, such as "zh_TW.UTF-8"; "en" when it names none.</summary>
    public static string Language => Environment.GetEnvironmentVariable("LANG") is [_, _, '_', ..] locale ? locale : "en";

    public static string[] Arguments { get; set; } = [];

    /// <summary>Whether a host can be asked at all: this machine always, any other while a network is up.</summary>
    public static bool CanReach(string host) =>
        host == "localhost" || (IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address)) ||
        NetworkInterface.GetAllNetworkInterfaces().Any(net =>
            net.NetworkInterfaceType != NetworkInterfaceType.Loopback && net.OperationalStatus != OperationalStatus.Down);

    public static int FrameLimit { get; set; } = 60;

    public static bool HasWindow { get; private set; }

    /// <summary>True once the program was asked to end.</summary>
    public static bool Quitting { get; private set; }

    /// <summary>Asked when the player closes the window; false keeps it open.</summary>
    public static Func<bool>? MayClose { get; set; }

    /// <summary>Differs for every application of the process.</summary>
    public static int Generation { get; private set; }

    /// <summary>No window and no sound; time moves only by <see cref="Step"/>.</summary>
    /// <param name="content">The packaged content: a full path, or a folder's name in or above the program's own.</param>
    /// <param name="dataPath">Without one, a fresh folder that goes with the application.</param>
    public static Application Headless(string content = "content", string? dataPath = null) => new(content, dataPath);

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => Quitting = true;

    /// <summary>Opens an http or https address in the browser; false for any other, and when there is no browser.</summary>
    public static bool OpenLink(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return false;
        Log.Info($"Opening {address.GetLeftPart(UriPartial.Path)}");
        try
        {
            if (HasWindow)
                Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (System.ComponentModel.Win32Exception fault)
        {
            Log.Warn($"No browser could be started: {fault.Message}");
            return false;
        }
    }

    /// <summary>Ends the application. One that was driven by <see cref="Step"/> fails here when it leaves <see cref="Errors"/>.</summary>
    public void Dispose()
    {
        if (current != this)
            return;
        End();
        if (driven && Errors.Count > 0)
            throw new InvalidOperationException($"Errors were logged:\n{string.Join('\n', Errors.Take(5))}");
    }

    private static string FindContent(string content)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            if (Path.Combine(folder.FullName, content) is var candidate && Directory.Exists(candidate))
                return candidate;
        }
        return Path.GetFullPath(content);
    }

    private static void StartClean()
    {
        Generation++;
        World.Current = new();
        SceneObject.TreeChanged();
        Clock.Reset();
        Pointer.Reset();
        Keys.Reset();
        (FrameLimit, Quitting, MayClose, Arguments) = (60, false, null, []);
        Beginning?.Invoke();
    }

    private void End()
    {
        Quitting = true;
        var world = World.Current;
        foreach (var component in world.Created())
            component.Tell(Callback.AppQuit);
        // What leaves may make new objects on its way out, which get one more turn.
        for (var turn = 0; turn < 2; turn++)
        {
            foreach (var top in world.Tops.Now)
                top.Destroy();
            world.Depart();
        }
        Ended.Call();
        Ended = null;
        CloseWindow();
        WholeFile.Settle();
        Log.DropListeners();
        current = null;
        if (ownsDataPath && Directory.Exists(DataPath))
            Directory.Delete(DataPath, recursive: true);
    }
}
