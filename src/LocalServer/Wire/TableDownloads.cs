/*
 * Tells a client which tables there are and hands them out. List answers a request with a notice
 * that holds the download address and, for each table, an MD5 digest from Digests; Serve answers a
 * plain HTTP GET on a socket with the bytes of one table. Both find the files through
 * PackagedTables.PathOf, so a digest fits the download as long as the file stays unchanged.
 */
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Sixways.LocalServer;

/// <summary>The list of the tables with their digests, and the plain HTTP by which a client fetches those it lacks.</summary>
internal static class TableDownloads
{
    private const string Ending = ".json";
    private const int LongestHead = 8192;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    public static async Task Serve(Socket socket, PackagedTables tables, CancellationToken stop)
    {
        // One limit covers reading the head, reading the file and sending; when it or stop fires,
        // the cancellation reaches the caller as an exception.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop);
        limit.CancelAfter(Patience);
        await using var stream = new NetworkStream(socket);
        // "GET /Items.json HTTP/1.1" gives the name "Items"; another method or ending gives the
        // empty name.
        var name = await ReadHead(stream, limit.Token) is ["GET", ['/', .. var file], ..] && file.EndsWith(Ending, StringComparison.Ordinal)
            ? file[..^Ending.Length]
            : "";
        var found = PackagedTables.IsPlainName(name) && File.Exists(tables.PathOf(name));
        var body = found ? await File.ReadAllBytesAsync(tables.PathOf(name), limit.Token) : [];
        var head = $"HTTP/1.1 {(found ? "200 OK" : "404 Not Found")}\r\nContent-Type: application/octet-stream\r\n" +
            $"Content-Length: {body.Length}\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head), limit.Token);
        await stream.WriteAsync(body, limit.Token);
    }

    [Request(NetProtocol.ON_SYNC_CONFIG_HTTP)]
    private static void List(Turn turn, Arguments args)
    {
        var address = new UriBuilder("http", turn.Address.Address.ToString(), turn.TablePort).Uri.AbsoluteUri;
        var configs = turn.Tables.Lookup<Digests>().ByName
            .Select(table => new JsonValue { ["configId"] = table.Key, ["configMD5"] = table.Value });
        var list = new JsonValue { ["downloadUrl"] = address, ["configs"] = JsonValue.Array(configs) };
        turn.Told.Add(Json.Notice(NetCall.GET_CONFIG_DOWN_LIST, list));
    }

    private static async Task<string[]> ReadHead(Stream stream, CancellationToken stop)
    {
        var head = new byte[LongestHead];
        var length = 0;
        // The whole buffer is searched after each read, so a blank line split between two reads is
        // still found. A closed connection or a full buffer gives an empty array, which the
        // pattern in Serve does not match.
        while (head.AsSpan(0, length).IndexOf("\r\n\r\n"u8) < 0)
        {
            var read = length < head.Length ? await stream.ReadAsync(head.AsMemory(length), stop) : 0;
            if (read == 0)
                return [];
            length += read;
        }
        return Encoding.ASCII.GetString(head, 0, length).Split(' ', 3);
    }

    private sealed class Digests(PackagedTables tables)
    {
        public Dictionary<string, string> ByName { get; } = tables.Names
            .Where(name => name != nameof(GameConfigConfigFile))
            .ToDictionary(name => name, name => Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(tables.PathOf(name)))));
    }
}
