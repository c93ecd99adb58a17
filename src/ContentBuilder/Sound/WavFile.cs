/*
 * Turns a sound into a file in one forward pass: a header whose sizes are worked out from the
 * sound's length, then for each moment one sample per side. Nothing seeks back to correct the
 * header, so the length must be final before Write begins.
 */
namespace Sixways.ContentBuilder.Sounds;

/// <summary>Writes sounds as WAV files of 16 bits.</summary>
internal static class WavFile
{
    private const short PlainSamples = 1, Bits = 16, FrameBytes = Sound.Sides * sizeof(short);
    /// <summary>
    /// The 36 bytes are "WAVEfmt " with 8, the format's size and body with 4 + 16, and "data" with
    /// its size, 8.
    /// </summary>
    private const int FormatBytes = 16, HeaderBytesAfterSize = 36, BufferBytes = 1 << 20;
    /// <summary>
    /// One step below the top leaves room for the noise: 1.0 becomes 32766, and noise of less than
    /// one step cannot carry it past 32767.
    /// </summary>
    private const int FullLevel = short.MaxValue - 1;

    public static void Write(this Sound sound, string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var writer = new BinaryWriter(new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None, BufferBytes));
        WriteHeader(writer, sound.Length * FrameBytes);
        // Seeding with the length gives the same sound the same noise on each run.
        var dice = new Random(sound.Length);
        for (var i = 0; i < sound.Length; i++)
        {
            for (var side = 0; side < Sound.Sides; side++)
                writer.Write(Rounded(sound[side][i], dice));
        }
    }

    private static void WriteHeader(BinaryWriter writer, int dataBytes)
    {
        writer.Write("RIFF"u8);
        writer.Write(HeaderBytesAfterSize + dataBytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(FormatBytes);
        writer.Write(PlainSamples);
        writer.Write((short)Sound.Sides);
        writer.Write(Sound.Rate);
        writer.Write(Sound.Rate * FrameBytes);
        writer.Write(FrameBytes);
        writer.Write(Bits);
        writer.Write("data"u8);
        writer.Write(dataBytes);
    }

    /// <summary>Noise of one step keeps quiet tails from grating.</summary>
    private static short Rounded(float value, Random dice) =>
        (short)Math.Clamp(Math.Round(value * FullLevel + dice.NextSingle() - dice.NextSingle()), short.MinValue, short.MaxValue);
}
