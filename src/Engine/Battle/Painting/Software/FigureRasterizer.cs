using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>
/// Draws a battle's figures as <see cref="FigurePainter"/> does, but with the processors, for software rendering. They share the work:
/// each one computes the corners of some figures, and then fills some rows of the picture.
/// </summary>
internal sealed class FigureRasterizer
{
    private const int RowsAtOnce = 32;

    private readonly List<RasterFigure> placed = [];
    private readonly Action<int> place, fill;
    private List<Figure> figures = [];
    private FigureLook look;
    private Rasterizer rasterizer = new(0, 0);
    private FigurePicture picture;

    /// <summary>The part that isn't empty, in the texture as it is and as it will be.</summary>
    private Pixels last, changed;

    public FigureRasterizer()
    {
        place = number => placed[number].Place(figures[number], look);
        fill = FillRows;
    }

    public FigurePicture Draw(List<Figure> figures, in FigureLook look)
    {
        (this.figures, this.look) = (figures, look);
        if ((rasterizer.Width, rasterizer.Height) != (look.Width, look.Height))
            Begin(look.Width, look.Height);
        while (placed.Count < figures.Count)
            placed.Add(new());
        Parallel.For(0, figures.Count, place);

        var now = default(Pixels);
        for (var i = 0; i < figures.Count; i++)
            now = now.With(placed[i].Bounds);
        (changed, last) = (last.With(now), now);
        if (changed.IsEmpty)
            return picture;
        Parallel.For(0, (changed.Height + RowsAtOnce - 1) / RowsAtOnce, fill);
        FrameSurface.Overlap();
        TextureUpload.Write(picture.Colours, changed, rasterizer.Colours, rasterizer.Stride);
        TextureUpload.Write(picture.Depths, changed, rasterizer.Depths, rasterizer.Stride);
        return picture;
    }

    private void Begin(int width, int height)
    {
        if (rasterizer.Width > 0)
        {
            Rlgl.UnloadTexture(picture.Colours);
            Rlgl.UnloadTexture(picture.Depths);
        }
        rasterizer = new(width, height);
        unsafe
        {
            picture = new(
                RenderTarget.NewTexture(null, width, height),
                Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR32, 1));
        }
        last = new(0, 0, width, height);
    }

    private void FillRows(int share)
    {
        var from = changed.Y + share * RowsAtOnce;
        var rows = changed with { Y = from, Height = Math.Min(RowsAtOnce, changed.Y + changed.Height - from) };
        rasterizer.Clear(rows);
        Fill(rows, Filling.Whole, static figure => !figure.Fades && !figure.IsPainted);
        // The depths first, so that only the front of a transparent figure is seen.
        Fill(rows, Filling.Depth, static figure => figure.Fades);
        Fill(rows, Filling.Veil, static figure => figure.Fades);
        Fill(rows, Filling.Depth, static figure => figure.IsPainted);
    }

    private void Fill(Pixels rows, Filling filling, Predicate<RasterFigure> which)
    {
        for (var i = 0; i < figures.Count; i++)
        {
            if (which(placed[i]))
                placed[i].Fill(rasterizer, rows, filling);
        }
    }
}
