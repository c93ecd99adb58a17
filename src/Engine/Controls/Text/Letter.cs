using SkiaSharp;

namespace Sixways.Engine;

/// <summary>One character in the typeface that has it, or one inline picture. The advance is that at font size 1.</summary>
internal sealed record Letter(int Id, int Code, float Advance, SKTypeface? Typeface = null, ushort Glyph = 0, string? Picture = null)
{
    /// <summary>By how much it is made bolder at font size 1, where its face is lighter than that of the letters around it.</summary>
    public float Weight { get; init; }

    private const int FirstEastern = 0x2E80;

    /// <summary>The character that is painted: Arabic letters take other forms beside others.</summary>
    public int Shape { get; } = Code;

    public bool IsBreak => Code == '\n';
    public bool IsSpace => Code is ' ' or '\t' or '\u3000';
    public bool IsEastern => Code >= FirstEastern;

    /// <summary>Eastern closing marks never begin a line.</summary>
    public bool Clings => Code is >= 0x3001 and <= 0x3011 or >= 0xFF01 and <= 0xFF1F;

    public bool HasInk => Typeface != null && !IsSpace && !IsBreak;
}
