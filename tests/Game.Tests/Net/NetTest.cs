/*
 * Gives network tests a headless game, a record of its log and helpers to send commands and read
 * the screen. A test usually calls ConnectTo with a script, sends through Ask or a command of its
 * own and lets Until step the game, since replies are handled only while it runs. Timing, managers
 * and logging are static state: the constructor sets the timing before the game starts, and
 * Dispose restores it. Dispose also fails a test that leaves errors behind.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Sixways.Game.Tests.Net;

/// <summary>A running game with its log switched on, and a network that pauses for nothing.</summary>
public abstract class NetTest : IDisposable
{
    protected const int Code = 12345;
    private const float Patience = 30;

    private readonly List<IDisposable> peers = [];

    protected NetTest()
    {
        // Patience 0 makes the client ask the player after its first round of retries, so tests of
        // failure end quickly.
        NetTiming.Current = new NetTiming { Patience = 0, RebuildPause = 0 };
        GroundFloor.Start();
        WQDebug.EnableDebug = true;
        Log.Written += line => Logged.Enqueue(line.Text);
    }

    protected Application App { get; } = Application.Headless();

    protected ConcurrentQueue<string> Logged { get; } = [];

    protected static List<string> Toasts => [.. OnScreen<WeakTipCtrl>().Select(toast => toast.Object.Below<ToastBand>()!.Text)];

    protected static List<string> Dialogs =>
        [.. OnScreen<ConfirmDlg>().Select(dialog => dialog.Object.Find("content")!.Get<Label>()!.Text)];

    protected static bool IsMasked => LoadingController.Instance is not null;

    public void Dispose()
    {
        // Copied before the game is disposed and asserted last, so that a failing assertion cannot
        // skip the cleaning up.
        string[] errors = [.. App.Errors];
        App.Dispose();
        peers.ForEach(peer => peer.Dispose());
        NetTiming.Current = new NetTiming();
        Assert.Empty(errors);
    }

    protected static string Text(string key) => LanguageTool.GetText(key);

    /// <summary>
    /// The compiler fills in the source text of the condition, which lets App.Until name what it
    /// was waiting for.
    /// </summary>
    protected void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        App.Until(condition, Patience, what);

    /// <summary>Presses the dialog's button, or clicks beside the dialog.</summary>
    protected void PressDialog(bool confirm)
    {
        // Single also requires that exactly one dialog is open.
        var dialog = OnScreen<ConfirmDlg>().Single();
        App.Step(seconds: 1);
        if (confirm)
            App.Player.Click("ConfirmDlg/confirmBtn");
        else
            App.Player.Click(new System.Numerics.Vector2(40, 40));
        // Waits for this very dialog to go, so that a test which then waits for Dialogs sees a new
        // one.
        Until(() => !dialog.Alive());
    }

    /// <summary>Sends a command and runs the game until one of its callbacks has the reply.</summary>
    protected JsonValue Ask(int code = Code, JsonValue? fields = null, bool isShort = false)
    {
        JsonValue? reply = null;
        NetCommand command = isShort
            ? new SocketPinponCommand(code, json => reply = json, json => reply = json) { FieldMap = fields ?? new() }
            : new SocketIOCommand(code, json => reply = json, json => reply = json) { FieldMap = fields ?? new() };
        command.Send();
        Until(() => reply is not null);
        return reply!;
    }

    /// <summary>
    /// Points the short commands and the lasting connection at the same port, so one Peer hears
    /// both.
    /// </summary>
    protected static void Connect(int port)
    {
        SocketPinponManager.Instance.SetIPAddress("127.0.0.1", port);
        SocketIOManager.Instance.Connect("127.0.0.1", port);
    }

    /// <summary>
    /// Whatever is handed in here is disposed after the game, in Dispose.
    /// </summary>
    protected T Kept<T>(T peer) where T : IDisposable
    {
        peers.Add(peer);
        return peer;
    }

    private protected Peer ConnectTo(Action<Peer.Call> script)
    {
        var peer = Kept(new Peer(script));
        Connect(peer.Port);
        return peer;
    }

    /// <summary>
    /// Sets the address for short commands only and opens no lasting connection, unlike ConnectTo.
    /// </summary>
    private protected Peer AimAt(Action<Peer.Call> script)
    {
        var peer = Kept(new Peer(script));
        SocketPinponManager.Instance.SetIPAddress("127.0.0.1", peer.Port);
        return peer;
    }

    /// <summary>
    /// Gives an empty list while there is no interface root, so Toasts and Dialogs can be read at
    /// that time too.
    /// </summary>
    private static IReadOnlyList<T> OnScreen<T>() where T : Component => Interface.Root?.All<T>() ?? [];

    protected sealed class Screen : Component
    {
        public int Replies { get; private set; }

        public void OnReply(JsonValue reply) => Replies++;
    }
}
