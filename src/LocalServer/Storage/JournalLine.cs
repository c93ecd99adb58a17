using System.Security.Cryptography;
using System.Text;

namespace Sixways.LocalServer;

/// <summary>
/// One commit in the journal: a JSON object of the changed documents, and its checksum. After a power cut, any block of the file may hold
/// zeros or what stood there before.
/// </summary>
internal static class JournalLine
{
    public const int ChecksumLength = 2 * ChecksumBytes;

    private const int ChecksumBytes = 8;

    public static byte[] Write(string changes)
    {
        var text = Encoding.UTF8.GetBytes(changes);
        return [.. text, .. Checksum(text), (byte)'\n'];
    }

    /// <summary>Null for a line that no commit has written. Those of older servers end without a checksum.</summary>
    public static JsonValue? Read(ReadOnlySpan<byte> line)
    {
        if (line is not [.., (byte)'}'])
        {
            var text = line[..Math.Max(0, line.Length - ChecksumLength)];
            if (!line[text.Length..].SequenceEqual(Checksum(text)))
                return null;
            line = text;
        }
        try
        {
            return JsonUtility.ToObject(Encoding.UTF8.GetString(line)) is var json && json.IsObject()
                && json.Members.All(part => PackagedTables.IsPlainName(part.Key) && part.Value.Get("sections").IsObject()) ? json : null;
        }
        catch (FormatException)
        {
            return null;
        }
    }

    public static byte[] Checksum(ReadOnlySpan<byte> text) =>
        Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(text).AsSpan(0, ChecksumBytes)));
}
