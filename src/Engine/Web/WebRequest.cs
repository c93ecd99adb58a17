/*
 * Runs HTTP transfers in the background and shows their progress on the thread of the hand-off.
 * Transfer and ReadBody don't touch the visible state; they put small actions into an inbox, and
 * HandOver applies them: Begin, then Take for each chunk, then Finish, or Fail instead. The
 * semaphore links both sides, as ReadBody takes a place for each chunk and Take gives it back.
 * Abort skips the inbox and fails the request at once.
 */
using System.Net.Http.Headers;
using System.Text;

namespace Sixways.Engine;

/// <summary>An HTTP request. It is sent when it is made, and all that it shows changes in the hand-off only.</summary>
public sealed class WebRequest : IPending
{
    private const string FormType = "application/x-www-form-urlencoded";
    private const int ChunkSize = 64 * 1024;
    /// <summary>
    /// Without a sink, at most 32 chunks of 64 KB, 2 MB in all, wait for the hand-off.
    /// </summary>
    private const int MostChunksWaiting = 32;

    private static readonly PerApplication<TimeSpan> Patience = new(() => TimeSpan.FromSeconds(30));
    /// <summary>
    /// The client's own limit would cover a whole request and cut off long downloads; the stall
    /// timer in Transfer and ReadBody replaces it.
    /// </summary>
    private static readonly Lazy<HttpClient> Client = new(() => new() { Timeout = Timeout.InfiniteTimeSpan });
    private static readonly PerApplication<Inbox<(WebRequest Request, Action Apply)>> News = new(() => new());
    private static readonly PerApplication<List<WebRequest>> Running = new(WatchRunning);

    /// <summary>
    /// Read once here, so that the background transfer doesn't look up per-application values
    /// itself.
    /// </summary>
    private readonly Inbox<(WebRequest, Action)> news = News.Value;
    private readonly TimeSpan longestStall = LongestStall;
    private readonly CancellationTokenSource cancel = new();
    private readonly SemaphoreSlim room = new(MostChunksWaiting);
    private readonly MemoryStream body = new();
    private readonly DownloadSink? sink;
    private long announced;

    private WebRequest(string url, DownloadSink? sink, Func<HttpRequestMessage> message)
    {
        (Url, this.sink) = (url, sink);
        // The transfer may start at once, so the fields it uses are set before it.
        Running.Value.Add(this);
        Task.Run(() => Transfer(message));
    }

    public string Url { get; }
    public bool Done { get; private set; }
    public bool NetworkError { get; private set; }
    /// <summary>
    /// 0 means that no answer has come yet, which is no error; 404 is one, and so is 304.
    /// </summary>
    public bool HttpError => Code is not (0 or >= 200 and < 300);
    public int Code { get; private set; }

    /// <summary>Empty while all is well.</summary>
    public string Error { get; private set; } = "";

    /// <summary>Bytes of the body so far.</summary>
    public long Received { get; private set; }

    /// <summary>
    /// 250 of 1000 announced bytes give 0.25. Without an announced length it stays 0 until the end;
    /// an HTTP error that came through whole also ends at 1.
    /// </summary>
    public float Progress => Done && !NetworkError ? 1 : announced > 0 ? Math.Min(1, (float)Received / announced) : 0;

    /// <summary>Empty when a sink took the body.</summary>
    public byte[] Bytes => body.ToArray();

    /// <summary>
    /// The stream's buffer is longer than its content, hence the explicit length. GetString keeps a
    /// byte order mark, so it is trimmed.
    /// </summary>
    public string Text => Encoding.UTF8.GetString(body.GetBuffer(), 0, (int)body.Length).TrimStart('\uFEFF');

    /// <summary>A transfer that brings nothing for this long fails.</summary>
    internal static TimeSpan LongestStall
    {
        get => Patience.Value;
        set => Patience.Value = value;
    }

    public static WebRequest Get(string url, IEnumerable<KeyValuePair<string, string>>? headers = null, DownloadSink? sink = null)
    {
        // Copied now, because the message is built later on another thread. A malformed address
        // also throws there and becomes the request's error.
        var sent = headers?.ToArray() ?? [];
        return new(url, sink, () =>
        {
            var message = new HttpRequestMessage(HttpMethod.Get, url);
            foreach (var (name, value) in sent)
            {
                // Headers that describe a body can only be sent with one, if an empty one.
                if (!message.Headers.TryAddWithoutValidation(name, value))
                    (message.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);
            }
            return message;
        });
    }

