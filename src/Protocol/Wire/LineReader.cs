using System.Text;

namespace Sixways.Protocol;

/// <summary>
/// Cuts a stream into lines, which end in a line feed, a carriage return or both. A line that the end of the stream cuts short
/// is never handed out; one longer than the limit fails with an <see cref="IOException"/>, as the stream's own failures do.
/// </summary>
public sealed class LineReader(Stream stream, int maxLineBytes = LineReader.LongestLine)
{
    public const int LongestLine = 16 << 20;

    /// <summary>How long the rest of a line may take; whoever sends half a line and falls silent would hold its memory for ever.</summary>
    private static readonly TimeSpan TimeForTheRest = TimeSpan.FromSeconds(30);

    private byte[] buffer = new byte[4096];
    private int start;
    private int searched;
    private int end;
    private bool afterCarriageReturn;

    /// <summary>The limit may change between two lines.</summary>
    public int MaxLineBytes { get; set; } = maxLineBytes;

    /// <summary>The next line, or none at the end of the stream. A line that has begun must be whole within half a minute.</summary>
    public async ValueTask<string?> ReadLineAsync(CancellationToken cancellation = default)
    {
        CancellationTokenSource? limit = null;
        try
        {
            string? line;
            while ((line = TakeLine()) is null)
            {
                if (limit == null && start < end)
                {
                    limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
                    limit.CancelAfter(TimeForTheRest);
                }
                if (!Received(await stream.ReadAsync(Room(), limit?.Token ?? cancellation).ConfigureAwait(false)))
                    break;
            }
            return line;
        }
        finally
        {
            limit?.Dispose();
        }
    }

    /// <summary>The next line, or none at the end of the stream.</summary>
    public string? ReadLine()
    {
        string? line;
        while ((line = TakeLine()) is null && Received(stream.Read(Room().Span)))
        {
        }
        return line;
    }

    private bool Received(int count)
    {
        end += count;
        return count > 0;
    }

    private string? TakeLine()
    {
        if (afterCarriageReturn && start < end)
        {
            searched = start += buffer[start] == '\n' ? 1 : 0;
            afterCarriageReturn = false;
        }
        var found = buffer.AsSpan(searched..end).IndexOfAny((byte)'\n', (byte)'\r');
        searched = found < 0 ? end : searched + found;
        if (searched - start > MaxLineBytes)
            throw new IOException($"A line is longer than {MaxLineBytes} bytes.");
        if (found < 0)
            return null;

        var line = Encoding.UTF8.GetString(buffer.AsSpan(start..searched));
        afterCarriageReturn = buffer[searched] == '\r';
        start = ++searched;
        return line;
    }

    private Memory<byte> Room()
    {
        if (start > 0)
        {
            buffer.AsSpan(start..end).CopyTo(buffer);
            (searched, end, start) = (searched - start, end - start, 0);
        }
        if (end == buffer.Length)
            Array.Resize(ref buffer, (int)Math.Min(buffer.Length * 2L, MaxLineBytes + 1L));
        return buffer.AsMemory(end);
    }
}
