namespace Sixways.Game.Net;

/// <summary>
/// The messages of a connection from their queueing to their answer. A command is kept until the server is known to have it,
/// and goes out again, in its old order, on the next connection. Its owner does the locking.
/// </summary>
internal sealed class Outbox
{
    private const int Capacity = 1024, RememberedAnswers = 64;

    private readonly RingBuffer<Message> queued = new(Capacity);
    private readonly List<Message> unanswered = [];

    // The operation ids of the latest answers, oldest first.
    private readonly Queue<string> answered = [];

    // How many of the unanswered went out on this connection.
    private int written;
    private int blockingCount;

    /// <summary>The blocking command that has gone out and holds up the rest.</summary>
    public Message? Current => unanswered is [.., { IsBlock: true } last] ? last : null;

    /// <summary>Whether <see cref="Current"/> went out on this connection, so that its time runs.</summary>
    public bool IsAwaitingReply => Current is not null && written == unanswered.Count;

    public bool HoldsBlocking => blockingCount > 0;

    public bool TryAdd(Message message)
    {
        if (!queued.TryEnqueue(message))
            return false;
        blockingCount += Blocks(message) ? 1 : 0;
        return true;
    }

    /// <summary>The next message to write; none while a reply is awaited.</summary>
    public Message? Take()
    {
        if (written < unanswered.Count)
            return unanswered[written++];
        if (Current is not null || !queued.TryDequeue(out var message))
            return null;
        if (message.HasOpId())
        {
            if (unanswered.Count == Capacity)
                unanswered.RemoveAt(0);
            unanswered.Add(message);
            written = unanswered.Count;
        }
        return message;
    }

    /// <summary>A new connection knows nothing of what went out before.</summary>
    public void Rewind() => written = 0;

    /// <summary>Sends the awaited command once more on the same connection.</summary>
    public void RepeatCurrent()
    {
        if (IsAwaitingReply)
            written--;
    }

    /// <summary>True for the second answer to a command, whose gains and costs must not count again.</summary>
    public bool IsEcho(string opId)
    {
        if (opId == "")
            return false;
        if (answered.Contains(opId))
            return true;
        if (answered.Count == RememberedAnswers)
            answered.Dequeue();
        answered.Enqueue(opId);
        return false;
    }

    /// <summary>Forgets the answered command alone, since a peer may answer in any order. False when it is not held here.</summary>
    public bool Settle(string opId)
    {
        var index = unanswered.FindIndex(message => message.OpId == opId);
        if (index < 0)
            return false;
        blockingCount -= Blocks(unanswered[index]) ? 1 : 0;
        unanswered.RemoveAt(index);
        written -= index < written ? 1 : 0;
        return true;
    }

    private static bool Blocks(Message message) => message.IsBlock && message.HasOpId();
}
