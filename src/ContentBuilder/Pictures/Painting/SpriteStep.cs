/*
 * Packs a family's tiles onto shared pages, saves each page as a picture and lists the tiles'
 * places in an index. Build takes the tiles from the subclass, parts the tall ones from the rest,
 * has Pack lay out each group and runs Write for the pages in parallel. Write paints the tiles,
 * copies them with Lay and turns each place into a row through Frame. Places on a page count in
 * pixels, while the sizes in a row are in the tile's own units.
 */
using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Paints a family of sprites onto shared pages and writes its part of the sprite index.</summary>
internal abstract class SpriteStep(string family, params string[] inputs) : PaintingStep(inputs)
{
    private const int PageSide = 2048;

    /// <summary>Each tile's outermost pixels are repeated once around it, so that filtering never reaches a neighbour.</summary>
    private const int Rim = 1;

    /// <summary>Higher tiles get pages of their own, which most screens never load.</summary>
    protected virtual int MostUsedHeight => 96;

    /// <summary>Whether it is on a separate page.</summary>
    protected virtual bool StandsApart(Tile tile) => tile.Height > MostUsedHeight;

    protected virtual int PageHeight => PageSide;

    protected string Family => family;

    public override string Name => $"{SpriteIndex.Folder}/{family}";

    public override void Build(string root, string output)
    {
        // False sorts before true, so the pages of the common tiles get the lowest numbers, and
        // the two groups never share a page.
        var pages = Tiles(root).GroupBy(StandsApart).OrderBy(apart => apart.Key).SelectMany(Pack).ToList();
        var rows = pages.Index().AsParallel().AsOrdered().SelectMany(page => Write(page.Item, output, $"page{page.Index}")).ToList();
        File.WriteAllLines(Path.Combine(output, SpriteIndex.IndexFile), rows);
    }

    protected abstract IEnumerable<Tile> Tiles(string root);

    /// <summary>Lays the tiles in shelves, the highest first.</summary>
    private List<List<(Tile Tile, int X, int Y)>> Pack(IEnumerable<Tile> tiles)
    {
        List<List<(Tile, int, int)>> pages = [[]];
        var (x, y, shelf) = (0, 0, 0);
        foreach (var tile in tiles.OrderByDescending(tile => tile.PixelHeight))
        {
            var (wide, high) = (tile.PixelWidth + 2 * Rim, tile.PixelHeight + 2 * Rim);
            // A tile 96 pixels wide takes 98 with its rims, so 20 of them fit into 2048 and the
            // 21st starts a new shelf.
            if (x + wide > PageSide)
                (x, y, shelf) = (0, y + shelf, 0);
            if (y + high > PageHeight)
            {
                pages.Add([]);
                (x, y, shelf) = (0, 0, 0);
            }
            pages[^1].Add((tile, x + Rim, y + Rim));
            x += wide;
            shelf = Math.Max(shelf, high);
        }
        return pages;
    }

    private static IEnumerable<string> Write(List<(Tile Tile, int X, int Y)> page, string output, string name)
    {
        var pictures = page.AsParallel().AsOrdered().Select(place => place.Tile.Picture()).ToList();
        using var sheet = Brush.Picture(PageSide, page.Max(place => place.Y + place.Tile.PixelHeight + Rim), canvas =>
        {
            foreach (var (place, picture) in page.Zip(pictures))
                Lay(canvas, picture, place.X, place.Y);
        });
        var file = PictureFile.Save(sheet, output, name);
        return page.Select(place => Frame(place.Tile, file, place.X, place.Y).ToRow(place.Tile.Name));
    }

    private static void Lay(SKCanvas canvas, SKImage picture, int x, int y)
    {
        // Clamp carries the border pixels on into the rim, and Src copies them with their
        // transparency instead of blending.
        using var pixels = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKMatrix.CreateTranslation(x, y));
        using var paint = new SKPaint { Shader = pixels, BlendMode = SKBlendMode.Src };
        canvas.DrawRect(SKRect.Create(x, y, picture.Width, picture.Height).Grow(Rim), paint);
        picture.Dispose();
    }

    private static SpriteFrame Frame(Tile tile, string page, int x, int y)
    {
        // Slicing counts from the border of the full picture: a plate with edge 10 and margin 4 is
        // cut at 14.
        var slicedMargin = tile.EdgeX > 0 ? tile.Margin : 0;
        return new(page, x, y, tile.FullWidth, tile.FullHeight, tile.Margin, tile.EdgeX + slicedMargin, tile.EdgeY + slicedMargin);
    }
}
