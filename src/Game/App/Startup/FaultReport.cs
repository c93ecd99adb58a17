using System.Globalization;
using System.Reflection;

namespace Sixways.Game.App;

/// <summary>
/// What a player can send when something has gone wrong: a text file beside the saves, written at the first logged fault and again at the
/// end. It holds no account and no key, since neither is ever logged.
/// </summary>
public sealed class FaultReport : IDisposable
{
    public const string Folder = "faults";

    private const int LinesKept = 500, CommandsKept = 40;

    private readonly Lock gate = new();
    private readonly Queue<string> lines = [], commands = [];
    private readonly string circumstances;
    private bool isNeeded;

    /// <param name="circumstances">How the game was started.</param>
    public FaultReport(string circumstances)
    {
        this.circumstances = circumstances;
        var began = DateTime.Now;
        FilePath = Path.Combine(Application.DataPath, Folder, $"{began.ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture)}.txt");
        Log.Written += Keep;
        WQMsgDispatcher.RegisterMsg(NetEvent.RESPONSE_EVENT, KeepCommand);
    }

    public string FilePath { get; }

    /// <summary>The program ends by this.</summary>
    public void Crash(Exception fault)
    {
        Keep(new(LogLevel.Error, fault.ToString()));
        Write();
    }

    public void Dispose()
    {
        if (isNeeded)
            Write();
    }

    private static void Remember(Queue<string> queue, string entry, int most)
    {
        queue.Enqueue(entry);
        if (queue.Count > most)
            queue.Dequeue();
    }

    private void Keep(LogLine line)
    {
        lock (gate)
            Remember(lines, $"{DateTime.Now:HH:mm:ss} {line}", LinesKept);
        if (line.Level != LogLevel.Error || isNeeded)
            return;
        isNeeded = true;
        Loom.QueueOnMainThread(Write);
    }

    private void KeepCommand(object[] arguments)
    {
        if (arguments is [int code, JsonValue reply])
            Remember(commands, $"{code}:{reply[NetStatus.SC]}", CommandsKept);
    }

    private void Write()
    {
        var screens = UIManager.HasInstance() ? UIManager.GetInstance().GetUIAnchor().Children : [];
        lock (gate)
        {
            string[] report =
            [
                $"Sixways {Assembly.GetExecutingAssembly().GetName().Version}, {Environment.OSVersion}, {circumstances}",
                $"Scene: {SVSceneManager.GetInstance().GetCurrentScene().GetName()}. "
                    + $"Open: {string.Join(", ", screens.Where(screen => screen.Active).Select(screen => screen.Name))}",
                $"Last commands and their status: {string.Join(' ', commands)}",
                "", .. lines,
            ];
            Save(report);
        }
    }

    /// <summary>A full disk is no reason to hide the fault itself.</summary>
    private void Save(string[] report)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
            File.WriteAllLines(FilePath, report);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The report could not be saved: {failure.Message}");
        }
    }
}
