using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Sixways.Engine.Battle;

/// <summary>
/// A corner on a picture: its place in pixels, and its colour (0 to 255) with its depth, which change evenly across a triangle.
/// </summary>
internal readonly record struct RasterCorner(Vector2 Place, Vector4 Tone);

/// <summary>What a triangle leaves in the picture.</summary>
internal enum Filling
{
    /// <summary>Colours and depths.</summary>
    Whole,

    /// <summary>Its depths alone.</summary>
    Depth,

    /// <summary>Transparent colours, where its own depths are the nearest.</summary>
    Veil,
}

/// <summary>
/// Fills triangles with the processor, eight pixels of a row at once. Mesa takes several times as long for small triangles, because it
/// computes whole blocks of pixels. Rows are counted from below, as in any texture that is drawn into.
/// </summary>
internal sealed class Rasterizer(int width, int height)
{
    private const float Far = 1;

    /// <summary>Half of the least that an edge can be away from a pixel's middle when corners lie on their grid.</summary>
    private const float Tie = 0.5f / RasterFigure.Grid / RasterFigure.Grid;

    private const int Lanes = 8;

    /// <summary>The middles of eight pixels.</summary>
    private static readonly Vector256<float> Middles = Vector256.Create(0.5f, 1.5f, 2.5f, 3.5f, 4.5f, 5.5f, 6.5f, 7.5f);

    /// <summary>From one row to the next. A few pixels more than the width, because eight are always filled at once.</summary>
    public int Stride { get; } = width + Lanes;

    public int Width => width;
    public int Height => height;
    public uint[] Colours { get; } = new uint[(width + Lanes) * height];
    public float[] Depths { get; } = new float[(width + Lanes) * height];

    public void Clear(Pixels part)
    {
        for (var row = part.Y; row < part.Y + part.Height; row++)
        {
            Colours.AsSpan(row * Stride + part.X, part.Width).Clear();
            Depths.AsSpan(row * Stride + part.X, part.Width).Fill(Far);
        }
    }

    /// <summary>
    /// The rows that a triangle touches, from the first to before the last; none unless its corners run counter-clockwise.
    /// </summary>
    public static (int From, int To) RowsOf(in RasterCorner a, in RasterCorner b, in RasterCorner c)
    {
        var (least, most) = Extent(a, b, c);
        return Area(b.Place - a.Place, c.Place - a.Place) > 0 && FirstFrom(least.X) < FirstFrom(most.X)
            ? (FirstFrom(least.Y), FirstFrom(most.Y))
            : default;
    }

