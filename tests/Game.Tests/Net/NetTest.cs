using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Sixways.Game.Tests.Net;

/// <summary>A running game with its log switched on, and a network that pauses for nothing.</summary>
public abstract class NetTest : IDisposable
{
    protected const int Code = 12345;
    private const float Patience = 30;

    private readonly List<IDisposable> peers = [];
    private readonly List<(Screen Screen, string Text, Action? Confirm, Action? Close)> dialogs = [];

    protected NetTest()
    {
        NetTiming.Current = new NetTiming { Patience = 0, RebuildPause = 0 };
        WQDebug.EnableDebug = true;
        Log.Written += line => Logged.Enqueue(line.Text);
        LanguageManager.GetInstance().FetchLanguage();
        LanguageManager.GetInstance().Init();
        NetPrompts.ShowDialog = (text, confirm, close) =>
        {
            var dialog = SceneObject.Create("Dialog").Add<Screen>();
            dialogs.Add((dialog, text, confirm, close));
            return dialog;
        };
        NetPrompts.ShowToast = Toasts.Add;
    }

    protected Application App { get; } = Application.Headless();

    protected ConcurrentQueue<string> Logged { get; } = [];

    protected List<string> Toasts { get; } = [];

    protected List<string> Dialogs => [.. dialogs.Select(dialog => dialog.Text)];

    protected static bool IsMasked => LoadingController.Instance is not null;

    public void Dispose()
    {
        string[] errors = [.. App.Errors];
        App.Dispose();
        peers.ForEach(peer => peer.Dispose());
        NetTiming.Current = new NetTiming();
        Assert.Empty(errors);
    }

    protected static string Text(string key) => LanguageTool.GetText(key);

    protected void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        App.Until(condition, Patience, what);

    protected void PressDialog(bool confirm)
    {
        var dialog = dialogs.Single();
        SweepDialogAway();
        (confirm ? dialog.Confirm : dialog.Close).Call();
    }

    protected void SweepDialogAway()
    {
        dialogs.Single().Screen.Object.Destroy();
        dialogs.Clear();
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

    protected static void Connect(int port)
    {
        SocketPinponManager.Instance.SetIPAddress("127.0.0.1", port);
        SocketIOManager.Instance.Connect("127.0.0.1", port);
    }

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

    private protected Peer AimAt(Action<Peer.Call> script)
    {
        var peer = Kept(new Peer(script));
        SocketPinponManager.Instance.SetIPAddress("127.0.0.1", peer.Port);
        return peer;
    }

    protected sealed class Screen : Component
    {
        public int Replies { get; private set; }

        public void OnReply(JsonValue reply) => Replies++;
    }
}
