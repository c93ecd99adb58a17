using System.Globalization;
using Sixways.Engine.Portraits;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Paints the strays on the roads: the pictures of their cards, with legs. The recipes are in strays.txt.</summary>
internal sealed class StrayStep() : PaintingStep(
    [$"{Code}/Living", $"{Code}/Sprites", $"{Recipes}/{People.Folder}", $"{Recipes}/parts", $"{Recipes}/sprites/monsters.txt"])
{
    private const string Body = "body", OwnMark = "own";
    private const char LeftOutMark = '-';

    /// <summary>The pixels of a window for a unit of the field, and how much finer strays are painted than they are mostly seen.</summary>
    private const float FieldDensity = 52, Fineness = 2;

    /// <summary>The width of the dark line around them, in pixels of a window and at least in units.</summary>
    private const float Line = 2.8f, LeastLine = 2.6f;

    private const float Middle = SpritePainter.Side / 2;

    /// <summary>The parts that move separately, and the bones of their halves: first the one at the picture's left.</summary>
    private static readonly Dictionary<string, string[]> Bones = new()
    {
        ["legs"] = ["legR", "legL"], ["paws"] = ["armR", "armL"], ["arms"] = ["armR", "armL"], ["wings"] = ["wingR", "wingL"],
        [Body] = ["chest"],
    };

    public override string Name => StrayKind.Folder;

    public override void Build(string root, string output)
    {
        var painter = new SpritePainter(root, $"{People.Folder}/limbs.txt");
        var cards = RecipeLine.ByName(painter.Recipes("monsters"));
        var blocks = new Dictionary<string, (RecipeLine Header, List<RecipeLine> Lines)>();
        foreach (var line in RecipeLine.Read(root, $"{People.Folder}/strays.txt"))
        {
            if (line.IsIndented)
                blocks.Last().Value.Lines.Add(line);
            else
                blocks.Add(line.Name, (line, line.Words.Length > 3 ? blocks[line[3]].Lines : []));
        }
        Parallel.ForEach(blocks.Values, block => block.Header.Follow(() =>
            Save(painter, block.Header, cards.GetValueOrDefault(block.Header[1])
                ?? throw new FormatException($"no card is called '{block.Header[1]}'"), block.Lines, output)));
    }

    private static void Save(SpritePainter painter, RecipeLine header, RecipeLine card, List<RecipeLine> lines, string output)
    {
        var layers = lines.ConvertAll(line => (
            Bones: Bones.GetValueOrDefault(line.Name) ?? throw line.Fault($"nothing is called '{line.Name}'"),
            Pieces: line.Follow(() => painter.Pieces(card[1], Words(card, line)).ToList())));
        var pieces = layers.SelectMany(layer => layer.Pieces).ToList();
        var body = pieces.FindAll(piece => piece.Seen).ConvertAll(piece => piece.Bounds).Aggregate(SKRect.Union);
        var tall = RecipeLine.Number(header[2]);
        var seen = tall * FieldDensity / body.Height;
        var sheet = new Sheet();
        var tiles = layers.SelectMany(layer => layer.Bones.Select((bone, half) => (bone, sheet.Add(layer.Pieces, seen * Fineness, canvas =>
        {
            if (layer.Bones.Length > 1)
                canvas.ClipRect(SKRect.Create(half == 0 ? Middle - 1000 : Middle, -1000, 1000, 3000));
            layer.Pieces.ForEach(piece => piece.Edge(canvas, MathF.Max(LeastLine, Line / seen)));
            layer.Pieces.ForEach(piece => piece.Draw(canvas));
        })))).ToList();
        var trunk = tiles.Find(tile => tile.bone == Bones[Body][0]).Item2;
        var joints = tiles.ConvertAll(tile => tile.Item2 == trunk ? null : tile.Item2.JointWith(trunk));
        using (var picture = sheet.Picture())
            PictureFile.Save(picture, output, header.Name + StrayKind.Mark);
        File.WriteAllLines(Path.Combine(output, $"{header.Name}{StrayKind.Mark}.tsv"),
        [
            string.Create(CultureInfo.InvariantCulture, $"{tall}\t{body.Top}\t{body.Bottom}"),
            .. tiles.Zip(joints, (tile, joint) => string.Create(CultureInfo.InvariantCulture,
                $"{tile.bone}\t{tile.Item2.Row}\t{joint?.X}\t{joint?.Y}")),
        ]);
        pieces.ForEach(piece => piece.Dispose());
    }

    /// <summary>
    /// The parts of the card that belong to a layer by their names, and then the line's own. The body takes all that are left.
    /// </summary>
    private static IEnumerable<string> Words(RecipeLine card, RecipeLine line)
    {
        var own = line.Words.Skip(1).Where(word => word[0] != LeftOutMark && word != OwnMark);
        var taken = card.Words.Skip(2).Where(word => word.Contains('=') || (LayerOf(word.Split('@')[0]) == line.Name
            && !line.Words.Contains(OwnMark) && !line.Words.Contains(LeftOutMark + word.Split('@')[0])));
        return taken.Concat(own);
    }

    private static string LayerOf(string part) =>
        Bones.Keys.FirstOrDefault(layer => part.EndsWith(layer, StringComparison.OrdinalIgnoreCase)) ?? Body;
}
