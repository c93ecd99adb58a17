/*
 * Turns the lines of named parts into one FigureMesh for a given level of detail. Build sorts the
 * lines into shapes, lamps and moving parts; Cut makes one piece of each shape, or two if it is
 * paired, with Form choosing the basic body. Pieces are then joined bone by bone, and Shade
 * colours their corners last, because each piece's light depends on where the others lie. Move
 * calls Build again, so a moving part is a whole mesh of its own. Corners stay in their bone's
 * space, and the skeleton's rest is added only where pieces are compared or grain is placed.
 */
namespace Sixways.Engine.Battle;

/// <summary>Builds meshes from parts; a part is a list of shapes, each on a bone.</summary>
internal sealed class MeshBuilder(Dictionary<string, Recipe> parts, Dictionary<string, Recipe> outlines)
{
    private const float BattleSides = 0.7f, ScenerySides = 1.8f, CloseSides = 2.5f, UsualCrease = 80, DeepestShade = 0.66f;

    /// <summary>Near figures have a bolder dark line; a normal, which carries it, can't be longer than 1.27.</summary>
    private const float CloseLine = 1.25f;

    /// <summary>A shape without a line keeps a hint of one: without a normal it would have no light.</summary>
    private const float LeastLine = 0.1f;

    /// <summary>The light on a corner that nothing hides, what facing up adds to it, and the most that one neighbour takes.</summary>
    private const float OpenLight = 1.02f, SkyLight = 0.1f, NeighbourShade = 0.32f;

    /// <summary>Neighbours smaller than this share of a piece, such as eyes on a face, take no light from it.</summary>
    private const float LeastNeighbour = 0.4f;

    /// <summary>
    /// The places in a shape's line: "blob bone x y z width height depth paint". A lamp has its paint after z, and what moves has its part
    /// there, and then its motion.
    /// </summary>
    private const int BoneWord = 1, PlaceWord = 2, SizeWord = 5, PaintWord = 8, LampPaintWord = 5, MovingPartWord = 5, MotionWord = 6;

    /// <summary>
    /// Cut passes these to Allow as the options of a shape, so an option newly read in Cut,
    /// SidesFactor, Form or Outline belongs here too.
    /// </summary>
    private const string ShapeOptions = "pair fine coat turn crease line sides rings square bend thick form edge bottom top";

    public FigureMesh Build(Recipe asker, IEnumerable<string> names, PaintBox paints, Skeleton skeleton, Detail detail)
    {
        // Lamps and moving parts get keys of their own, and all other lines share the empty key. A
        // lookup gives an empty sequence for a key it lacks, so parts without lamps need no
        // special case.
        var lines = names.SelectMany(name => asker.Named(parts, name, "part").Lines)
            .Where(line => detail != Detail.Battle || !line.Has("fine"))
            .ToLookup(line => line[0] is "lamp" or "moving" ? line[0] : "");
        // Sorting by bone puts all pieces of a bone side by side, so that each bone needs only one
        // run.
        var pieces = lines[""].SelectMany(line => Cut(line, paints, skeleton, detail)).OrderBy(piece => piece.Lump.Bone).ToArray();
        List<(int Bone, int Start, int End)> runs = [];
        List<ushort> triangles = [];
        var start = 0;
        foreach (var pieceOfBone in pieces.GroupBy(piece => piece.Lump.Bone))
        {
            var first = start;
            foreach (var piece in pieceOfBone)
            {
                // A piece counts its corners from 0, so they are moved up by the corners already
                // placed. Indices are ushort, so a mesh can address at most 65,536 corners.
                triangles.AddRange(piece.Triangles.Select(corner => (ushort)(start + corner)));
                start += piece.Positions.Length;
            }
            runs.Add((pieceOfBone.Key, first, start));
        }
        // Positions, normals, colours and spots must all follow the order of the sorted pieces,
        // since the runs and triangles above were counted in it.
        return new(
            [.. pieces.SelectMany(piece => piece.Positions)],
            [.. pieces.SelectMany(piece => piece.Normals)],
            [.. pieces.SelectMany(piece => Shade(piece, pieces, skeleton))],
            [.. triangles],
            [.. runs],
            [.. pieces.Select(piece => piece.Lump)])
        {
            Spots = detail != Detail.Close ? [] :
                [.. pieces.SelectMany(piece => piece.Positions.Select(at => PackedVertex.SpotOf(at + skeleton.Rest(piece.Lump.Bone))))],
            Lamps = [.. lines["lamp"].Select(line => new Lamp(line.Vector(PlaceWord), paints.Find(line[LampPaintWord], line).Colour))],
            Moving = [.. lines["moving"].Select(line => Move(line, paints, skeleton))],
        };
    }

