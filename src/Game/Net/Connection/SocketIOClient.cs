namespace Sixways.Game.Net;

public enum SocketIOState
{
    /// <summary>Not yet told to connect, or given up until the player asks again.</summary>
    None = 0,
    Connecting = 1,
    Open = 2,
    Closed = 7,
}

/// <summary>
/// The long-lived connection to the game server. One thread connects and writes, another reads; a lost connection is rebuilt and
/// what it left unanswered is sent again under the same operation id. No member waits on the network; events come on the main thread.
/// </summary>
public sealed class SocketIOClient : IDisposable
{
    private const int RetryConnectionAttempts = 4;

    private readonly string host;
    private readonly int port;
    private readonly Action<Message> received;
    private readonly NetTiming timing = NetTiming.Current;
    private readonly CancellationTokenSource closing = new();

    // Guards all below, and wakes the socket thread whenever one of them changes.
    private readonly object gate = new();
    private readonly Outbox outbox = new();
    private LineConnection? connection;
    private volatile SocketIOState state;
    private int retrySendCount;
    private long replyDueAt;
    private long heartbeatDueAt;
    private long rebuildDueAt;
    private bool isPaused;
    private bool isTroubled;
    private bool isMasked;

    /// <summary>Every decoded line goes to <paramref name="received"/>, on the reading thread and in the order of arrival.</summary>
    public SocketIOClient(string host, int port, Action<Message> received)
    {
        (this.host, this.port, this.received) = (host, port, received);
        new Thread(MessagesHandler) { IsBackground = true, Name = "Socket" }.Start();
    }

    /// <summary>The client has given up; it keeps its commands and rests until <see cref="Connect"/>.</summary>
    public event Action? ConnectionTimeoutCallback;

    public event Action? OpenMaskLayerCallback;

    public event Action? CloseMaskLayerCallback;

    public event Action? ImmediateCloseMaskLayerCallback;

    public SocketIOState ReadyState => state;

    public bool IsConnected => state == SocketIOState.Open;

    /// <summary>Goes out once every heartbeat interval while connected.</summary>
    public Heartbeat? HeartbeatMessage { get; set; }

    private static long Now => Environment.TickCount64;

    public void Connect() => Change(() =>
    {
        if (state != SocketIOState.None)
            return;
        retrySendCount = 0;
        state = SocketIOState.Connecting;
    });

    /// <summary>Queues the message; false when the client is closed or its queue is full.</summary>
    public bool Send(Message message)
    {
        lock (gate)
        {
            var isQueued = state != SocketIOState.Closed && outbox.TryAdd(message);
            Changed();
            return isQueued;
        }
    }

    /// <summary>While paused nothing is sent and no time runs out; resuming sends the awaited command again.</summary>
    public void OnBackground(bool isPause) => Change(() =>
    {
        if (isPaused && !isPause)
            outbox.RepeatCurrent();
        isPaused = isPause;
    });

    /// <summary>Ends the client for good; what is still queued is never sent.</summary>
    public void Close()
    {
        Change(() => Stop(SocketIOState.Closed));
        closing.Cancel();
    }

    public void Dispose() => Close();

    private void MessagesHandler()
    {
        while (AwaitTurnToConnect())
        {
            if (TryConnect() is not { } opened)
            {
                Change(GiveUp);
                continue;
            }
            using (opened)
            {
                Change(() => Adopt(opened));
                Guarded(opened, WriteLines);
            }
        }
    }

    private bool AwaitTurnToConnect()
    {
        lock (gate)
        {
            while (state == SocketIOState.None || (state == SocketIOState.Connecting && (isPaused || Now < rebuildDueAt)))
                WaitUntil(state == SocketIOState.None || isPaused ? long.MaxValue : rebuildDueAt);
            rebuildDueAt = isTroubled ? Now + timing.RebuildPause : 0;
            return state != SocketIOState.Closed;
        }
    }

    private LineConnection? TryConnect()
    {
        for (var attempt = 1; attempt <= RetryConnectionAttempts && state == SocketIOState.Connecting; attempt++)
        {
            WQDebug.Log($"[SocketIOClient] Retry-Connection count: {attempt}");
            try
            {
                return LineConnection.Open(host, port, timing.TimeOut, timing.Patience, closing.Token);
            }
            catch (Exception failure)
            {
                WQDebug.LogCR($"[SocketIOClient] Connect threw an exception...{failure.Message}");
                Change(() => isTroubled = true);
            }
        }
        return null;
    }

