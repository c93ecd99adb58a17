namespace Sixways.Game.Net;

/// <summary>
/// The messages of a connection from their queueing to their answer. A command is kept until the server is known to have it,
/// and goes out again, in its old order, on the next connection. Its owner does the locking.
/// </summary>
internal sealed class Outbox
{
    private const int Capacity = 1024;

    private readonly RingBuffer<Message> queued = new(Capacity);
    private readonly List<Message> unanswered = [];

    // Commands that went out twice on one connection, and whether one of the two possible answers has come.
    private readonly Dictionary<string, bool> doubled = [];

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
    public void Rewind()
    {
        written = 0;
        doubled.Clear();
    }

    /// <summary>Sends the awaited command once more on the same connection.</summary>
    public void RepeatCurrent()
    {
        if (!IsAwaitingReply)
            return;
        doubled[Current!.OpId] = false;
        written--;
    }

    /// <summary>True for the second answer to a repeated command, whose gains and costs must not count again.</summary>
    public bool IsEcho(string opId)
    {
        if (!doubled.TryGetValue(opId, out var answered))
            return false;
        doubled[opId] = true;
        return answered;
    }

    /// <summary>Forgets the answered command and, as lines arrive in order, those before it. False when it is not held here.</summary>
    public bool Settle(string opId)
    {
        var count = unanswered.FindIndex(message => message.OpId == opId) + 1;
        blockingCount -= unanswered.Take(count).Count(Blocks);
        unanswered.RemoveRange(0, count);
        written = Math.Max(0, written - count);
        return count > 0;
    }

    private static bool Blocks(Message message) => message.IsBlock && message.HasOpId();
}