    private MovingPart Move(Recipe line, PaintBox paints, Skeleton skeleton)
    {
        line.Allow(MotionWord + 1, "");
        if (!Enum.TryParse<Motion>(line[MotionWord], ignoreCase: true, out var motion))
            throw line.Wrong($"nothing moves as '{line[MotionWord]}'");
        // Moving parts are built coarse even on a close figure, so they lose their "fine" shapes
        // and have no spots.
        return new(Build(line, [line[MovingPartWord]], paints, skeleton, Detail.Battle), line.Vector(PlaceWord), motion);
    }

    private IEnumerable<Piece> Cut(Recipe line, PaintBox paints, Skeleton skeleton, Detail detail)
    {
        line.Allow(PaintWord + 1, ShapeOptions);
        var bone = skeleton.Find(line[BoneWord], line);
        var halfSize = line.Vector(SizeWord) / 2;
        var turn = Skeleton.Turn(line.Vector("turn"));
        // Only turn and place are applied here, in that order; the half size has already gone into
        // the shape through Form.
        var place = turn * Matrix4x4.CreateTranslation(line.Vector(PlaceWord));
        // The width becomes the length of the normals. A plain line is 1.25 long on a close
        // figure, which leaves almost nothing below the limit of 1.27.
        var lineWidth = MathF.Max(LeastLine, line.Number("line", 1) * (detail == Detail.Close ? CloseLine : 1));
        var (positions, normals, triangles) = Form(line, halfSize, SidesFactor(line, detail)).Shade(line.Number("crease", UsualCrease));
        var paint = paints.Find(line[PaintWord], line);
        // The option replaces only the finish; the colour still comes from the paint.
        if (line.Has("coat"))
            paint = paint with { Finish = Paint.Stuff(line.Text("coat"), line) };
        var tones = Array.Empty<float>();
        if (detail != Detail.Battle && paint.Finish is Finish.Leaf or Finish.Straw or Finish.Fur)
            (positions, normals, triangles, tones) = Coat.Over(positions, normals, triangles, paint.Finish,
                MathF.Cbrt(halfSize.X * halfSize.Y * halfSize.Z), isScenery: detail == Detail.Plain);
        var piece = new Piece(
            new(bone, line.Vector(PlaceWord), Matrix4x4.CreateScale(halfSize) * turn),
            Array.ConvertAll(positions, position => Vector3.Transform(position, place)),
            Array.ConvertAll(normals, normal => Vector3.TransformNormal(normal, turn) * lineWidth),
            triangles,
            paint,
            tones);
        yield return piece;
        if (!line.Has("pair"))
            yield break;

        // Mirroring turns triangles inside out. Reversing the whole list turns them back, as (0,
        // 1, 2), (2, 1, 3) becomes (3, 1, 2), (2, 1, 0). Corners keep their order, so the tones
        // can be shared.
        yield return new(
            new(skeleton.Twin(bone, line), StageSpace.Mirror(piece.Lump.Centre), piece.Lump.Axes * Matrix4x4.CreateScale(-1, 1, 1)),
            Array.ConvertAll(piece.Positions, StageSpace.Mirror),
            Array.ConvertAll(piece.Normals, StageSpace.Mirror),
            [.. Enumerable.Reverse(triangles)],
            paint,
            tones);
    }

    /// <summary>Shapes with a crease of their own or few sides are meant to be angular.</summary>
    private static float SidesFactor(Recipe line, Detail detail) => detail switch
    {
        Detail.Battle => BattleSides,
        _ when line.Has("crease") || line.Number("sides", 6) < 6 => 1,
        Detail.Close => CloseSides,
        _ => ScenerySides,
    };

