namespace Sixways.Engine;

/// <summary>The look of a quality: its letters, its text colour, the metal of its frame and the number of studs on it.</summary>
public sealed record QualityLook(int Number, string Letters, Colour Text, Tones Frame, int Studs)
{
    /// <summary>By their numbers: 0 is no quality, 1 to 6 are C to SSS.</summary>
    public static readonly IReadOnlyList<QualityLook> All =
    [
        new(0, "", Colour.Parse("C9D2E8"), Tones.Hex("C8CEDC", "788097", "474E66"), 0),
        new(1, "C", Colour.Parse("FFFFFF"), Tones.Hex("F9FAFB", "A9B1C6", "5F6880"), 0),
        new(2, "B", Colour.Parse("30D300"), Tones.Hex("B6FF5A", "4FBF12", "1B6A10"), 0),
        new(3, "A", Colour.Parse("009CFF"), Tones.Hex("7CD8FF", "0C86DC", "063F80"), 1),
        new(4, "S", Colour.Parse("BA01FF"), Tones.Hex("EFA0FF", "A61BE8", "56077A"), 2),
        new(5, "SS", Colour.Parse("FF9C00"), Tones.Hex("FFF0A6", "F0A024", "985406"), 3),
        new(6, "SSS", Colour.Parse("FF0000"), Tones.Hex("FFB0A0", "E81840", "7A0420"), 4),
    ];

    /// <summary>The sprite of its letters cast in its metal, twice as wide as high.</summary>
    public string LettersSprite => $"quality_{Number}";

    /// <summary>The sprite of the stone on which a hero of that quality stands.</summary>
    public string DaisSprite => $"dais_{Number}";

    /// <summary>The look of a quality; numbers beyond the scale take its nearest end.</summary>
    public static QualityLook Of(int quality) => All[Math.Clamp(quality, 0, All.Count - 1)];

    /// <summary>The sprite that shows a hero, lord or stray on its own ground, cut to fit under a rim.</summary>
    public static string Face(string sprite, bool piece) => sprite + (piece ? "_piece" : "_face");

    /// <summary>The sprite of the frame with its ground, on which an item is laid.</summary>
    public string FrameSprite(bool piece) => piece ? $"frame_piece_{Number}" : $"frame_{Number}";

    /// <summary>The sprite of the open frame, which is laid over a face.</summary>
    public string RimSprite(bool piece) => piece ? $"rim_piece_{Number}" : $"rim_{Number}";
}
