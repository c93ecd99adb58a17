/*
 * Computes the checksum byte by byte through a table of 256 precomputed remainders. Value holds
 * the finished checksum after each step, so data may be split into pieces at will, as long as
 * their order stays. The stream and file methods feed a fresh instance in blocks.
 */
namespace Sixways.Game.Data;

/// <summary>The CRC-32 of zip archives, extended piece by piece.</summary>
public sealed class Crc32
{
    private const uint Polynomial = 0xEDB88320;
    private const int BufferSize = 4096;

    private static readonly uint[] Table = [.. Enumerable.Range(0, 256).Select(value => Shifted((uint)value))];

    /// <summary>The finished checksum of all that was added.</summary>
    public uint Value { get; set; }

    /// <summary>The checksum of the whole stream, which is left at its beginning.</summary>
    public static uint GetStreamCRC32(Stream stream)
    {
        ArgumentNullException.ThrowIfNull(stream);
        if (!stream.CanRead)
            throw new ArgumentException("stream is not readable.");
        var checksum = new Crc32();
        var buffer = new byte[BufferSize];
        // Counts from the beginning wherever the caller had stopped, so the stream must be able to
        // seek.
        stream.Position = 0;
        while (stream.Read(buffer) is > 0 and var length)
            checksum.Update(buffer, 0, length);
        stream.Position = 0;
        return checksum.Value;
    }

    public static uint GetFileCRC32(string path)
    {
        using var file = File.OpenRead(path);
        return GetStreamCRC32(file);
    }

    public void Reset() => Value = 0;

    /// <summary>
    /// Inverting Value restores the raw register. From 0, a byte 0 picks Table[0xFF] = 0x2D02EF8D,
    /// and the result is 0xD202EF8D.
    /// </summary>
    public void Update(int bval) => Value = ~(Table[(byte)(~Value ^ bval)] ^ (~Value >> 8));

    /// <summary>
    /// A null array is rejected by the next overload.
    /// </summary>
    public void Update(byte[] buffer) => Update(buffer, 0, buffer?.Length ?? 0);

    public void Update(byte[]? buf, int off, int len)
    {
        ArgumentNullException.ThrowIfNull(buf);
        foreach (var value in buf.AsSpan(off, len))
            Update(value);
    }

    private static uint Shifted(uint register)
    {
        for (var bit = 0; bit < 8; bit++)
            register = (register >> 1) ^ ((register & 1) * Polynomial);
        return register;
    }
}
