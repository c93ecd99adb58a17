using SkiaSharp;
using static System.FormattableString;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Paints pieces and packs them tightly on one picture.</summary>
internal sealed class Sheet
{
    /// <summary>Clear pixels between tiles, because smoothing reads beyond their edges.</summary>
    private const int Gap = 4;

    /// <summary>Room around the pieces for their shadows and lights, in units.</summary>
    private const float Reach = 22;

    private const int Channels = 4, AlphaChannel = 3, FaintestAlpha = 2, LeastSolid = 200;

    /// <summary>How much of what two parts share, from above, is a shoulder or a hip.</summary>
    private const float JointShare = .4f;

    private readonly List<Tile> tiles = [];

    public Tile Add(List<Piece> pieces, float density, Action<SKCanvas> paint)
    {
        var box = SKRectI.Ceiling(pieces.Select(piece => piece.Bounds).Aggregate(SKRect.Union).Grow(Reach), outwards: true);
        var picture = Brush.Picture((int)(box.Width * density), (int)(box.Height * density), canvas =>
        {
            canvas.Scale(density);
            canvas.Translate(-box.Left, -box.Top);
            paint(canvas);
        });
        var part = Covered(picture);
        tiles.Add(new(picture, part, density, box.Left + part.Left / density, box.Top + part.Top / density));
        return tiles[^1];
    }

    /// <summary>Lays the tiles in shelves, the highest first.</summary>
    public SKImage Picture()
    {
        var area = tiles.Sum(tile => (tile.Part.Width + Gap) * (tile.Part.Height + Gap));
        var width = Math.Max((int)MathF.Sqrt(area * 1.1f), tiles.Max(tile => tile.Part.Width)) + 2 * Gap + 1;
        var (x, y, shelf) = (Gap, Gap, 0);
        foreach (var tile in tiles.OrderByDescending(tile => tile.Part.Height))
        {
            if (x + tile.Part.Width + Gap > width)
                (x, y, shelf) = (Gap, y + shelf, 0);
            (tile.X, tile.Y) = (x, y);
            x += tile.Part.Width + Gap;
            shelf = Math.Max(shelf, tile.Part.Height + Gap);
        }
        // Even sides, so that half of it is a whole picture.
        return Brush.Picture(width / 2 * 2, (y + shelf + 1) / 2 * 2, canvas =>
        {
            foreach (var tile in tiles)
            {
                var place = SKRect.Create(tile.X, tile.Y, tile.Part.Width, tile.Part.Height);
                canvas.DrawImage(tile.Picture, tile.Part, place, SKSamplingOptions.Default);
                tile.Picture.Dispose();
            }
        });
    }

    /// <summary>The smallest rectangle around all that is not clear.</summary>
    private static SKRectI Covered(SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        var bytes = pixels.GetPixelSpan<byte>();
        var box = new SKRectI(picture.Width, picture.Height, 0, 0);
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < picture.Width; x++)
            {
                if (bytes[(y * picture.Width + x) * Channels + AlphaChannel] > FaintestAlpha)
                    box = new(Math.Min(box.Left, x), Math.Min(box.Top, y), Math.Max(box.Right, x + 1), Math.Max(box.Bottom, y + 1));
            }
        }
        return box.Right > 0 ? box : default;
    }

    /// <summary>A painted part with its place on the sheet in pixels, and in the person in units.</summary>
    internal sealed record Tile(SKImage Picture, SKRectI Part, float Density, float Left, float Top)
    {
        public int X { get; set; }
        public int Y { get; set; }

        /// <summary>
        /// Where it hangs on what lies before or behind it: in the middle of the upper part of what both cover, in units. Null where they
        /// don't meet.
        /// </summary>
        public SKPoint? JointWith(Tile other)
        {
            using var pixels = Picture.PeekPixels();
            using var others = other.Picture.PeekPixels();
            List<SKPoint> shared = [];
            for (var y = Part.Top; y < Part.Bottom; y++)
            {
                for (var x = Part.Left; x < Part.Right; x++)
                {
                    var place = new SKPoint(Left + (x - Part.Left) / Density, Top + (y - Part.Top) / Density);
                    if (IsSolid(pixels, x, y) && other.PixelAt(place) is var pixel && IsSolid(others, pixel.X, pixel.Y))
                        shared.Add(place);
                }
            }
            if (shared.Count == 0)
                return null;
            var (top, bottom) = (shared[0].Y, shared[^1].Y);
            var upper = shared.FindAll(place => place.Y <= top + (bottom - top) * JointShare);
            return new(upper.Average(place => place.X), upper.Average(place => place.Y));
        }

        private SKPointI PixelAt(SKPoint place) =>
            new(Part.Left + (int)((place.X - Left) * Density), Part.Top + (int)((place.Y - Top) * Density));

        private static bool IsSolid(SKPixmap pixels, int x, int y) => x >= 0 && y >= 0 && x < pixels.Width && y < pixels.Height
            && pixels.GetPixelSpan<byte>()[(y * pixels.Width + x) * Channels + AlphaChannel] > LeastSolid;

        public string Row => Invariant($"{Density}\t{X}\t{Y}\t{Part.Width}\t{Part.Height}\t{Left}\t{Top}");
    }
}
