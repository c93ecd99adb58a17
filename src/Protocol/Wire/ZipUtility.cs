using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Sixways.Protocol;

/// <summary>The form of a line on the wire: Base64 of gzip of UTF-8.</summary>
public static class ZipUtility
{
    /// <summary>No line may unpack to more bytes than this.</summary>
    public const int MaxTextBytes = 32 << 20;

    private const int SmallestStream = 18;

    public static string Zip(string text)
    {
        // The compressor writes nothing at all, not even its header, unless it is given a byte.
        if (text.Length == 0)
            return "H4sIAAAAAAAAAwMAAAAAAAAAAAA=";
        using var packed = new MemoryStream();
        using (var compressor = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            compressor.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>Fails with a <see cref="FormatException"/> when the line is damaged, cut short or unpacks to too much.</summary>
    public static string UnZip(string line, int maxTextBytes = MaxTextBytes)
    {
        var packed = Convert.FromBase64String(line);
        if (packed.Length < SmallestStream)
            throw new FormatException("The line is no gzip stream.");

        // The stream ends in its unpacked length. Holding it to that also finds a cut stream, which the decompressor lets pass.
        var length = BinaryPrimitives.ReadUInt32LittleEndian(packed.AsSpan(^4));
        if (length > maxTextBytes)
            throw new FormatException($"The line is damaged or unpacks to more than {maxTextBytes} bytes.");
        try
        {
            using var decompressor = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
            var text = GC.AllocateUninitializedArray<byte>((int)length + 1);
            return decompressor.ReadAtLeast(text, text.Length, throwOnEndOfStream: false) == length
                ? Encoding.UTF8.GetString(text, 0, (int)length)
                : throw new FormatException("The gzip stream is not as long as it says.");
        }
        catch (InvalidDataException failure)
        {
            throw new FormatException(failure.Message, failure);
        }
    }

    /// <summary>The bytes of the whole compressed line, with its line feed.</summary>
    public static byte[] ZipLine(string text) => Encoding.ASCII.GetBytes(Zip(text) + "\n");
}
