namespace Sixways.ContentBuilder.Sounds;

/// <summary>Stereo sound in the making; it grows as far as it is written.</summary>
public sealed class Sound
{
    public const int Rate = 44100;
    private float[] left = [], right = [];

    public int Length { get; private set; }
    public float[] this[int side] => side == 0 ? left : right;

    public void Reach(int length)
    {
        if (length > left.Length)
        {
            Array.Resize(ref left, Math.Max(length, left.Length * 2));
            Array.Resize(ref right, left.Length);
        }
        Length = Math.Max(Length, length);
    }

    public void Cut(int length)
    {
        Reach(length);
        Array.Clear(left, length, Length - length);
        Array.Clear(right, length, Length - length);
        Length = length;
    }

    /// <summary>Mixes another sound in. Pan goes from -1, left, to 1, right.</summary>
    public void Add(Sound other, double seconds, double decibels, double pan = 0)
    {
        var (at, gain) = ((int)(seconds * Rate), Math.Pow(10, decibels / 20));
        var (toLeft, toRight) = ((float)(gain * Math.Min(1, 1 - pan)), (float)(gain * Math.Min(1, 1 + pan)));
        Reach(at + other.Length);
        for (var i = 0; i < other.Length; i++)
        {
            left[at + i] += toLeft * other.left[i];
            right[at + i] += toRight * other.right[i];
        }
    }

    /// <summary>Lays what rings on after a length over the beginning, so that the sound can go round without a seam.</summary>
    public void Fold(int length)
    {
        for (var i = length; i < Length; i++)
            for (var side = 0; side < 2; side++)
                this[side][i % length] += this[side][i];
        Cut(length);
    }

    public void Scale(double decibels)
    {
        var gain = (float)Math.Pow(10, decibels / 20);
        for (var i = 0; i < Length; i++)
            (left[i], right[i]) = (left[i] * gain, right[i] * gain);
    }

    public float Peak() => Math.Max(left.Max(Math.Abs), right.Max(Math.Abs));

    /// <summary>Ends a sound where it can no longer be heard, and never with a click.</summary>
    public void Trim()
    {
        var (quiet, end) = (Peak() * .003f, Length);
        while (end > 2000 && Math.Abs(left[end - 1]) < quiet && Math.Abs(right[end - 1]) < quiet)
            end--;
        Cut(end);
        var fade = Math.Min(end / 4, 9000);
        for (var i = 0; i < fade; i++)
            for (var side = 0; side < 2; side++)
                this[side][end - 1 - i] *= i / (float)fade;
    }

    /// <summary>Writes a WAV file of 16 bits. Noise of one step keeps quiet tails from grating.</summary>
    public void Write(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using BinaryWriter writer = new(new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None, 1 << 20));
        writer.Write([.. "RIFF"u8, .. BitConverter.GetBytes(36 + Length * 4), .. "WAVEfmt "u8]);
        foreach (var value in (int[])[16, 2 << 16 | 1, Rate, Rate * 4, 16 << 16 | 4])
            writer.Write(value);
        writer.Write([.. "data"u8, .. BitConverter.GetBytes(Length * 4)]);
        Random dice = new(Length);
        for (var i = 0; i < Length; i++)
            for (var side = 0; side < 2; side++)
                writer.Write((short)Math.Clamp(Math.Round(this[side][i] * 32766 + dice.NextSingle() - dice.NextSingle()), -32768, 32767));
    }
}
