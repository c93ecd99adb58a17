using System.Globalization;
using Sixways.Engine.Portraits;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Paints the living portraits: for each person one sheet with all layers, and the list of how they move.</summary>
internal sealed class PortraitStep() : PaintingStep(
    [$"{Code}/Living", $"{Code}/Sprites", $"{Recipes}/{People.Folder}", $"{Recipes}/parts", $"{Recipes}/sprites/heroes.txt"])
{
    /// <summary>Pixels for each unit. Soft parts need fewer: the dark line around the person, and lights.</summary>
    private const float Density = 5, EdgeDensity = 2, GlowDensity = 1;

    private const string Limbs = "limb", Glow = "glow", Legs = "legs";

    public override string Name => PortraitKind.Folder;

    public override void Build(string root, string output)
    {
        var people = new People(root);
        Parallel.ForEach(people.All, person => Save(person, people.Layers(person), output));
    }

    private static void Save(Person person, List<Layer> layers, string output)
    {
        var ground = People.Ground(person, layers);
        var sheet = new Sheet();
        var parts = layers.SelectMany(Parts).ToList();
        var tiles = parts.ConvertAll(part => (
            Fill: sheet.Add(part.Layer.Pieces, part.Layer.Kind.Manner == Glow ? GlowDensity : Density,
                canvas => part.Paint(canvas, piece => piece.Draw(canvas))),
            Edge: sheet.Add(part.Layer.Pieces, EdgeDensity, canvas => part.Paint(canvas, piece => piece.Edge(canvas)))));
        using (var picture = sheet.Picture())
        using (var small = Half(picture))
        {
            PictureFile.Save(picture, output, person.Name);
            PictureFile.Save(small, output, person.Name + PortraitKind.SmallMark);
        }
        File.WriteAllLines(Path.Combine(output, $"{person.Name}.tsv"),
        [
            Row("portrait", ground, person.Hand),
            .. layers.Where(layer => layer is { Kind.Manner: Limbs, Joints: not null })
                .Select(layer => Row("limb", [layer.Kind.Bone, .. layer.Joints!.SelectMany(joint => (object[])[joint.X, joint.Y])])),
            .. parts.Zip(tiles, Row),
        ]);
        layers.SelectMany(layer => layer.Pieces).ToList().ForEach(piece => piece.Dispose());
    }

    /// <summary>Each leg moves separately, so the layer is cut between the feet. The halves overlap a little to hide the seam.</summary>
    private static Part[] Parts(Layer layer)
    {
        const float middle = SpritePainter.Side / 2, shared = .5f, far = 1000;
        return layer.Kind.Manner != Legs
            ? [new(layer, layer.Kind.Bone, new(-far, -far, far, far))]
            : [new(layer, "footL", new(-far, -far, middle + shared, far)), new(layer, "footR", new(middle - shared, -far, far, far))];
    }

    /// <summary>The smaller picture for battles.</summary>
    private static SKImage Half(SKImage picture) => Brush.Picture(picture.Width / 2, picture.Height / 2, canvas =>
    {
        canvas.Scale(.5f);
        canvas.DrawImage(picture, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
    });

    private static string Row(Part part, (Sheet.Tile Fill, Sheet.Tile Edge) tile)
    {
        var (kind, body) = (part.Layer.Kind, part.Layer.Body);
        return Row("layer", part.Bone, kind.Depth, kind.Manner, kind.Amount, body.Left, body.Top, body.Right, body.Bottom,
            tile.Fill.Row, tile.Edge.Row);
    }

    private static string Row(string kind, params object[] values) =>
        string.Join('\t', values.Prepend(kind).Select(value => Convert.ToString(value, CultureInfo.InvariantCulture)));

    /// <summary>The part of a layer within a box, and the bone that it follows.</summary>
    private sealed record Part(Layer Layer, string Bone, SKRect Box)
    {
        public void Paint(SKCanvas canvas, Action<Piece> paint)
        {
            canvas.ClipRect(Box);
            Layer.Pieces.ForEach(paint);
        }
    }
}
