namespace Sixways.Engine;

/// <summary>The sequences of letters that every label draws as a picture: the stars of a row.</summary>
internal static class InlinePictures
{
    /// <summary>The side of a picture at font size 1; neighbours overlap by their empty corners.</summary>
    public const float Side = 1.15f;
    public const char Ending = '|';

    private const int Star = '★';

    private static readonly (string Sequence, Letter Letter)[] LongestFirst =
    [
        Row("yredxx|", "star4"),
        Row("redxx|", "star3"),
        Row("dhxx|", "star1"),
        Row("dbxx|", "star0"),
        Row("hxx|", "star1"),
        Row("xx|", "star2"),
    ];

    /// <summary>The picture whose sequence the text begins with.</summary>
    public static Letter? Match(ReadOnlySpan<char> text, out int length)
    {
        foreach (var (sequence, letter) in LongestFirst)
        {
            length = sequence.Length;
            if (text.StartsWith(sequence))
                return letter;
        }
        length = 0;
        return null;
    }

    private static (string, Letter) Row(string sequence, string sprite) => (sequence, new Letter(-1, Star, 1, Picture: sprite));
}
