/*
 * Walks a WAV file's chunks once, when a clip is made, so its length is known without a sound
 * card. OfFile and Open share the constructor, but only OfFile turns a damaged file into null;
 * Open lets the exception pass.
 */
namespace Sixways.Engine;

/// <summary>A sound or a piece of music in a WAV file.</summary>
public sealed class AudioClip : Asset
{
    private AudioClip(string file) : base(Path.GetFileNameWithoutExtension(file))
    {
        File = file;
        Length = ReadLength(file);
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    internal string File { get; }

    /// <summary>A file outside the packaged content; null, with a line in the log, when it is damaged.</summary>
    public static AudioClip? OfFile(string file)
    {
        try
        {
            return new(file);
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException)
        {
            Log.Warn($"{file}: {fault.Message}");
            return null;
        }
    }

    private static AudioClip? Open(string path) => Resources.Locate(path, ".wav") is { } file ? new(file) : null;

    private static float ReadLength(string file)
    {
        const int headerSize = 12;
        const int byteRateOffset = 8;
        using var reader = new BinaryReader(System.IO.File.OpenRead(file));
        if (!reader.ReadBytes(headerSize).AsSpan().EndsWith("WAVE"u8))
            throw new InvalidDataException("it is no WAV file");
        // Ends at the data chunk, or when the file runs out: ReadUInt32 then throws
        // EndOfStreamException, an IOException, which OfFile catches.
        for (uint bytesPerSecond = 0; ;)
        {
            var (chunk, size) = (reader.ReadBytes(4), reader.ReadUInt32());
            // Chunks are padded to an even size: after one of 5 bytes the next begins 6 bytes on.
            var next = reader.BaseStream.Position + size + size % 2;
            // Without a rate this would divide by zero. 176400 bytes at 88200 a second give 2
            // seconds.
            if (chunk.AsSpan().SequenceEqual("data"u8) && bytesPerSecond > 0)
                return (float)size / bytesPerSecond;
            if (chunk.AsSpan().SequenceEqual("fmt "u8))
            {
                reader.BaseStream.Position += byteRateOffset;
                bytesPerSecond = reader.ReadUInt32();
            }
            reader.BaseStream.Position = next;
        }
    }
}