    private Shape Form(Recipe line, Vector3 halfSize, float sidesFactor)
    {
        // A blob's usual 8 sides become 6 in battle (5.6 rounded), 14 on scenery and 20 close up.
        // The battle factor also applies to angular shapes: a tube of 4 sides gets 3.
        int Count(string option, int usual, int least) => Math.Max(least, (int)MathF.Round(line.Number(option, usual) * sidesFactor));

        var bend = float.DegreesToRadians(line.Number("bend", 0));
        // A straight tube needs no cuts along its length, while a bent one gets 4 steps to follow
        // the curve.
        var shape = line[0] switch
        {
            "blob" => Shape.Blob(Count("sides", usual: 8, least: 4), Count("rings", usual: 5, least: 3), line.Number("square", 0)),
            "tube" => Shape.Tube(Count("sides", usual: 6, least: 3), steps: bend == 0 ? 1 : 4),
            "ring" => Shape.Ring(Count("sides", usual: 12, least: 8), line.Number("thick", 0.12f)),
            "slab" => Shape.Slab(Outline(line), line.Number("edge", 0.8f)),
            _ => throw line.Wrong($"no shape '{line[0]}'"),
        };
        return shape.Form(halfSize, line.Number("bottom", 1), line.Number("top", 1), bend);
    }

    private Vector2[] Outline(Recipe line) =>
        [.. line.Named(outlines, line.Text("form"), "outline").Lines.Select(point => new Vector2(point.Number(0), point.Number(1)))];

    /// <summary>The colours of a piece's corners: darker where they point down or lie close to other pieces.</summary>
    private static IEnumerable<uint> Shade(Piece piece, Piece[] pieces, Skeleton skeleton)
    {
        if (piece.Paint.Finish == Finish.Glow)
            return Enumerable.Repeat(piece.Paint.Packed, piece.Positions.Length);

        var rest = skeleton.Rest(piece.Lump.Bone);
        // A piece of radius 1 ignores neighbours up to 0.4, yet those small neighbours are still
        // shaded by it.
        var least = RadiusOf(piece.Lump) * LeastNeighbour;
        var others = pieces.Where(other => other != piece).Select(other => other.Lump)
            .Select(lump => (Centre: lump.Centre + skeleton.Rest(lump.Bone), Radius: RadiusOf(lump)))
            .Where(other => other.Radius > least)
            .ToArray();
        return piece.Positions.Select((position, corner) =>
        {
            var normal = piece.Normals[corner];
            var open = OpenLight + SkyLight * normal.Y;
            foreach (var (centre, radius) in others)
            {
                // Both ends are measured from the body's origin, as the two pieces may follow
                // different bones.
                var way = centre - rest - position;
                var facing = MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(way)));
                // With a normal of length 1 that points straight at the neighbour, a corner within
                // its radius keeps 0.68 of its light, and one at twice the radius 0.92. Longer
                // normals, from bolder lines, darken more.
                open *= 1 - NeighbourShade * facing * MathF.Min(1, radius * radius / way.LengthSquared());
            }
            // The floor holds before the tone is applied, so the roots of a coat can still be
            // darker than it.
            var light = MathF.Max(DeepestShade, open) * (piece.Tones.Length > 0 ? piece.Tones[corner] : 1);
            return (piece.Paint with { Colour = piece.Paint.Colour * light }).Packed;
        });
    }

    /// <summary>
    /// The determinant is the product of the half sizes: 0.1, 0.2 and 0.4 give a radius of 0.2. It
    /// is negative for a mirrored twin, hence the absolute value.
    /// </summary>
    private static float RadiusOf(Lump lump) => MathF.Cbrt(MathF.Abs(lump.Axes.GetDeterminant()));

    /// <summary>
    /// Positions and normals are in the bone's space and run in step, corner by corner. Tones do
    /// too, but are empty for a piece without a coat.
    /// </summary>
    private sealed record Piece(Lump Lump, Vector3[] Positions, Vector3[] Normals, int[] Triangles, Paint Paint, float[] Tones);
}