    /// <summary>Fills what lies in these rows of a triangle whose corners run counter-clockwise.</summary>
    /// <param name="cover">How much a veil hides of what lies behind it.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Fill(in RasterCorner a, in RasterCorner b, in RasterCorner c, Pixels rows, Filling filling, float cover)
    {
        var (least, most) = Extent(a, b, c);
        var (from, to) = (Math.Max(rows.Y, FirstFrom(least.Y)), Math.Min(rows.Y + rows.Height, FirstFrom(most.Y)));
        var (start, end) = (Math.Max(0, FirstFrom(least.X)), Math.Min(width, FirstFrom(most.X)));
        var corner = new Vector2(start, from + 0.5f);

        var (ab, ac) = (b.Place - a.Place, c.Place - a.Place);
        var (toB, toC) = ((b.Tone - a.Tone) / Area(ab, ac), (c.Tone - a.Tone) / Area(ab, ac));
        var (across, up) = (toB * ac.Y - toC * ab.Y, toC * ab.X - toB * ac.X);
        var tone = a.Tone + across * (corner.X - a.Place.X) + up * (corner.Y - a.Place.Y);
        var (edge1, edge2, edge3) =
            (new Edge(a.Place, b.Place, corner), new Edge(b.Place, c.Place, corner), new Edge(c.Place, a.Place, corner));

        for (var column = start; column < end; column += Lanes)
        {
            var middles = Middles + Vector256.Create((float)(column - start));
            var (inside1, inside2, inside3) = (edge1.At(middles), edge2.At(middles), edge3.At(middles));
            var red = Vector256.Create(tone.X + 0.5f) + middles * across.X;
            var green = Vector256.Create(tone.Y + 0.5f) + middles * across.Y;
            var blue = Vector256.Create(tone.Z + 0.5f) + middles * across.Z;
            var depth = Vector256.Create(tone.W) + middles * across.W;
            ref var colours = ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(Colours), from * Stride + column);
            ref var depths = ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(Depths), from * Stride + column);
            for (var row = from; row < to; row++)
            {
                var before = Vector256.LoadUnsafe(ref depths);
                var shown = Vector256.GreaterThanOrEqual(Vector256.MinNative(inside1, Vector256.MinNative(inside2, inside3)), default)
                    & Vector256.LessThanOrEqual(depth, before);
                if (filling != Filling.Veil)
                    Vector256.ConditionalSelect(shown, depth, before).StoreUnsafe(ref depths);
                if (filling != Filling.Depth)
                {
                    var behind = Vector256.LoadUnsafe(ref colours);
                    var colour = filling == Filling.Whole
                        ? Whole(blue) | Whole(green) << 8 | Whole(red) << 16 | Vector256.Create(0xFF000000)
                        : Mixed(blue, behind, 0, cover) | Mixed(green, behind, 8, cover) | Mixed(red, behind, 16, cover)
                            | Mixed(Vector256.Create(255.5f), behind, 24, cover);
                    Vector256.ConditionalSelect(shown.AsUInt32(), colour, behind).StoreUnsafe(ref colours);
                }

                (inside1, inside2, inside3) = (inside1 + edge1.Up, inside2 + edge2.Up, inside3 + edge3.Up);
                (red, green, blue) = (red + Vector256.Create(up.X), green + Vector256.Create(up.Y), blue + Vector256.Create(up.Z));
                depth += Vector256.Create(up.W);
                colours = ref Unsafe.Add(ref colours, Stride);
                depths = ref Unsafe.Add(ref depths, Stride);
            }
        }
    }

    private static (Vector2 Least, Vector2 Most) Extent(in RasterCorner a, in RasterCorner b, in RasterCorner c) => (
        Vector2.MinNative(a.Place, Vector2.MinNative(b.Place, c.Place)), Vector2.MaxNative(a.Place, Vector2.MaxNative(b.Place, c.Place)));

    /// <summary>Twice the area between two ways; above 0 when the second lies to the left of the first.</summary>
    private static float Area(Vector2 one, Vector2 other) => one.X * other.Y - one.Y * other.X;

    /// <summary>The first pixel whose middle lies at a place or beyond it.</summary>
    private static int FirstFrom(float place) => (int)MathF.Ceiling(place - 0.5f);

    private static Vector256<uint> Whole(Vector256<float> channel) =>
        Vector256.ConvertToInt32Native(Vector256.MinNative(channel, Vector256.Create(255f))).AsUInt32();

    /// <summary>A channel laid over that of the pixels behind, in its place among the bits.</summary>
    private static Vector256<uint> Mixed(Vector256<float> channel, Vector256<uint> behind, int bits, float cover)
    {
        var under = Vector256.ConvertToSingle((behind >> bits & Vector256.Create(255u)).AsInt32());
        var over = Vector256.MinNative(channel - Vector256.Create(0.5f), Vector256.Create(255f));
        return Whole(over * cover + under * (1 - cover) + Vector256.Create(0.5f)) << bits;
    }

    /// <summary>How far places lie inside an edge. A pixel's middle right on it belongs to the triangle on one side alone.</summary>
    private readonly struct Edge
    {
        private readonly Vector256<float> first, across;
        public readonly Vector256<float> Up;

        public Edge(Vector2 from, Vector2 to, Vector2 corner)
        {
            var way = to - from;
            var inside = Area(way, corner - from);
            first = Vector256.Create(way.Y < 0 || way.Y == 0 && way.X > 0 ? inside : inside - Tie);
            (across, Up) = (Vector256.Create(-way.Y), Vector256.Create(way.X));
        }

        public Vector256<float> At(Vector256<float> middles) => first + middles * across;
    }
}
