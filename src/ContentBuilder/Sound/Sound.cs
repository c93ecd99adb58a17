namespace Sixways.ContentBuilder.Sounds;

/// <summary>A stereo sound that grows while it is written.</summary>
public sealed class Sound
{
    public const int Rate = 44100, Sides = 2;

    /// <summary>Below this share of the peak a sound can't be heard.</summary>
    private const float QuietShare = .003f;

    private const int LeastSamples = 2000, LongestFade = 9000;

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
        var at = (int)(seconds * Rate);
        var gain = Units.Gain(decibels);
        var sides = Units.Sides(pan);
        var (toLeft, toRight) = ((float)(gain * sides.Left), (float)(gain * sides.Right));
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
        {
            left[i % length] += left[i];
            right[i % length] += right[i];
        }
        Cut(length);
    }

    public void Scale(double decibels)
    {
        var gain = (float)Units.Gain(decibels);
        for (var i = 0; i < Length; i++)
            (left[i], right[i]) = (left[i] * gain, right[i] * gain);
    }

    public float Peak() => Math.Max(left.Max(Math.Abs), right.Max(Math.Abs));

    /// <summary>Cuts the silent end off, without a click.</summary>
    public void Trim()
    {
        var quiet = Peak() * QuietShare;
        var end = Length;
        while (end > LeastSamples && Math.Abs(left[end - 1]) < quiet && Math.Abs(right[end - 1]) < quiet)
            end--;
        Cut(end);
        var fade = Math.Min(end / 4, LongestFade);
        for (var i = 0; i < fade; i++)
        {
            left[end - 1 - i] *= i / (float)fade;
            right[end - 1 - i] *= i / (float)fade;
        }
    }
}
