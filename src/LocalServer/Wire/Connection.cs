using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Sixways.LocalServer;

/// <summary>
/// One peer's socket: lines in, one after the other; replies and pushes out, in the order in which their changes were made.
/// </summary>
internal sealed class Connection(Socket socket, Realm realm, Faults faults, PeerLog log)
{
    private const int LongestLine = 1 << 20;

    /// <summary>Who has not shown that he knows the key gets no more memory than this.</summary>
    private const int LongestFirstLine = 1 << 16;

    private const int LongestOpId = 128;
    private const int MostLinesWaiting = 4096;
    private const int AnsweredKept = 2048;

    private static readonly TimeSpan TimeToTakeLastLines = TimeSpan.FromSeconds(30);

    // Slow work keeps few processors, however many ask for it.
    private static readonly SemaphoreSlim HandsForSlowWork = new(Math.Max(1, Environment.ProcessorCount / 4));

    private readonly Channel<(string Text, Task? WaitFor)> outgoing = Channel.CreateBounded<(string, Task?)>(MostLinesWaiting);
    private readonly HashSet<string> answered = [];
    private readonly Queue<string> answeredInOrder = [];
    private LineReader? reader;

    /// <summary>Told of each command that is signed with the key.</summary>
    public Action? KeyShown { get; init; }

    public IPEndPoint LocalAddress { get; } = (IPEndPoint)socket.LocalEndPoint!;

    /// <summary>Whether this is the persistent connection, which alone takes pushes. Its envelopes name the client's version.</summary>
    public bool IsLasting { get; private set; }

    public async Task Run(CancellationToken stop)
    {
        await using var stream = new NetworkStream(socket);
        var writing = Write(stream, stop);
        try
        {
            reader = new LineReader(stream, LongestFirstLine);
            while (await reader.ReadLineAsync(stop) is { } line)
                await Take(line, stop);
        }
        catch (Exception error) when (error is FormatException or IOException { InnerException: null })
        {
            // The parser's message may quote the line, and a line may hold a password.
            log.Say($"A connection sent a line that is {(error is IOException ? "too long" : "no command")}, and is closed.");
        }
        finally
        {
            realm.Leave(this);
            outgoing.Writer.TryComplete();
        }
        // A peer that has closed only its sending half still gets its answers.
        await writing.WaitAsync(TimeToTakeLastLines, stop);
    }

    public void Send(string text, Task? waitFor = null)
    {
        if (!outgoing.Writer.TryWrite((text, waitFor)) && outgoing.Writer.TryComplete())
        {
            log.Say("A connection does not read its answers, and is closed.");
            socket.Dispose();
        }
    }

    private async ValueTask Take(string line, CancellationToken stop)
    {
        if (line == WireWords.Heartbeat)
            Send(WireWords.HeartbeatAnswer);
        else if (line.Length > 0)
            await Take(Envelope.Read(ZipUtility.UnZip(line, LongestLine)), stop);
    }

    private async ValueTask Take(Envelope request, CancellationToken stop)
    {
        if (request.OpId.Length > LongestOpId)
            throw new FormatException("The operation id is too long.");
        if (!request.IsSignedWith(realm.Options.Key))
        {
            log.Say("A command has a wrong signature", $": {request.Command}.");
            Send(Replies.To(request, StatusCode.BadSignature));
            return;
        }
        reader!.MaxLineBytes = LongestLine;
        KeyShown?.Invoke();
        // The first answer is on its way on this very connection. A second one would apply its changes twice.
        if (answered.Contains(request.OpId))
            return;

        IsLasting = request.Json.HasKey(NetStatus.VERSION);
        var fault = faults.Hear(request);
        if (fault.Status is { } status)
            Deliver(Replies.To(request, status, fault.Members));
        else
            realm.Answer(request, this, await Prepare(request, stop), Deliver);
        if (fault.HangsUp)
            socket.Dispose();

        void Deliver(string answer)
        {
            for (var copy = 0; copy < fault.Copies; copy++)
                Send(answer, fault.WaitFor);
            if (fault.Copies > 0 && request.OpId.Length > 0)
                NoteAnswered(request.OpId);
        }
    }

    private async ValueTask<object?> Prepare(Envelope request, CancellationToken stop)
    {
        if (realm.Preparation(request) is not { } work)
            return null;
        await HandsForSlowWork.WaitAsync(stop);
        try
        {
            return work();
        }
        finally
        {
            HandsForSlowWork.Release();
        }
    }

    private void NoteAnswered(string opId)
    {
        answered.Add(opId);
        answeredInOrder.Enqueue(opId);
        if (answeredInOrder.Count > AnsweredKept)
            answered.Remove(answeredInOrder.Dequeue());
    }

    private async Task Write(Stream stream, CancellationToken stop)
    {
        await foreach (var (text, waitFor) in outgoing.Reader.ReadAllAsync(stop))
        {
            if (waitFor != null)
                await waitFor.WaitAsync(stop);
            await stream.WriteAsync(ZipUtility.ZipLine(text), stop);
        }
    }
}
