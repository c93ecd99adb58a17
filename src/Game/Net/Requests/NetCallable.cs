using System.Diagnostics;

namespace Sixways.Game.Net;

/// <summary>The reply to a short request, already parsed, and the milliseconds that the whole exchange took.</summary>
public sealed record NetResponse(JsonValue Body, int SpanTime);

/// <summary>One exchange over a connection of its own: connect, write a line, read a line, close. It runs on a worker thread.</summary>
public sealed class NetCallable(string host, int port, int code, string body, bool isAsync)
{
    private readonly NetTiming timing = NetTiming.Current;

    /// <summary>Whether it goes on trying for a while at a closed port.</summary>
    public bool Knocks { get; init; }

    public NetResponse Call()
    {
        var watch = Stopwatch.StartNew();
        WQDebug.Log($"[SocketPinponClient] Connect {host}:{port} Code:{code} IsAsync:{isAsync}");
        using var connection = LineConnection.Open(host, port, timing.ShortConnectTimeOut, patience: Knocks ? timing.Patience : 0);
        connection.WriteLine(body, zip: true);
        var text = ZipUtility.UnZip(connection.ReadLine(timing.ShortReplyTimeOut));
        var response = new NetResponse(JsonValue.Parse(text), (int)watch.ElapsedMilliseconds);
        WQDebug.Log($"[SocketPinponClient] {code} Span Time : {response.SpanTime}ms, {body.Length} characters out, {text.Length} in");
        return response;
    }
}
