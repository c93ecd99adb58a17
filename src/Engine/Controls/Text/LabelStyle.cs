namespace Sixways.Engine;

/// <summary>The game's faces: story letters for names, strong ones for values and buttons, plain ones for sentences.</summary>
public enum Face { Plain, Strong, Story }

/// <summary>What a label does with a text that is larger than its rectangle.</summary>
public enum Overflow { Free, Tall, Clamp, Shrink }

/// <summary>What sets a text off its ground. The edge is that of the type scale; it grows with the letters.</summary>
public enum Effect { None, Shadow, Outline, Outline8, Edge }

/// <summary>The seven voices of the type scale, then the colourings that keep a label's face and size.</summary>
public enum LabelStyle { None, Title, Heading, Button, Strong, Body, Small, Count, Gold, Ice, Ember, Grey, Blue, Red, Yellow }

/// <summary>What a <see cref="LabelStyle"/> sets; a colouring has no voice.</summary>
internal sealed record TextStyle(Colour Colour, Effect Effect, Colour EffectColour, float Distance = 1, (Face Face, int Size)? Voice = null)
{
    private static readonly Dictionary<LabelStyle, TextStyle> All = new()
    {
        [LabelStyle.None] = new(Colour.White, Effect.None, Colour.Black),
        [LabelStyle.Title] = Scale(Face.Story, 32, Palette.Ivory, Effect.Edge),
        [LabelStyle.Heading] = Scale(Face.Story, 24, Palette.Ivory),
        [LabelStyle.Button] = Scale(Face.Strong, 20, Palette.Ivory, Effect.Edge),
        [LabelStyle.Strong] = Scale(Face.Strong, 18, Palette.Ivory),
        [LabelStyle.Body] = Scale(Face.Plain, 18, Palette.Mist),
        [LabelStyle.Small] = Scale(Face.Plain, 15, Palette.Mist),
        [LabelStyle.Count] = Scale(Face.Strong, 16, Palette.Ivory, Effect.Edge),
        [LabelStyle.Gold] = Outlined("FFFEC8", "AC732E"),
        [LabelStyle.Ice] = Outlined("B6E6FD", "045491"),
        [LabelStyle.Ember] = Outlined("FFCFA1", "89211E"),
        [LabelStyle.Grey] = Outlined("D6D6D6", "535353"),
        [LabelStyle.Blue] = Shadowed("88C7FF"),
        [LabelStyle.Red] = Shadowed("FF0E0E"),
        [LabelStyle.Yellow] = Shadowed("FFDA29"),
    };

    public static TextStyle Of(LabelStyle style) => All[style];

    private static TextStyle Scale(Face face, int size, Colour ink, Effect effect = Effect.None) =>
        new(ink, effect, Palette.Line.WithAlpha(.85f), Voice: (face, size));

    private static TextStyle Outlined(string ink, string outline) => new(Colour.Parse(ink), Effect.Outline8, Colour.Parse(outline), 1.3f);

    private static TextStyle Shadowed(string ink) => new(Colour.Parse(ink), Effect.Shadow, Colour.Black);
}
