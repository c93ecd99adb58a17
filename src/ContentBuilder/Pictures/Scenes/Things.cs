using System.Collections.Concurrent;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>All that can stand in a scene, and the colours it comes in.</summary>
internal sealed class Things(string root)
{
    private readonly Materials paints = new(root, "scenes/paints.txt");
    private readonly ConcurrentDictionary<string, SKRect> bounds = [];
    private readonly ILookup<string, Part> parts =
        RecipeLine.Read(root, "scenes/buildings.txt", columns: 4).ToLookup(line => line.Name, line => new Part(line));

    public IEnumerable<Part> Parts(string name) =>
        parts.Contains(name) ? parts[name] : throw new FormatException($"no thing is called '{name}'");

    public Shades Paint(string name) => paints[name];

    /// <summary>How far a thing reaches around its foot, without its light.</summary>
    public SKRect Bounds(string name) => bounds.GetOrAdd(name, _ => Parts(name).Where(part => part.How != "shine")
        .Select(part => part.IsThing ? part.Line.Follow(() => Around(part.Thing(_ => default))) : part.Outline.Bounds)
        .Aggregate(SKRect.Union));

    /// <summary>How far a thing reaches where it stands.</summary>
    public SKRect Around(Prop prop) => SKMatrix.CreateScaleTranslation(prop.Size, prop.Size, prop.X, prop.Y).MapRect(Bounds(prop.Name));

    /// <summary>One part of a thing: an outline with its material, or another thing "with" colours of its own.</summary>
    public sealed class Part(RecipeLine line)
    {
        private const string OtherThing = "with";

        public RecipeLine Line => line;

        public string How => line[1];

        public string Tone => line[2];

        public bool IsThing => How == OtherThing;

        public SKPath Outline { get; } = line.Follow(() => Brush.Svg(line[1] == OtherThing ? "" : line[3]));

        public Prop Thing(Func<string, Shades> paint)
        {
            var colours = Tone.Split(',');
            return Prop.Read(line[3].Split(' '), paint) with { Roof = paint(colours[0]), Trim = paint(colours[^1]) };
        }
    }
}