    private void Adopt(LineConnection opened)
    {
        if (state == SocketIOState.Closed)
            return;
        WQDebug.Log($"[SocketIOClient] Connect {host}:{port} ...Success");
        (connection, state) = (opened, SocketIOState.Open);
        heartbeatDueAt = Now + timing.HeartbeatInterval;
        outbox.Rewind();
        isTroubled &= outbox.HoldsBlocking;
        new Thread(() => Guarded(opened, ReadLines)) { IsBackground = true, Name = "Socket reader" }.Start();
    }

    private void WriteLines(LineConnection line)
    {
        while (AwaitNextMessage(line) is { } message)
            line.WriteLine(message.Encoded, message.IsZip);
    }

    // None when the connection is no longer the one in use.
    private Message? AwaitNextMessage(LineConnection line)
    {
        lock (gate)
        {
            while (connection == line)
            {
                if (isPaused)
                    WaitUntil(long.MaxValue);
                else if (outbox.IsAwaitingReply)
                    WaitUntil(Now < replyDueAt ? replyDueAt : throw new TimeoutException("Block receive message timeout"));
                else if ((DueHeartbeat() ?? outbox.Take()) is { } message)
                    return StartSending(message);
                else
                    WaitUntil(heartbeatDueAt);
            }
            return null;
        }
    }

    private Message? DueHeartbeat()
    {
        if (Now < heartbeatDueAt)
            return null;
        heartbeatDueAt = Now + timing.HeartbeatInterval;
        return HeartbeatMessage;
    }

    private Message StartSending(Message message)
    {
        replyDueAt = Now + timing.TimeOut;
        Changed();
        return message;
    }

    private void ReadLines(LineConnection line)
    {
        while (true)
        {
            var message = MessageFactory.Deserialize(line.ReadLine());
            if (message is ErrorMessage)
                throw new InvalidDataException($"Deserialize Message Error:{message.Encoded}");
            Change(() => Receive(line, message));
        }
    }

    // A reply from a connection that was given up meanwhile is left out: its command goes out again and is answered again.
    private void Receive(LineConnection line, Message message)
    {
        if (connection != line || outbox.IsEcho(message.OpId))
            return;
        if (outbox.Settle(message.OpId) && outbox.Current is null)
            (retrySendCount, isTroubled) = (0, false);
        // The mask goes first: whoever sees what the reply has changed finds the screen free.
        Changed();
        received(message);
    }

    private void Guarded(LineConnection line, Action<LineConnection> work)
    {
        try
        {
            work(line);
        }
        catch (Exception failure)
        {
            Change(() => TimeoutHandler(line, failure));
        }
    }

    // Both threads of a connection fail with it; the first one's reason counts.
    private void TimeoutHandler(LineConnection line, Exception failure)
    {
        if (connection != line)
            return;
        WQDebug.LogCR($"[SocketIOClient] Messages Handler Error {failure.Message}");
        line.Dispose();
        (connection, state, isTroubled) = (null, SocketIOState.Connecting, true);
        if (outbox.HoldsBlocking && retrySendCount++ == RetryConnectionAttempts)
            GiveUp();
    }

    private void GiveUp()
    {
        if (state == SocketIOState.Closed)
            return;
        WQDebug.Log("[SocketIOClient] PopupTimeoutDialog...");
        Stop(SocketIOState.None);
        Raise(ConnectionTimeoutCallback);
    }

    private void Stop(SocketIOState next)
    {
        if (state == SocketIOState.Closed)
            return;
        connection?.Dispose();
        (connection, state, isMasked) = (null, next, false);
        Raise(ImmediateCloseMaskLayerCallback);
    }

    private void Change(Action change)
    {
        lock (gate)
        {
            change();
            Changed();
        }
    }

    // The mask follows from the state, so it is raised and lowered strictly in turn. A command without a mask of its own
    // gets one while the connection is in trouble: the player should see why nothing happens.
    private void Changed()
    {
        var needsMask = state is SocketIOState.Connecting or SocketIOState.Open
            && (outbox.Current is { IsOpenMaskLayer: true } || (outbox.HoldsBlocking && (isTroubled || !IsConnected)));
        if (needsMask != isMasked)
            Raise(needsMask ? OpenMaskLayerCallback : CloseMaskLayerCallback);
        isMasked = needsMask;
        Monitor.PulseAll(gate);
    }

    private void WaitUntil(long time) => Monitor.Wait(gate, (int)Math.Clamp(time - Now, 1, int.MaxValue));

    private static void Raise(Action? callback)
    {
        if (callback is not null)
            Loom.QueueOnMainThread(callback);
    }
}