    /// <param name="form">Already encoded: "a=1&amp;b=2".</param>
    public static WebRequest Post(string url, string form) => new(url, null,
        () => new(HttpMethod.Post, url) { Content = new StringContent(form, new MediaTypeHeaderValue(FormType)) });

    public void Abort() => Fail("The request was aborted.");

    private static List<WebRequest> WatchRunning()
    {
        List<WebRequest> running = [];
        Outside.Watch(() => running.Count > 0);
        // Abort removes the request from the list, so the loop runs over a copy.
        Application.Ended += () => Array.ForEach(running.ToArray(), request => request.Abort());
        return running;
    }

    [StageWork(Stage.HandOff, order: -1)]
    private static void HandOver()
    {
        while (News.Value.Take(out var item))
        {
            try
            {
                // News of a finished request is dropped, so a sink gets no chunk after an abort.
                if (!item.Request.Done)
                    item.Apply();
            }
            catch (Exception fault)
            {
                // A sink that throws fails its own request only; the loop goes on with the others.
                Log.Fault(fault);
                item.Request.Fail(fault.Message);
            }
        }
    }

    private async Task Transfer(Func<HttpRequestMessage> makeMessage)
    {
        try
        {
            using var message = makeMessage();
            cancel.CancelAfter(longestStall);
            // Returns once the headers are in, so that the body can be streamed.
            using var answer = await Client.Value.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancel.Token);
            var (code, length) = ((int)answer.StatusCode, answer.Content.Headers.ContentLength);
            news.Put((this, () => Begin(code, length)));
            await ReadBody(await answer.Content.ReadAsStreamAsync(cancel.Token));
            news.Put((this, Finish));
        }
        catch (Exception fault)
        {
            // Abort cancels the same token, but the request is done by then and HandOver drops
            // this message.
            news.Put((this, () => Fail(fault is OperationCanceledException ? "The transfer stalled." : fault.Message)));
        }
    }

    private async Task ReadBody(Stream stream)
    {
        // As long as the sink's buffer, so that each chunk fits when Take copies it there.
        var buffer = new byte[sink?.Buffer.Length ?? ChunkSize];
        while (true)
        {
            // The stall timer rests while the main thread is behind, and starts anew for each
            // read. So it limits the silence, not the whole transfer.
            cancel.CancelAfter(Timeout.InfiniteTimeSpan);
            await room.WaitAsync(cancel.Token);
            cancel.CancelAfter(longestStall);
            // The range makes a new array, so the buffer can be filled again while the chunk
            // waits.
            var chunk = buffer[..await stream.ReadAsync(buffer, cancel.Token)];
            if (chunk.Length == 0)
                return;
            news.Put((this, () => Take(chunk)));
        }
    }

    private void Begin(int code, long? length)
    {
        (Code, announced) = (code, length ?? 0);
        if (HttpError)
            Error = $"HTTP {code}";
        else if (length != null)
            sink?.OnLength(announced);
    }

    private void Take(byte[] chunk)
    {
        // Freed even when the sink gets nothing, or the transfer would stop after 32 chunks of an
        // error page.
        room.Release();
        Received += chunk.Length;
        if (sink == null)
            body.Write(chunk);
        else if (!HttpError)
        {
            // The next chunk overwrites this buffer, so a sink has to use or copy the data within
            // OnChunk.
            chunk.CopyTo(sink.Buffer, 0);
            if (!sink.OnChunk(sink.Buffer, chunk.Length))
                Abort();
        }
    }

    private void Finish()
    {
        // The sink ends before Done is set; if it throws, HandOver can still mark the request as
        // failed.
        if (!HttpError)
            sink?.OnEnd();
        End();
    }

    private void Fail(string error)
    {
        // The first outcome stands: a later failure changes neither the error nor a success.
        if (Done)
            return;
        (NetworkError, Error) = (true, error);
        cancel.Cancel();
        End();
    }

    private void End()
    {
        Done = true;
        Running.Value.Remove(this);
    }
}
